/*
 * Runs two virtual cameras over the battlefield, one for arranging the squad and one for the
 * battle, and chooses between them by swapping their priorities. AttachGame must come first, as it
 * stores the game that the later steps read. GameEnter then shows the arrangement view,
 * GameStarted the battle view, and GameExit turns the camera off and forgets the game. In the
 * battle the camera follows the current player's gold hero, or else a target object that OnUpdate
 * draws towards the squad.
 */
#include "presentation/camera/VirtualCameraManager.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/Engine.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/input/WorldRays.h"
#include "engine/routines/Routines.h"
#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "presentation/Mathfx.h"
#include "presentation/Vectors.h"
#include "presentation/bodies/VisualFactorySystem.h"

namespace presentation {

ENGINE_TYPE(VirtualCameraManager);

namespace {

// The pitch of the cameras for arrangement and battle, in degrees, and how far they are moved back.
constexpr float TeamStartAngle0 = 70;
constexpr float TeamGameAngle0 = 55;
constexpr float TeamStartShift0 = 5.3f;
constexpr float gameShift = 5;

constexpr int mainPriority = 11;
constexpr int lowPriority = 10;
constexpr float amplitudeGain = 8;
constexpr float frequencyGain = 2;
constexpr float shakeTime = 0.35f;

// Lengths and widths of the visible ground.
constexpr float minHeight = 25;
constexpr float standartWidth = 13;
constexpr float gameHeight = 34;

constexpr float lerpSpeed = 25;
constexpr float flagTime = 0.5f;
constexpr glm::vec3 targetStart(0, 0, -1);

glm::quat Pitch(float degrees) { return engine::RotationFromAngles({degrees, 0, 0}); }

}  // namespace

engine::Transform* GetCameraFollowTransform(battle::Ptr<battle::QuestGame> game, uint8_t player) {
    const auto factory = game ? game->GetSystem<VisualFactorySystem>() : nullptr;
    // This check also covers a null game, so the lines below may use it. Player 0 gets GoldHero,
    // and any other number EnemyGoldHero.
    if (!factory) return nullptr;
    const battle::GameFrame& frame = *game->CurrentFrame;
    const auto visual = factory->GetVisual(player == 0 ? frame.GoldHero : frame.EnemyGoldHero);
    engine::SceneObject* const body = visual ? visual->GetVisualBody() : nullptr;
    return body ? &body->GetTransform() : nullptr;
}

void VirtualCameraManager::OnCreated() {
    brain = mainCamera->GetSceneObject().FindComponent<engine::CameraBlender>();
    brain->SetBlends(defaultSettings);
    // Kept because UpdateForPrepareMode puts the main camera back here.
    startCameraPos = mainCamera->GetTransform().GetPosition();
}

engine::SceneObject& VirtualCameraManager::Target() {
    if (!targetInstance) {
        targetInstance = &engine::SceneObject::Create("cameraTarget", this);
        targetInstance->GetTransform().SetPosition(targetStart);
    }
    return *targetInstance;
}

void VirtualCameraManager::AttachGame(battle::QuestGame& newGame) {
    game = &newGame;
    // The camera may still follow the last battle's gold hero, whose body is parked far away.
    gameVirtualCamera->follow = {};
    SetEnabled(true);
    EnableCamera(true);
}

void VirtualCameraManager::GameEnter() {
    brain->SetBlends(game && (game->IsReplay || game->Restored) ? settingsForReplay : defaultSettings);
    Target().GetTransform().SetPosition(targetStart);
    UpdateForPrepareMode();
}

// Also brings back the arrangement view, as UpdateForPrepareMode raises that camera's priority, so
// it belongs before GameStarted.
void VirtualCameraManager::SetScreenShift(float shift) {
    screenShift = shift;
    UpdateForPrepareMode();
}

void VirtualCameraManager::EnableCamera(bool flag) {
    // The camera may be destroyed already if the battle ends because the program closes.
    if (mainCamera) foundation::SetActiveIfNot(&mainCamera->GetSceneObject(), flag);
}

void VirtualCameraManager::GameExit() {
    EnableCamera(false);
    SetEnabled(false);
    // Without a game OnUpdate and OnLateUpdate do nothing, and a HandleGameStarted that is still
    // waiting for its frame ends early.
    game = {};
}

std::optional<glm::vec3> VirtualCameraManager::TryGetWorldClickPosition(const glm::vec2& screenPoint) const {
    return engine::FindGroundPoint(GetRay(screenPoint));
}

engine::VirtualCamera& VirtualCameraManager::GetActiveCamera() const {
    return gameVirtualCamera->priority == mainPriority ? *gameVirtualCamera : *prepareVirtualCamera;
}

// A narrow screen needs a longer stretch of ground to keep the width in view: for a width of 13,
// an aspect of 0.5 gives 13 / 0.5 = 26. From an aspect of 0.52 upwards the minimum of 25 holds.
float VirtualCameraManager::GetCameraHeight(float width) const {
    return std::max(width / mainCamera->GetView().GetAspect(), minHeight);
}

// The position from which a camera with this pitch sees a stretch of ground of this length.
glm::vec3 VirtualCameraManager::GetCameraPositionByHeight(float fov, float cameraAngle, float shift,
                                                          float startRectShift, float height) const {
    // The lower edge of the view looks down by cameraAngle + fov / 2, the upper edge by
    // cameraAngle - fov / 2. From height y an edge meets the ground y / tan(edge angle) ahead, and
    // solving the difference of the two for y gives the formula below. With a pitch of 70, a fov
    // of 60 and a length of 25 the edges are at 100 and 40 degrees, and y is about 18.3. The upper
    // edge must point below the horizon, so fov has to stay under twice the pitch.
    const float upper = glm::radians(cameraAngle + fov / 2);
    const float view = glm::radians(fov);
    const float y = height * std::sin(upper) * std::sin(upper - view) / std::sin(view);
    // The angle between the view direction and the lower edge of the visible field, which is above the cards.
    const engine::Transform& camera = mainCamera->GetTransform();
    const glm::vec3 point = mainCamera->GetView().ViewportToWorld({0.5f, shift, 1}) - camera.GetPosition();
    const glm::vec3 forward = camera.GetForward();
    const float cosine = glm::dot(forward, glm::normalize(point));
    const float turn = glm::dot(glm::cross(forward, point), camera.GetRotation() * glm::vec3(1, 0, 0));
    // acos gives no sign, so turn tells on which side of the view direction the edge lies:
    // positive is below. The clamp matters because rounding can push the cosine just past 1, where
    // acos returns NaN.
    const float angle = std::acos(std::clamp(cosine, -1.0f, 1.0f)) * (turn >= 0 ? 1.0f : -1.0f);
    // tan(x - 90) equals -1 / tan(x), so the camera stands back just far enough for the edge at
    // shift to meet the ground at z = -startRectShift. With an angle of 10 and a pitch of 70 the
    // edge looks down by 80 degrees, and y = 18 with a startRectShift of 5.3 gives z = -3.2 - 5.3
    // = -8.5.
    return {0, y, y * std::tan(angle - glm::radians(90 - cameraAngle)) - startRectShift};
}

void VirtualCameraManager::UpdateForPrepareMode() {
    SetEnabled(true);
    prepareVirtualCamera->priority = mainPriority;
    gameVirtualCamera->priority = lowPriority;
    EnableCamera(true);
    engine::Transform& camera = mainCamera->GetTransform();
    camera.SetPosition(startCameraPos);
    const float height = GetCameraHeight(standartWidth);
    // Draw shadows as far as the two cameras can see.
    engine::Engine::Get().renderer.shadowDistance = height * 2.7f;

    engine::Transform& place = prepareVirtualCamera->GetTransform();
    place.SetPosition(GetCameraPositionByHeight(prepareVirtualCamera->fieldOfView, TeamStartAngle0,
                                                screenShift, TeamStartShift0, height));
    place.SetRotation(Pitch(TeamStartAngle0));

    // Move the main camera to this place for a moment, to calculate alignmentPoint.
    const glm::vec3 position = camera.GetPosition();
    const glm::quat rotation = camera.GetRotation();
    camera.SetPosition(place.GetPosition());
    camera.SetRotation(place.GetRotation());
    alignmentPoint = mainCamera->GetView().WorldToScreen({0, 0, 5});
    camera.SetPosition(position);
    camera.SetRotation(rotation);
}

void VirtualCameraManager::GameStarted() {
    engine::StartRoutine(*this, [this] { return HandleGameStarted(); });
}

engine::Routine VirtualCameraManager::HandleGameStarted() {
    Target().GetTransform().SetPosition(targetStart);
    prepareVirtualCamera->priority = lowPriority;
    gameVirtualCamera->priority = mainPriority;
    co_await engine::NextFrame();
    // GameExit can clear game during the wait, and UpdateCamera dereferences it.
    if (game) UpdateCamera();
}

void VirtualCameraManager::UpdateCamera() {
    engine::Transform* follow = GetCameraFollowTransform(game, game->CurrentFrame->CurrentPlayer);
    mainCamera->GetTransform().SetPosition(prepareVirtualCamera->GetTransform().GetPosition());
    if (!follow) {
        follow = &Target().GetTransform();
        // Without a hero's body the target starts at the squad at once, and OnUpdate moves it from
        // there.
        follow->SetPosition(GetSquadPlace());
    }
    gameVirtualCamera->follow = follow;
    // With a shift of 0 the bottom edge of the screen itself meets the ground, gameShift behind a
    // followed point at ground level.
    gameVirtualCamera->offset =
        GetCameraPositionByHeight(gameVirtualCamera->fieldOfView, TeamGameAngle0, 0, gameShift, gameHeight);
    gameVirtualCamera->GetTransform().SetRotation(Pitch(TeamGameAngle0));
    // Move the camera immediately, otherwise it would fly here from the end of the last battle.
    gameVirtualCamera->Follow(0);
}

glm::vec3 VirtualCameraManager::GetSquadPlace() const {
    return ToVector(game->CurrentFrame->SquadPosition()) - glm::vec3(0, 0, 2);
}

void VirtualCameraManager::OnUpdate() {
    if (!game || game->IsPaused() || game->IsComplete() || !game->GamePlaying) return;
    const float share = std::clamp(engine::Engine::Get().time.frame * lerpSpeed, 0.0f, 1.0f);
    engine::Transform& target = Target().GetTransform();
    target.SetPosition(glm::mix(target.GetPosition(), GetSquadPlace(), share));
}

// Fills only an empty follow, so a target object chosen by UpdateCamera stays. A body within 1
// unit of the world origin isn't accepted, and is looked at again in the next frame.
void VirtualCameraManager::OnLateUpdate() {
    if (!game || !game->GamePlaying || gameVirtualCamera->follow) return;
    engine::Transform* const follow = GetCameraFollowTransform(game, game->CurrentFrame->CurrentPlayer);
    if (follow && glm::length(follow->GetPosition()) > 1) gameVirtualCamera->follow = follow;
}

void VirtualCameraManager::ChangeCameraTarget(engine::Ref<engine::Transform> followTransform, float delay) {
    // Captured by value, because the routine runs on after this call has returned.
    engine::StartRoutine(*this, [=, this] { return MoveCameraToFlag(followTransform, delay); });
}

engine::Routine VirtualCameraManager::MoveCameraToFlag(engine::Ref<engine::Transform> followTransform,
                                                       float delay) {
    co_await engine::Seconds(delay);
    // The transform may be gone once the delay is over.
    if (!followTransform) co_return;
    // Both ends are fixed here, so later movement of followTransform isn't tracked.
    const glm::vec3 start = Target().GetTransform().GetPosition();
    const glm::vec3 end = followTransform->GetPosition() - glm::vec3(0, 3, 2);
    for (float passed = 0; passed <= flagTime; passed += engine::Engine::Get().time.frame) {
        Target().GetTransform().SetPosition(Mathfx::Hermite(start, end, passed / flagTime));
        co_await engine::NextFrame();
    }
}

void VirtualCameraManager::ShakeCamera() {
    engine::StartRoutine(*this, [this] { return Shake(); });
}

// If shakes overlap, all end with the first one.
engine::Routine VirtualCameraManager::Shake() {
    brain->noiseAmplitude = amplitudeGain;
    brain->noiseFrequency = frequencyGain;
    co_await engine::Seconds(shakeTime);
    brain->noiseAmplitude = 0;
}

}  // namespace presentation
