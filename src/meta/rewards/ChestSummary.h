#pragma once

#include "engine/tweens/Sequence.h"
#include "meta/rewards/FinalCardItem.h"
#include "net/chests/Chest.h"
#include "ui/controls/IntAnimatedCounter.h"
#include "widgets/rewards/HeldMoney.h"
#include "widgets/rewards/RewardItem.h"

namespace meta {

// An amount that a chest has brought.
struct ChestAmount {
    engine::Ref<widgets::RewardItem> item;
    engine::Ref<ui::IntAnimatedCounter> counter;
    engine::Ref<engine::RectTransform> icon;
    engine::Ref<engine::CanvasGroup> group;
};
BOOST_DESCRIBE_STRUCT(ChestAmount, (), (item, counter, icon, group))

// All that was in a chest, one thing after another, and at last what flies to the player's bar.
class ChestSummary : public engine::RectComponent {
public:
    // What is skipped comes quickly and isn't counted.
    void Show(const net::Chest& chest, const std::vector<ChestCard>& cards, bool isSkipped);
    // Counters show what they were on their way to.
    void Complete();
    void Clear();
    // The bar lacks what flies to it as soon as that has left the screen, or is lost with it.
    void HoldBackRewards(const net::Chest& chest);
    void FlyRewards();

    void OnCreated() override;
    void OnDisabled() override { Complete(); }

private:
    void ShowCards(const std::vector<ChestCard>& cards);
    void ShowRewards(const net::Chest& chest, float start, bool isSkipped);
    void AnimateReward(const ChestAmount& reward, int32_t amount, float start, bool isSkipped);
    void UpdateValue(const ChestAmount& reward);
    void Play(const engine::Ref<foundation::ClipPreset>& clip) const { soundPlayer->Play(clip.Get()); }

    engine::Ref<engine::SceneObject> finalObject, heroesObject, abilitiesObject, resourcesObject,
        adsFreeObject;
    engine::Ref<engine::RectTransform> heroesContainerTransform, abilitiesContainerTransform;
    engine::Ref<FinalCardItem> cardItemPrefab;
    ChestAmount goldReward, gemsReward, expReward;
    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<foundation::ClipPreset> clipOverview, clipOverviewMove, clipShowReward;

    struct Flight {
        engine::Ref<widgets::RewardItem> item;
        engine::Ref<engine::RectTransform> target;
        widgets::OnceForSure land;
    };
    std::vector<Flight> flights;
    engine::Sequence finalSeq;

    ENGINE_CLASS(ChestSummary, (engine::RectComponent),
                 (finalObject, heroesObject, abilitiesObject, resourcesObject, adsFreeObject,
                  heroesContainerTransform, abilitiesContainerTransform, cardItemPrefab, goldReward,
                  gemsReward, expReward, soundPlayer, clipOverview, clipOverviewMove, clipShowReward))
};

}  // namespace meta
