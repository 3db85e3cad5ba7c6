/*
 * Clones the template for each star and joins the flights into one master sequence, with starts
 * betweenStars apart. Each star spreads to its place on the half circle and then heads for the
 * target, which is converted from the screen at each step. starsEffects holds the stars that
 * haven't arrived: Arrive() removes them one by one, and OnDisabled() reports those left. After
 * the last flight eventComplete is raised, and the object destroys itself a little later.
 */
#include "ui/rewards/StarsToChestAnimator.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <glm/gtx/rotate_vector.hpp>
#include <utility>

#include "engine/core/Random.h"
#include "engine/input/ScreenPoints.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/Randomer.h"
#include "ui/controls/RectTransformExtension.h"

using engine::Ease;

namespace ui {

ENGINE_TYPE(StarsToChestAnimator);

namespace {

constexpr float freezeTime = 0.8f;
// Seconds between the starts of two neighbouring stars.
constexpr float betweenStars = 0.25f;
// Seconds the object still lives after eventComplete.
constexpr float lastAfterglow = 1.4f;

}  // namespace

void StarsToChestAnimator::Initialize(const std::function<glm::vec2(int)>& startPointFunc, int count,
                                      std::function<glm::vec2()> targetPoint, const glm::vec2& centerPoint,
                                      bool useRandomDirection) {
    // Both fields must be set before Spread() and FindTarget(), which read them.
    StarsCount = count;
    target = std::move(targetPoint);
    sequence.Kill();
    const std::vector<glm::vec2> scattered = Spread(centerPoint, useRandomDirection);
    // The longest way sets the flight time of all stars, so they arrive in order and evenly
    // spaced. If it is 800 units, each flies for 1 second after 0.8 seconds of spreading, and they
    // arrive at 1.8, 2.05, 2.3 and so on.
    float way = 0;
    for (const glm::vec2& place : scattered) way = std::max(way, glm::distance(FindTarget(), place));

    const engine::Sequence master = engine::MakeSequence();
    for (int i = 0; i < count; ++i) {
        // This reference holds only until the vector next changes, so the callbacks in
        // MakeFlight() capture copies of it.
        const Star& star = starsEffects.emplace_back(&engine::Instantiate(starTemplate, this));
        star->GetSceneObject().SetActive(true);
        star->GetTransform().SetLocalScale(StarSize);
        star->trail->SetEnabled(false);
        // Must precede MakeFlight(), which takes the star's present position as the start of its
        // path.
        Place(star, startPointFunc(i));
        master.Insert(betweenStars * static_cast<float>(i),
                      MakeFlight(star, i, scattered[i], way * distanceSpeedCoeff));
    }
    master.AppendCallback(this, [this] { std::exchange(eventComplete, {})(); })
        .AppendInterval(lastAfterglow)
        .OnComplete(this, [this] {
            // With the sequence cleared, OnDisabled() returns early and doesn't destroy the object
            // again.
            sequence = {};
            engine::Destroy(&GetSceneObject());
        });
    sequence = master;
}

// Returns points on a half circle above the center, from left to right unless isRandom is set.
std::vector<glm::vec2> StarsToChestAnimator::Spread(const glm::vec2& center, bool isRandom) const {
    std::vector<glm::vec2> places;
    foundation::Randomer order(StarsCount);
    // The extra 1 keeps stars off both ends of the half circle: 3 stars get a step of 45 degrees
    // and stand at 45, 90 and 135.
    const float step = 180.0f / static_cast<float>(StarsCount + 1);
    for (int i = 0; i < StarsCount; ++i) {
        const int number = isRandom ? order.GetRandomValue() : i;
        // Shifts a random place by at most 5 degrees either way.
        const int shift = isRandom ? engine::RandomInt(0, 10) - 5 : 0;
        const float angle = step * static_cast<float>(number + 1) + static_cast<float>(shift);
        places.push_back(center + glm::rotate(glm::vec2(-1, 0), -glm::radians(angle)) * unitSphereCoeff);
    }
    return places;
}

glm::vec2 StarsToChestAnimator::FindTarget() const {
    // A point that can't be converted counts as this object's origin.
    return engine::ScreenPointToLocal(GetRect(), target(),
                                      RectTransformExtension::FindCamera(GetSceneObject()))
        .value_or(glm::vec2(0));
}

engine::Sequence StarsToChestAnimator::MakeFlight(const Star& star, int index, const glm::vec2& scattered,
                                                  float seconds) {
    const glm::vec2 start = star->GetTransform().GetLocalPosition();
    const engine::Transform* const body = &star->GetTransform();
    return engine::MakeSequence()
        .AppendCallback(this,
                        [this, index] {
                            PlayClip(starLaunchClip, index);
                            eventLaunchStar(index);
                        })
        .Append(engine::TweenValue(body, 0, 1, freezeTime,
                                   [=, this](float share) { Place(star, glm::mix(start, scattered, share)); })
                    .SetEase(Ease::OutCirc))
        .Join(engine::TweenScale(&star->GetTransform(), StarSize2, freezeTime).SetEase(Ease::Linear))
        .AppendCallback(this,
                        [this, star, index] {
                            PlayClip(starMoveClip, index);
                            // The star may be gone by now; the sound and the event don't depend on
                            // it.
                            if (star) star->trail->SetEnabled(true);
                            eventMoveStar(index);
                        })
        .Insert(freezeTime, engine::TweenValue(body, 0, 1, seconds,
                                               [=, this](float share) {
                                                   // Asking for the target at each step lets the star
                                                   // land on it even if it moves. InCubic starts
                                                   // slowly: half the time covers an eighth of the way.
                                                   Place(star, glm::mix(scattered, FindTarget(), share));
                                               })
                                .SetEase(Ease::InCubic)
                                .OnComplete(this, [this, star, index] { Arrive(star, index); }))
        .Insert(freezeTime,
                engine::TweenScale(&star->GetTransform(), EndSize, seconds).SetEase(Ease::Linear));
}

void StarsToChestAnimator::Place(const Star& star, const glm::vec2& place) {
    star->GetTransform().SetLocalPosition({place, 0});
}

void StarsToChestAnimator::Arrive(const Star& star, int index) {
    PlayClip(starEndClip, index);
    // Removed before the event is raised, so that a handler which disables this object doesn't get
    // the star reported twice. The parameter refers to the callback's own copy, so it outlives the
    // erased element.
    std::erase(starsEffects, star);
    star->star->GetSceneObject().SetActive(false);
    eventEndStar(index);
}

void StarsToChestAnimator::PlayClip(const Clips& clips, int index) {
    if (!clips.empty()) soundPlayer->Play(clips[std::min<size_t>(index, clips.size() - 1)].Get());
}

// Raises the remaining events and destroys itself, as if all stars had arrived.
void StarsToChestAnimator::OnDisabled() {
    // If 3 of 5 stars have arrived, the loop adds two calls of eventEndStar, which makes 5 in
    // total.
    const size_t flying = std::exchange(starsEffects, {}).size();
    for (size_t i = 0; i < flying; ++i) eventEndStar(static_cast<int>(i));
    if (!sequence.IsActive()) return;
    // Killed without completing, since the loop above has already reported the stars in flight.
    std::exchange(sequence, {}).Kill();
    std::exchange(eventComplete, {})();
    engine::Destroy(&GetSceneObject());
}

}  // namespace ui
