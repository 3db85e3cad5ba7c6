#pragma once

#include <memory>
#include <vector>

#include "engine/input/PointerHandlers.h"
#include "engine/tweens/Sequence.h"
#include "meta/map/BonusMapItem.h"
#include "meta/map/LockMapItem.h"
#include "meta/map/QuestChallengeMapItem.h"
#include "meta/map/QuestMapItem.h"

namespace meta {

class BossRoadmapThumbnailModel;
class TitleShowManager;

// The map of the campaign: it follows the finger up and down, glides on, and comes to rest between its first
// tower and the clouds over what isn't reached. Its own place counts, in the world's units: the highest one
// shows the first tower.
class MapExpander : public engine::Component,
                    public engine::IPotentialDragHandler,
                    public engine::IPointerDownHandler,
                    public engine::IDragHandler,
                    public engine::IPointerUpHandler {
public:
    // None while the main scene loads. Whoever shows the map switches its object on, and off again.
    static inline engine::Ref<MapExpander> Instance;

    // Once for each map, with an account.
    void Initialize();
    bool IsInitialized() const { return Initialized; }
    void UpdateEverything();
    // The visible part has another size.
    void UpdateSize();
    void RecalculateEdges();
    glm::vec3 UpdateClouds();
    void UpdateBonuses();
    void UpdateLocks();

    // None when there is none, as below.
    QuestMapItem* FindLastQuestMapItem() const;
    QuestMapItem* FindQuestMapItem(const net::Campaign::Tower& tower) const;
    QuestChallengeMapItem* FindQuestChallengeMapItem(const net::Campaign::Tower& tower) const;
    // -1 without a campaign.
    int32_t FindLastQuestInBiomIdx() const;
    BonusMapItem* GetBonusItem() const { return BonusItem.Get(); }

    // With a jump to a tower its effect is played, a second after the way has begun.
    void MoveToTower(BaseQuestMapItem& item, bool animate);
    void MoveToTower(const net::Campaign::Tower& tower, bool animate);
    void MoveToLastTower(bool animate);
    void MoveToItem(const BaseMapItem& item, bool animate);
    void MoveToBossTower();
    void MoveToLastActivity();
    void MoveToBaloon();
    void MoveDown(bool animate);
    void GotoY(float y, bool animate);
    void CancelMoving();

    // From where the map is, or will come to rest, in the world's units.
    float GetWayTo(const BaseMapItem& item) const;
    // Stops the map, too.
    bool IsBaloonOnScreen();
    // A jump to a tower is running.
    bool IsAnimating() const { return moveToTowerTween.IsActive(); }
    bool IsMoving() const { return isMoving; }
    // The player has let it glide, too fast to choose anything on it.
    bool IsFlung() const;

    void PrepareLastTower();
    void PrepareChallengeTower(const net::Campaign::Tower& tower);
    void Clear();
    // The bosses' towers from the first on.
    std::vector<BossRoadmapThumbnailModel> GetBossesRoadmap() const;

    engine::Camera& GetCamera() const { return *mainCamera; }
    float GetGotoTime() const { return gotoTime; }

    void OnPotentialDrag(engine::PointerEvent& event) override { event.useDragThreshold = false; }
    void OnPointerDown(engine::PointerEvent& event) override;
    void OnDrag(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;

    void OnCreated() override;
    void OnEnabled() override;
    void OnLateUpdate() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    // A finger that is lifted meanwhile is never heard of.
    void OnAppPaused(bool) override { isDragging = false; }
    void OnAppFocused(bool) override { isDragging = false; }

private:
    // Where a place may be at rest, and as far as a finger can pull it.
    float ClampPosition(float position) const;
    float ClampPositionWithElasticMax(float position) const;
    float ScreenSizeToWorldSize(float pixels) const;
    float GetVirtualMaxOffset() const { return screenHeightInWorldSize / 2; }
    float GetContentPosition() const;
    void SetContentPosition(float position);

    float Move(float position, float seconds);
    float Settle(float position, float seconds);
    float Fling(float position, float seconds);
    void SteerTitles();
    void ShowWhatIsSeen();
    void StopJump();
    engine::Transform* FindBaloonAnchor() const;

    engine::Ref<engine::Camera> mainCamera;
    engine::Ref<engine::RectTransform> viewRectTransform;
    float maxPosPadding = 20;
    float minPosPadding = 20;
    // Of smooth moves, in heights of the screen a second.
    float maxSpeedInScreens = 10;
    float gotoTime = 1;
    float scrollingTimeValue = 0.1f;
    engine::Ref<engine::SceneObject> cloudsGO;
    engine::Ref<engine::SceneObject> questsContainer, challengesContainer, locksContainer;
    // Its children are the places where a balloon may be.
    engine::Ref<engine::SceneObject> bonusesContainer;
    engine::Ref<BonusMapItem> bonusMapItemTemplate;

    // By their towers' indices.
    std::vector<engine::Ref<QuestMapItem>> questsItems;
    std::vector<engine::Ref<QuestChallengeMapItem>> challengesItems;
    std::vector<engine::Ref<LockMapItem>> questLocksItems;

    bool Initialized = false;
    engine::Ref<BonusMapItem> BonusItem;
    std::unique_ptr<TitleShowManager> titleShowManager;

    float maxPosition = 0;
    float minPosition = 0;
    float screenHeightInWorldSize = 200;
    // Of the map's units, at the last look at the screen.
    float seenScale = 1;
    float targetPosition = 0;
    float currentVelocity = 0;
    float inertiaVelocity = 0;
    float prevContentPosition = 0;
    // Where the finger would have it, past the ends, too.
    float virtualPosition = 0;
    float startDragPosition = 0;
    float smoothSpeed = 0;
    bool isDragging = false;
    int pointerId = 0;  // the finger that drags it
    bool isMoving = false;
    engine::Rect mainRect;
    engine::Sequence moveToTowerTween;
    engine::Ref<BaseQuestMapItem> targetTower;

    ENGINE_CLASS(MapExpander,
                 (engine::Component, engine::IPotentialDragHandler, engine::IPointerDownHandler,
                  engine::IDragHandler, engine::IPointerUpHandler),
                 (mainCamera, viewRectTransform, maxPosPadding, minPosPadding, maxSpeedInScreens, gotoTime,
                  scrollingTimeValue, cloudsGO, questsContainer, challengesContainer, locksContainer,
                  bonusesContainer, bonusMapItemTemplate))
};

}  // namespace meta
