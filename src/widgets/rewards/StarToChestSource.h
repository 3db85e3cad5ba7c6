#pragma once

#include "engine/layout/LinearLayoutGroup.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/text/Text.h"
#include "foundation/audio/UISoundPlayer.h"
#include "ui/rewards/IChestPanel.h"
#include "ui/rewards/StarToChestAnimator.h"
#include "widgets/rewards/HeldMoney.h"

namespace widgets {

// The place on a screen from which a reward of many stars flies into the chest, in portions.
class StarToChestSource : public engine::Component {
public:
    // Animates stars that the account has already. Calls finish when the last ones have arrived.
    void ShowRewardStars(int32_t count, engine::Event<> finish);

    void OnDisabled() override;

private:
    struct Portion {
        int32_t stars;
        OnceForSure arrive;
    };

    std::vector<Portion> Divide(int32_t count, const engine::Event<>& finish) const;
    void AnimateRewardStar(const Portion& portion, float delay);
    ui::StarToChestAnimator& CreateStar(ui::IChestPanel& panel);
    void Launch(int32_t stars);

    static constexpr float ANIMATION_TIME = 0.7f;
    static constexpr int32_t MAX_PORTIONS_COUNT = 10;
    static constexpr float BETWEEN_DELAY = 0.2f;

    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<foundation::ClipPreset> getRewardClip;
    engine::Ref<ui::StarToChestAnimator> starTemplate;
    engine::Ref<engine::ParticleSystem> rewardStarFX;
    engine::Ref<engine::RectTransform> rewardStarPoint;
    engine::Ref<engine::HorizontalLayoutGroup> rewardStarGroup;
    engine::Ref<engine::Text> rewardCountText;
    std::vector<engine::Ref<engine::SceneObject>> poolStarReward;
    int32_t reservedStars = 0;
    int32_t rewardStarsCount = 0;

    ENGINE_CLASS(StarToChestSource, (engine::Component),
                 (soundPlayer, getRewardClip, starTemplate, rewardStarFX, rewardStarPoint, rewardStarGroup,
                  rewardCountText))
};

}  // namespace widgets
