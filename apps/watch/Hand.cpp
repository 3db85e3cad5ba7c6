/*
 * Turns the input of one frame into a pause or into commands for the battle. Act() handles the
 * space bar and passes each new touch on to Touch(), which finds a hero at that place and sends a
 * command with the hero's type. It keeps no state between frames.
 */
#include "Hand.h"

#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/input/WorldRays.h"
#include "presentation/camera/VirtualCameraManager.h"
#include "presentation/camera/WorldPositionUtils.h"

namespace {

// Returns the tapped hero, or else one near the tap. In both cases heroes who can cast come first.
std::optional<int32_t> FindHero(const presentation::VirtualCameraManager& camera, battle::GameFrame& frame,
                                const glm::vec2& place) {
    using namespace presentation::WorldPositionUtils;
    // A touched hero who can't cast still comes before a nearby one who can, since distance is
    // tried only after both rounds.
    for (const bool checkCanCast : {true, false})
        if (const auto hero =
                TryGetTouchedHeroIndexByRaycast(camera, frame, place, frame.Heroes, checkCanCast))
            return hero;
    const auto ground = engine::FindGroundPoint(camera.GetRay(place));
    // A ray that doesn't meet the ground gives no point to measure distances from.
    if (!ground) return std::nullopt;
    const auto hero = TryGetHeroIndexByDistance(frame, *ground, frame.Heroes, true);
    return hero ? hero : TryGetHeroIndexByDistance(frame, *ground, frame.Heroes, false);
}

}  // namespace

void Hand::Act(battle::QuestGame& game) const {
    const engine::Input& input = engine::Engine::Get().input;
    if (input.IsPressed(' ')) game.SetPaused(!game.IsPaused());
    // Comes after the space bar, or a paused battle could never go on. A pause also drops the
    // touches of its own frame.
    if (game.IsReplay || game.IsPaused()) return;
    for (const engine::Touch& touch : input.GetTouches())
        if (touch.phase == engine::TouchPhase::Began) Touch(game, touch.position);
}

void Hand::Touch(battle::QuestGame& game, const glm::vec2& place) const {
    battle::GameFrame& frame = *game.CurrentFrame;
    const auto hero = FindHero(camera, frame, place);
    if (!hero) return;
    const auto kind = frame.GetConfig(frame.Heroes[*hero])->HeroType();
    game.SendCommand({battle::InputCode::UseAbility, 0, static_cast<int32_t>(kind)});
}
