#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <vector>

#include "battle/stepping/QuestGame.h"
#include "engine/cameras/CameraBlender.h"
#include "engine/routines/Routine.h"
#include "engine/scene/Camera.h"

namespace presentation {

// The camera of battles. It shows the field while the squad is arranged, and follows the squad in the battle.
class VirtualCameraManager : public engine::Component {
public:
    void AttachGame(battle::QuestGame& newGame);
    void GameEnter();
    // The part of the screen's height that is covered by the cards at the bottom, from 0 to 1.
    void SetScreenShift(float shift);
    void GameStarted();
    void ChangeCameraTarget(engine::Ref<engine::Transform> followTransform, float delay);
    void ShakeCamera();
    void EnableCamera(bool flag);
    void GameExit();

    // The point of the ground that is seen at a point of the screen, or nullopt.
    std::optional<glm::vec3> TryGetWorldClickPosition(const glm::vec2& screenPoint) const;
    engine::Ray GetRay(const glm::vec2& screenPoint) const {
        return mainCamera->GetView().ScreenToRay(screenPoint);
    }
    glm::vec2 GetScreenPoint(const glm::vec3& worldPoint) const {
        return mainCamera->GetView().WorldToScreen(worldPoint);
    }
    // The camera that renders the field.
    engine::Camera& GetMainCamera() const { return *mainCamera; }
    engine::VirtualCamera& GetActiveCamera() const;
    engine::SceneObject& Target();
    // Where the far end of the squad's field is on the screen. The top panel is placed above it.
    const glm::vec3& AlignmentPoint() const { return alignmentPoint; }

    void OnCreated() override;
    void OnUpdate() override;
    void OnLateUpdate() override;

private:
    engine::Routine HandleGameStarted();
    engine::Routine MoveCameraToFlag(engine::Ref<engine::Transform> followTransform, float delay);
    engine::Routine Shake();
    void UpdateForPrepareMode();
    void UpdateCamera();
    float GetCameraHeight(float width) const;
    glm::vec3 GetCameraPositionByHeight(float fov, float cameraAngle, float shift, float startRectShift,
                                        float height) const;
    glm::vec3 GetSquadPlace() const;

    engine::Ref<engine::Camera> mainCamera;
    engine::Ref<engine::VirtualCamera> prepareVirtualCamera;
    engine::Ref<engine::VirtualCamera> gameVirtualCamera;
    std::vector<engine::CameraBlend> defaultSettings;
    std::vector<engine::CameraBlend> settingsForReplay;

    engine::Ref<engine::CameraBlender> brain;
    float screenShift = 0;
    glm::vec3 alignmentPoint{0};
    engine::Ref<engine::SceneObject> targetInstance;
    battle::Ptr<battle::QuestGame> game;
    glm::vec3 startCameraPos{0};

    ENGINE_CLASS(VirtualCameraManager, (engine::Component),
                 (mainCamera, prepareVirtualCamera, gameVirtualCamera, defaultSettings, settingsForReplay))
};

// The body of a side's gold hero, or null.
engine::Transform* GetCameraFollowTransform(battle::Ptr<battle::QuestGame> game, uint8_t player);

}  // namespace presentation
