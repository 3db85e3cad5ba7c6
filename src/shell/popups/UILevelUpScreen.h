#pragma once

#include "engine/text/Text.h"
#include "net/account/SimpleReward.h"
#include "ui/controls/IntAnimatedCounter.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITween.h"
#include "widgets/rewards/HeldMoney.h"
#include "widgets/rewards/RewardItem.h"

namespace shell {

// Celebrates a new level. The reward flies to the resource panel when the screen has closed.
class UILevelUpScreen : public ui::UIControl {
public:
    // Locks the interface while the screen is open. Levels are counted from 0. The displayed counters must
    // not include the reward yet (see CurrencyController::Reserv).
    static void Open(int32_t source, int32_t target, const net::SimpleReward& reward);

    void OnCreated() override;
    void OnDestroyed() override;

protected:
    void OnShow(bool animated) override;
    void OnHide(bool animated) override;
    void OnHideComplete(bool animated) override;

private:
    struct Gain {
        engine::Ref<widgets::RewardItem> item;
        // Updates the counter when the item has arrived, or when the screen is destroyed before.
        widgets::OnceForSure count;
    };

    void AddGain(const engine::Ref<widgets::RewardItem>& item, int32_t amount,
                 const widgets::OnceForSure& count, engine::RectTransform* target);
    void ShowNext();

    engine::Ref<engine::Text> levelNum;
    engine::Ref<ui::IntAnimatedCounter> levelCounter;
    // In the order in which they appear.
    engine::Ref<ui::UITween> topElement2, effect, caption, centralElement, botElement;
    engine::Ref<widgets::RewardItem> goldReward, gemsReward;

    int32_t targetLevel = 0;
    std::vector<Gain> gains;
    engine::Tween sequence;

    ENGINE_CLASS(UILevelUpScreen, (ui::UIControl),
                 (levelNum, levelCounter, topElement2, effect, caption, centralElement, botElement,
                  goldReward, gemsReward))
};

}  // namespace shell
