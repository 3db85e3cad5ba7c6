#pragma once

#include <vector>

#include "battle/modes/IGoldAmountSystem.h"
#include "battle/stepping/QuestGame.h"
#include "battle_ui/HubSubscriptions.h"
#include "engine/text/Text.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/injection/IoCContainer.h"
#include "ui/controls/IntAnimatedCounter.h"
#include "ui/controls/UIControl.h"

namespace battle_ui {

// A row of stars, some of them won.
class UIStarsProgressControl : public ui::UIControl {
public:
    int32_t GetStarsCount() const { return starsCount; }
    void SetStarsCount(int32_t value);

private:
    // In each place either the active or the disabled star is shown.
    std::vector<engine::Ref<engine::SceneObject>> activeStars, disabledStars;
    int32_t starsCount = -1;  // -1 until SetStarsCount() is called

    ENGINE_CLASS(UIStarsProgressControl, (ui::UIControl), (activeStars, disabledStars))
};

// Shows the stars for winning right now, and the percentage of gold left. Hidden in levels without gold.
class UIStarsAndGoldController : public ui::UIControl {
public:
    int32_t GetGoldAmount() const { return goldAmountSystem->GetGoldAmount(); }
    int32_t GetMaxGoldAmount() const { return goldAmountSystem ? goldAmountSystem->GetMaxGoldAmount() : 0; }
    int32_t GoldProgressPercent(int32_t amount) const {
        return goldAmountSystem->GoldProgressPercent(amount);
    }

    void OnCreated() override;
    void OnEnabled() override;
    void OnUpdate() override;
    void OnDisabled() override;

private:
    void HandleGoldChanged(battle::EntityRef entity, int64_t goldChanged, int64_t goldAmount, int32_t sign);
    void ShowShare();
    // Hides the gold in adventures, where nobody carries any.
    void ShowStarsAlone();

    engine::Ref<UIStarsProgressControl> starsProgress;
    engine::Ref<ui::IntAnimatedCounter> counter;
    engine::Ref<engine::Text> value;
    battle::Ptr<battle::IGoldAmountSystem> goldAmountSystem;
    battle::Ptr<battle::IEcsCompletionStatusSystem> statusSystem;
    HubSubscriptions hub;

    std::shared_ptr<battle::QuestGame> game;
    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    INJECTED(game, globalEvents)

    ENGINE_CLASS(UIStarsAndGoldController, (ui::UIControl), (starsProgress, counter, value))
};

}  // namespace battle_ui
