#pragma once

#include "battle/modes/survival/SurvivalDistanceSystem.h"
#include "battle/stepping/QuestGame.h"
#include "battle_ui/HubSubscriptions.h"
#include "engine/text/Text.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/battle/ISettingsBroker.h"
#include "foundation/injection/IoCContainer.h"

namespace battle_ui {

// How far a survival run has come, live or replayed.
class DistancePanel : public engine::RectComponent {
public:
    void OnCreated() override;
    void OnEnabled() override;
    void OnStart() override;
    void OnDisabled() override { hub.Clear(); }

private:
    void OnDistanceChanged();
    void OnCheckpointChanged();

    engine::Ref<engine::Text> textDistance;
    // For developers: how much health and damage enemies have gained, in percent.
    engine::Ref<engine::Text> textGainDebug;
    // The widths of a digit and of the dot. They keep the text from trembling while the distance grows.
    float charAvarageWidth = 0, charDelemiterWidth = 0;
    battle::Ptr<battle::SurvivalDistanceSystem> distanceSystem;
    HubSubscriptions hub;

    std::shared_ptr<battle::QuestGame> game;
    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    std::shared_ptr<foundation::ISettingsBroker> settingsBroker;
    INJECTED(game, globalEvents, settingsBroker)

    ENGINE_CLASS(DistancePanel, (engine::RectComponent), (textDistance, textGainDebug))
};

}  // namespace battle_ui
