#pragma once

#include "engine/tweens/Sequence.h"
#include "meta/rewards/FinalCardItem.h"
#include "net/chests/Chest.h"
#include "ui/controls/IntAnimatedCounter.h"
#include "widgets/rewards/HeldMoney.h"
#include "widgets/rewards/RewardItem.h"

namespace meta {

// The row for an amount of gold, gems or experience.
struct ChestAmount {
    engine::Ref<widgets::RewardItem> item;
    engine::Ref<ui::IntAnimatedCounter> counter;
    engine::Ref<engine::RectTransform> icon;
    engine::Ref<engine::CanvasGroup> group;
};
BOOST_DESCRIBE_STRUCT(ChestAmount, (), (item, counter, icon, group))

// The summary of an opened chest. Its amounts fly to the resource panel when the screen closes.
class ChestSummary : public engine::RectComponent {
public:
    // After a skip everything appears quickly, and the amounts don't count up.
    void Show(const net::Chest& chest, const std::vector<ChestCard>& cards, bool isSkipped);
    // Ends the animation, with the counters at their final values.
    void Complete();
    void Clear();
    // HoldBackRewards() keeps the rewards out of the resource panel's counters until they have flown there.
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
