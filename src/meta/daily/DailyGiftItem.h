#pragma once

#include <optional>

#include "engine/text/Text.h"
#include "foundation/audio/UISoundPlayer.h"
#include "foundation/tables/SpriteTables.h"
#include "meta/rewards/RewardAnimator.h"
#include "net/daily/DailyRewardInfo.h"
#include "ui/controls/UIButton.h"
#include "ui/graphics/MirroredImages.h"

namespace meta {

// A day in the calendar of gifts.
class DailyGiftItem : public engine::RectComponent {
public:
    // The hint about a chest is kept within ownerRect.
    void Init(const net::DailyRewardInfo& gift, engine::RectTransform& ownerRect);
    const std::optional<net::DailyRewardInfo>& Info() const { return info; }

    // Claims the gift. Unless it is a chest, it flies to its counter, and onFlight is raised as it starts.
    void Claim(bool isDelayed, engine::Event<> onFlight = {});

    void UIGetClick() { onClickedReward(*this); }
    void UIInfoClick();

    engine::Event<DailyGiftItem&> onClickedReward;

private:
    enum class Look { Done, Claimable, Waiting, Vip };

    void ShowState(Look look);
    void ShowReward();
    void SetClickedState();
    void SetCompletedClickState();
    RewardAnimator& CreateReward(const net::SimpleReward& reward) const;

    static int GetIcon(net::DailyRewardInfo::RewardType type);
    static int GetBigIcon(net::DailyRewardInfo::RewardType type);

    engine::Ref<engine::Image> chestImage;
    engine::Ref<foundation::ChestsSprites> chestsSprites;
    engine::Ref<engine::SceneObject> inactiveBack, activeBack;
    engine::Ref<ui::UIButton> getButton, infoButton;
    engine::Ref<engine::SceneObject> countObject;
    engine::Ref<engine::Text> countText;
    engine::Ref<engine::SceneObject> check, priceContainer, textContainer;
    engine::Ref<engine::Text> price, text, title;
    engine::Color simpleColor{1}, vipColor{1};
    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<foundation::ClipPreset> rewardClip;
    // The first effect is for all gifts except gold, gems and stars, whose effects follow in this order.
    std::vector<engine::Ref<engine::ParticleSystem>> clickEffects;
    engine::Ref<ui::ImageFromArray> smallImage, bigImage;
    engine::Ref<engine::SceneObject> waitObject;

    engine::Ref<engine::RectTransform> owner;
    std::optional<net::DailyRewardInfo> info;

    ENGINE_CLASS(DailyGiftItem, (engine::RectComponent),
                 (chestImage, chestsSprites, inactiveBack, activeBack, getButton, infoButton, countObject,
                  countText, check, priceContainer, textContainer, price, text, title, simpleColor, vipColor,
                  soundPlayer, rewardClip, clickEffects, smallImage, bigImage, waitObject, UIGetClick,
                  UIInfoClick))
};

}  // namespace meta
