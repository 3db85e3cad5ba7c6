#pragma once

#include <functional>

#include "engine/tweens/Sequence.h"
#include "foundation/audio/UISoundPlayer.h"
#include "ui/rewards/StarToChestAnimator.h"

namespace ui {

// Lets several stars spread like a fan and fly into the chest one after another. Destroys itself afterwards.
class StarsToChestAnimator : public engine::RectComponent {
public:
    // The starts and centerPoint are in the space of this object, targetPoint is on the screen. targetPoint
    // is called throughout the flight.
    void Initialize(const std::function<glm::vec2(int)>& startPointFunc, int count,
                    std::function<glm::vec2()> targetPoint, const glm::vec2& centerPoint,
                    bool useRandomDirection);

    // Raised with the index of the star.
    engine::Event<int> eventLaunchStar, eventMoveStar, eventEndStar;
    engine::Event<> eventComplete;

    int GetStarsCount() const { return StarsCount; }

    void OnDisabled() override;

private:
    using Clips = std::vector<engine::Ref<foundation::ClipPreset>>;
    using Star = engine::Ref<StarToChestEffect>;

    std::vector<glm::vec2> Spread(const glm::vec2& center, bool isRandom) const;
    glm::vec2 FindTarget() const;
    engine::Sequence MakeFlight(const Star& star, int index, const glm::vec2& scattered, float seconds);
    void Place(const Star& star, const glm::vec2& place);
    void Arrive(const Star& star, int index);
    void PlayClip(const Clips& clips, int index);

    Clips starLaunchClip, starMoveClip, starEndClip;
    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    Star starTemplate;
    glm::vec3 StarSize{1}, StarSize2{1}, EndSize{1};
    float unitSphereCoeff = 200;
    float distanceSpeedCoeff = 0.00125f;

    std::function<glm::vec2()> target;
    std::vector<Star> starsEffects;  // the stars that are still flying
    engine::Tween sequence;
    int StarsCount = 0;

    ENGINE_CLASS(StarsToChestAnimator, (engine::RectComponent),
                 (starLaunchClip, starMoveClip, starEndClip, soundPlayer, starTemplate, StarSize, StarSize2,
                  EndSize, unitSphereCoeff, distanceSpeedCoeff))
};

}  // namespace ui
