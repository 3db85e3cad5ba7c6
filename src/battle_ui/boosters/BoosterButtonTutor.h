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

// Explains boosters: all of them when the first is ready, and each when it is used for the first time. The
// battle waits, and everything but the button is dark. An account sees each hint once.
class BoosterButtonTutor : public engine::Component {
public:
    // Under which the account remembers the first hint.
    static constexpr auto startHint = "Start_Hint";

    void CheckStartTutor();
    // True when the tap on a booster opens its hint in place of using it.
    bool CheckTutor(battle::GlobalAbilityEnum booster);

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    // None stands for boosters as such.
    bool Start(battle::GlobalAbilityEnum booster);
    engine::Routine Explain(battle::GlobalAbilityEnum booster);
    void Open(battle::GlobalAbilityEnum booster);
    std::string GetText(battle::GlobalAbilityEnum booster) const;
    void CloseHint();
    void HandleHintClosed();
    void HandleGameRestored() { restoreComplete = true; }

    // The button, what the bubble must stay inside, and the dark.
    engine::Ref<engine::RectTransform> tipTarget, ownerArea;
    engine::Ref<ui::UITween> back;

    engine::Ref<TextHint> hint;
    engine::Routine explaining;
    // What was restored stands on the field.
    bool restoreComplete = false;
    HubSubscriptions hub;

    std::shared_ptr<battle::QuestGame> game;
    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    std::shared_ptr<INetworkBroker> networkBroker;
    INJECTED(game, globalEvents, networkBroker)

    ENGINE_CLASS(BoosterButtonTutor, (engine::Component), (tipTarget, ownerArea, back))
};

}  // namespace battle_ui
