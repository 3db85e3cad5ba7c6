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

// The map of the campaign. It scrolls between the first tower and the clouds, which hide what the player
// hasn't reached. Its positions are in world units; the highest one shows the first tower.
class MapExpander : public engine::Component,
                    public engine::IPotentialDragHandler,
                    public engine::IPointerDownHandler,
                    public engine::IDragHandler,
                    public engine::IPointerUpHandler {
public:
    // Null while the main scene loads. The map is shown and hidden by activating and deactivating its object.
    static inline engine::Ref<MapExpander> Instance;

    // Sets up the items as soon as there is an account. Later calls do nothing.
    void Initialize();
    bool IsInitialized() const { return Initialized; }
    void UpdateEverything();
    // Call it when the visible part of the map has changed its size.
    void UpdateSize();
    void RecalculateEdges();
    glm::vec3 UpdateClouds();
    void UpdateBonuses();
    void UpdateLocks();

    // Whether clouds cover the tower, because the player has yet to reach its part of the map.
    bool IsInClouds(const net::Campaign::Tower& tower) const;

    // These three return null if there is no such tower.
    QuestMapItem* FindLastQuestMapItem() const;
    QuestMapItem* FindQuestMapItem(const net::Campaign::Tower& tower) const;
    QuestChallengeMapItem* FindQuestChallengeMapItem(const net::Campaign::Tower& tower) const;
    // -1 without a campaign.
    int32_t FindLastQuestInBiomIdx() const;
    BonusMapItem* GetBonusItem() const { return BonusItem.Get(); }

    // Scrolls to a tower. If animated, the tower plays its unlocking effect after a second.
    void MoveToTower(BaseQuestMapItem& item, bool animate);
    void MoveToTower(const net::Campaign::Tower& tower, bool animate);
    void MoveToLastTower(bool animate);
    void MoveToItem(const BaseMapItem& item, bool animate);
    void MoveToBossTower();
    void MoveToLastActivity();
    // Collects the coins of all towers. If the last tower with coins is out of view, only moves there.
    void GatherCoins();
    void MoveToBaloon();
    void MoveDown(bool animate);
    void GotoY(float y, bool animate);
    void CancelMoving();

    // How far the map would have to scroll to the item after its current movement, in world units.
    float GetWayTo(const BaseMapItem& item) const;
    // Stops the map as a side effect.
    bool IsBaloonOnScreen();
    // Whether an animated move to a tower is running.
    bool IsAnimating() const { return moveToTowerTween.IsActive(); }
    bool IsMoving() const { return isMoving; }
    // Whether the map still scrolls from a drag, too fast for the player to aim at anything.
    bool IsFlung() const;

    void PrepareLastTower();
    void PrepareChallengeTower(const net::Campaign::Tower& tower);
    void Clear();
    // All bosses, in the order of their towers.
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
    // These two end a drag, because OnPointerUp() isn't called if the finger is lifted in the background.
    void OnAppPaused(bool) override { isDragging = false; }
    void OnAppFocused(bool) override { isDragging = false; }

private:
    // These two clamp a position: to where the map may rest, and to how far a finger can pull it.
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
    BaseQuestMapItem* FindItem(const net::Campaign::Tower& tower) const;
    // The height of the clouds in the map's own units. Needs a campaign.
    float FindCloudsHeight() const;

    engine::Ref<engine::Camera> mainCamera;
    engine::Ref<engine::RectTransform> viewRectTransform;
    float maxPosPadding = 20;
    float minPosPadding = 20;
    // The maximum speed of smooth moves, in screen heights per second.
    float maxSpeedInScreens = 10;
    float gotoTime = 1;
    float scrollingTimeValue = 0.1f;
    engine::Ref<engine::SceneObject> cloudsGO;
    engine::Ref<engine::SceneObject> questsContainer, challengesContainer, locksContainer;
    // Its children mark where the balloon may be.
    engine::Ref<engine::SceneObject> bonusesContainer;
    engine::Ref<BonusMapItem> bonusMapItemTemplate;
    // The effects around the last tower, which are only active while it is in view.
    engine::Ref<engine::SceneObject> lair;

    // Indexed like the towers of the campaign.
    std::vector<engine::Ref<QuestMapItem>> questsItems;
    std::vector<engine::Ref<QuestChallengeMapItem>> challengesItems;
    std::vector<engine::Ref<LockMapItem>> questLocksItems;

    bool Initialized = false;
    engine::Ref<BonusMapItem> BonusItem;
    std::unique_ptr<TitleShowManager> titleShowManager;

    float maxPosition = 0;
    float minPosition = 0;
    float screenHeightInWorldSize = 200;
    // The scale of the map at the last UpdateSize().
    float seenScale = 1;
    float targetPosition = 0;
    float currentVelocity = 0;
    float inertiaVelocity = 0;
    float prevContentPosition = 0;
    // Where the finger would drag the map if there were no resistance past its ends.
    float virtualPosition = 0;
    float startDragPosition = 0;
    float smoothSpeed = 0;
    bool isDragging = false;
    int pointerId = 0;  // the finger that drags the map
    bool isMoving = false;
    engine::Rect mainRect;
    engine::Sequence moveToTowerTween;
    engine::Ref<BaseQuestMapItem> targetTower;

    ENGINE_CLASS(MapExpander,
                 (engine::Component, engine::IPotentialDragHandler, engine::IPointerDownHandler,
                  engine::IDragHandler, engine::IPointerUpHandler),
                 (mainCamera, viewRectTransform, maxPosPadding, minPosPadding, maxSpeedInScreens, gotoTime,
                  scrollingTimeValue, cloudsGO, questsContainer, challengesContainer, locksContainer,
                  bonusesContainer, bonusMapItemTemplate, lair))
};

}  // namespace meta
