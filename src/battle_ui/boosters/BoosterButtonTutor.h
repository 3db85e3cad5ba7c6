#pragma once

#include "battle/combat/abilities/GlobalAbilityEnum.h"
#include "battle/stepping/QuestGame.h"
#include "battle_ui/HubSubscriptions.h"
#include "battle_ui/brokers/INetworkBroker.h"
#include "battle_ui/displays/TextHint.h"
#include "engine/routines/Routine.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/injection/IoCContainer.h"
#include "ui/controls/UITween.h"

namespace battle_ui {

// Explains boosters in general when the first one is ready, and each booster when it is first used. Meanwhile
// the battle is paused, and all but the button is dark. Each account sees each hint once.
class BoosterButtonTutor : public engine::Component {
public:
    // The key under which the account stores that the general hint was shown.
    static constexpr auto startHint = "Start_Hint";

    void CheckStartTutor();
    // Returns true if the tap on a booster opens its hint instead of using the booster.
    bool CheckTutor(battle::GlobalAbilityEnum booster);

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    // GlobalAbilityEnum::None stands for the general hint.
    bool Start(battle::GlobalAbilityEnum booster);
    engine::Routine Explain(battle::GlobalAbilityEnum booster);
    void Open(battle::GlobalAbilityEnum booster);
    std::string GetText(battle::GlobalAbilityEnum booster) const;
    void CloseHint();
    void HandleHintClosed();
    void HandleGameRestored() { restoreComplete = true; }

    // The button, the area for the bubble, and the dark background.
    engine::Ref<engine::RectTransform> tipTarget, ownerArea;
    engine::Ref<ui::UITween> back;

    engine::Ref<TextHint> hint;
    engine::Routine explaining;
    // Set when a restored battle is ready. Until then hints have to wait.
    bool restoreComplete = false;
    HubSubscriptions hub;

    std::shared_ptr<battle::QuestGame> game;
    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    std::shared_ptr<INetworkBroker> networkBroker;
    INJECTED(game, globalEvents, networkBroker)

    ENGINE_CLASS(BoosterButtonTutor, (engine::Component), (tipTarget, ownerArea, back))
};

}  // namespace battle_ui
