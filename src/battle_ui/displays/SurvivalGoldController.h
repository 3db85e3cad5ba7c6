/*
 * Takes the reward gold from the network broker when the account is updated or the game is
 * restored, and hands it to an animated counter. The text follows the counter, not the gold
 * itself, so it can show numbers in between.
 */
#pragma once

#include "battle_ui/HubSubscriptions.h"
#include "battle_ui/brokers/INetworkBroker.h"
#include "engine/text/Text.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/injection/IoCContainer.h"
#include "ui/controls/IntAnimatedCounter.h"
#include "ui/controls/UIControl.h"

namespace battle_ui {

// The gold of a survival run, as last reported by the server.
class SurvivalGoldController : public ui::UIControl {
public:
    void SetValue(int64_t gold, bool animated) { intAnimatedCounter->SetCorrectValue(gold, animated); }

    void OnCreated() override;
    void OnDestroyed() override;

private:
    void OnAccountUpdated() { SetValue(networkBroker->GetCurrentRewardGold(), true); }
    // A restored game didn't earn this gold just now, so the number isn't animated as it is after
    // an account update.
    void OnRestored() { SetValue(networkBroker->GetCurrentRewardGold(), false); }
    void ShowNumber();

    engine::Ref<engine::Text> goldText;
    engine::Ref<ui::IntAnimatedCounter> intAnimatedCounter;
    HubSubscriptions hub;

    std::shared_ptr<INetworkBroker> networkBroker;
    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    INJECTED(networkBroker, globalEvents)

    ENGINE_CLASS(SurvivalGoldController, (ui::UIControl), (goldText, intAnimatedCounter))
};

}  // namespace battle_ui
