/*
 * Sends a reward of many stars to the chest as a series of flying portions. Divide() splits the
 * count and holds each portion back from the star counter, then AnimateRewardStar() starts the
 * portions one after another. When a star launches, the number at the source falls; when it ends,
 * its portion is released to the counter and the chest plays its effect.
 */
#include "widgets/rewards/StarToChestSource.h"

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/injection/IoCContainer.h"
#include "ui/controls/RectTransformExtension.h"

using foundation::ObjectExtensions::Find;

namespace widgets {

ENGINE_TYPE(StarToChestSource);

void StarToChestSource::ShowRewardStars(int32_t count, engine::Event<> finish) {
    // Divide() needs at least one star, because it changes the last portion.
    if (count <= 0) return finish();
    rewardStarsCount = count;
    rewardStarFX->GetTransform().SetPosition(rewardStarPoint->GetPosition());
    rewardStarGroup->SetEnabled(false);
    if (IsActive()) soundPlayer->Play(getRewardClip.Get());
    // Divide() runs here, not after the pause, so the counter holds the stars back from the
    // beginning.
    const auto start = [this, portions = Divide(count, finish)] {
        float delay = 0;
        for (const Portion& portion : portions) {
            AnimateRewardStar(portion, delay);
            delay += BETWEEN_DELAY;
        }
    };
    engine::CallLater(this, 0.5f, start, true);
}

// Divides the stars into up to 19 portions of the same size; only the last may be smaller.
std::vector<StarToChestSource::Portion> StarToChestSource::Divide(int32_t count,
                                                                  const engine::Event<>& finish) const {
    // 25 stars give a size of 2: twelve portions of 2 and a last one of 1.
    const int32_t size = std::max(count / MAX_PORTIONS_COUNT, 1);
    std::vector<Portion> portions;
    for (int32_t left = count; left > 0; left -= size) {
        const int32_t stars = std::min(left, size);
        portions.push_back({stars, HoldBack(&net::Account::starsController, stars)});
    }
    // The last portion also carries finish, which is called after its own stars have been
    // released.
    portions.back().arrive = OnceForSure([last = portions.back().arrive, finish] {
        last();
        finish();
    });
    return portions;
}

void StarToChestSource::AnimateRewardStar(const Portion& portion, float delay) {
    const auto panel = Find<ui::IChestPanel>();
    // Without a chest or an active source there is no flight, but the portion must still arrive,
    // or its stars would stay held back.
    if (!panel || !IsActive()) return portion.arrive();
    ++reservedStars;
    ui::StarToChestAnimator& star = CreateStar(*panel);
    star.eventLaunch.Set(this, [this, stars = portion.stars] { Launch(stars); });
    // The star lives on the chest's canvas and can outlast this source, so the source is tested
    // before its count is changed.
    star.eventEnd.Set(nullptr, [source = engine::Ref(this), arrive = portion.arrive] {
        arrive();
        if (source) --source->reservedStars;
        if (const auto present = Find<ui::IChestPanel>()) present->PlayStarAppearAnimation();
    });
    star.InitMove(panel->FindPlaceOver3D(ui::RectTransformExtension::GetScreenPosition(*rewardStarPoint)),
                  ui::IChestPanel::FollowStarPoint(), ANIMATION_TIME, delay);
}

ui::StarToChestAnimator& StarToChestSource::CreateStar(ui::IChestPanel& panel) {
    ui::StarToChestAnimator& star = engine::Instantiate(starTemplate, &panel.GetOver3D());
    star.typeDirection = ui::UIFlyingRewardBase::GetTypeDirection(reservedStars);
    star.GetTransform().SetLocalScale({1, 1, 0.1f});
    star.starSize2 = glm::vec3(2);
    star.starSize = glm::vec3(3);
    star.angleSector = 35;
    star.unitSphereCoeff = 350;
    return star;
}

void StarToChestSource::Launch(int32_t stars) {
    rewardStarsCount -= stars;
    rewardCountText->SetText(std::to_string(rewardStarsCount));
    if (!IsActive()) return;
    // Each launch gets its own copy of the effect, because the previous burst may still be
    // playing. The copies stay until OnDisabled().
    engine::ParticleSystem& burst =
        engine::Instantiate(rewardStarFX, rewardStarFX->GetSceneObject().GetParent());
    burst.GetSceneObject().SetActive(true);
    burst.Play();
    poolStarReward.emplace_back(&burst.GetSceneObject());
}

void StarToChestSource::OnDisabled() {
    for (const auto& burst : std::exchange(poolStarReward, {})) engine::Destroy(burst);
}

}  // namespace widgets
