/*
 * Scrolls the campaign map and decides which of its items show. Account events refresh the items,
 * the clouds and the locks, and from the clouds' height follow minPosition and maxPosition,
 * between which the map may rest. Input and moves to items mostly just set targetPosition,
 * inertiaVelocity and smoothSpeed; OnLateUpdate() then picks, through Move(), between easing to
 * the target and letting a fling run out. Initialize() must have given the items their towers
 * before a tower can be looked up, so UpdateEverything() starts with it. Heights come in two
 * units: local ones inside the map, and world units, which are local ones times the map's scale.
 */
#include "meta/map/MapExpander.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/scene/Camera.h"
#include "engine/scroll/Motion.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "meta/map/BossRoadmap.h"
#include "meta/map/MapItems.h"
#include "meta/map/TitleShowManager.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/tutorial/TutorialManager.h"
#include "ui/controls/RectTransformExtension.h"
#include "widgets/rewards/RewardItemCreator.h"

using net::Campaign;

namespace meta {

ENGINE_TYPE(MapExpander);

namespace {

// In the map's own units.
constexpr float MAP_COLLIDER_Y_SIZE = 55;  // the height of the map
constexpr float CLOUDS_DELTA = 2;          // from the last tower of a biome to the clouds
constexpr float CLOUDS_SIZE = 1;           // how far the map scrolls on past the clouds' position
constexpr float CLOUDS_OFFSET = 0.214f;    // the minimum distance from the clouds to the end of the map
constexpr float cloudsBehindEnd = 0.45f;   // from the campaign's last tower to the clouds
// In the world's units.
constexpr float IS_ON_SCREEN_THRESHOLD = 50;

// The width of the screen divided by its height at which the map's scale equals
// MAP_COLLIDER_Y_SIZE.
constexpr float baseAspect = 0.5625f;
// The share of a fling's speed that is left after a second, and the speed at which it ends.
constexpr float decelerationRate = 0.135f;
constexpr float leastSpeed = 1;
// Past its ends, the map stops sooner, and moves at most mostPastEnd times the padding per second.
constexpr float decelerationPastEnd = 1e-5f;
constexpr float leastSpeedPastEnd = 12;
// With a padding of 20 the cap is 180 units per second. At decelerationPastEnd such a fling covers
// at most 180 / 11.5, about 15.6 units, so it ends inside the padding. Raising one of these values
// without the other can break that.
constexpr float mostPastEnd = 9;
// In world units. Move() treats a target closer than this as reached, and Settle() snaps to it.
constexpr float atRest = 0.001f;

Campaign* FindCampaign() { return net::Account::Instance ? net::Account::Instance->campaign.get() : nullptr; }

template <class Item>
std::vector<engine::Ref<Item>> FindItems(const engine::SceneObject& container) {
    std::vector<engine::Ref<Item>> items;
    for (Item* const item : container.FindComponentsBelow<Item>(engine::Look::InactiveToo))
        items.emplace_back(item);
    return items;
}

// Compares addresses, so the tower must be the campaign's own object; a copy of it finds nothing.
// Items that haven't been given this tower yet are passed over, and the result is null.
template <class Item>
Item* FindItemOf(const std::vector<engine::Ref<Item>>& items, const Campaign::Tower& tower) {
    const auto found =
        std::ranges::find_if(items, [&](const auto& item) { return item->GetTower() == &tower; });
    return found == items.end() ? nullptr : found->Get();
}

}  // namespace

void MapExpander::OnCreated() {
    Instance = this;
    // Make() has to run before the searches below, because they gather what the containers hold at
    // that moment.
    for (const auto& container : {questsContainer, challengesContainer})
        container->FindComponent<MapItems>()->Make();
    questsItems = FindItems<QuestMapItem>(*questsContainer);
    challengesItems = FindItems<QuestChallengeMapItem>(*challengesContainer);
    questLocksItems = FindItems<LockMapItem>(*locksContainer);
    // Covers only the items that exist now. The balloon is instantiated later, so UpdateBonuses()
    // hands it the map itself.
    for (auto* const item : GetSceneObject().FindComponentsBelow<BaseMapItem>(engine::Look::InactiveToo))
        item->SetMap(*this);
    titleShowManager = std::make_unique<TitleShowManager>();
    smoothSpeed = maxSpeedInScreens;
    UpdateSize();
    // The map stays inactive until MapControl is shown.
    GetSceneObject().SetActive(false);
}

void MapExpander::OnEnabled() {
    mainCamera->GetSceneObject().SetActive(true);
    titleShowManager->OnEnabled();
    net::BonusesManager::EventBonusesUpdated.Add<&MapExpander::UpdateBonuses>(this);
    net::Events::EventAccountUpdated.Add<&MapExpander::UpdateEverything>(this);
    // Update the size here, because MapControl doesn't report changes of the screen while it is inactive.
    UpdateSize();
    // Catches up on account and bonus changes that came while the map was inactive and not
    // subscribed.
    UpdateEverything();
}

void MapExpander::OnDisabled() {
    net::Events::EventAccountUpdated.Remove<&MapExpander::UpdateEverything>(this);
    net::BonusesManager::EventBonusesUpdated.Remove<&MapExpander::UpdateBonuses>(this);
    // Plays the effect of a tower that was still waiting for it, so that the tower doesn't stay in
    // its prepared state.
    StopJump();
    isDragging = false;
    // The target isn't reset, so an interrupted move to an item carries on when the map is shown
    // again, unless UpdateSize() finds a new scale.
    inertiaVelocity = currentVelocity = 0;
    if (mainCamera) mainCamera->GetSceneObject().SetActive(false);
}

void MapExpander::OnDestroyed() {
    // The manager is made in OnCreated(), so it is null if that never ran.
    if (titleShowManager) titleShowManager->OnDestroyed();
}

void MapExpander::Initialize() {
    Campaign* const campaign = FindCampaign();
    // The order of the two conditions matters: the flag is set only once a campaign exists, so
    // calls made before that leave the setup to a later one.
    if (!campaign || std::exchange(Initialized, true)) return;
    // An item's place in the list is the index of its tower. The order in which the items are
    // found must therefore match the campaign's order.
    for (size_t i = 0; i < questsItems.size(); ++i)
        questsItems[i]->Initialize(campaign->GetTower(static_cast<int32_t>(i)));
    for (size_t i = 0; i < challengesItems.size(); ++i)
        challengesItems[i]->Initialize(campaign->GetChallengeTower(static_cast<int32_t>(i)));
    UpdateSize();
    UpdateBonuses();
    UpdateLocks();
    titleShowManager->Init(questsItems, *mainCamera);
}

void MapExpander::UpdateEverything() {
    Initialize();
    if (const auto* const last = FindLastQuestMapItem()) titleShowManager->SetCurrent(*last);
    UpdateBonuses();
    UpdateLocks();
    // Comes last, because it places the clouds by the campaign's last tower and derives the scroll
    // range from them.
    RecalculateEdges();
}

void MapExpander::UpdateSize() {
    const engine::Screen& screen = engine::Engine::Get().GetScreen();
    // Fit the canvas first, because it may not have adapted to the new screen yet.
    viewRectTransform->GetSceneObject().FindComponentAbove<engine::Canvas>(engine::Look::InactiveToo)->Fit();
    mainRect = ui::RectTransformExtension::GetWorldRect(*viewRectTransform);
    const float aspect = static_cast<float>(screen.width) / static_cast<float>(screen.height);
    // The map's scale follows the shape of the screen: an aspect of 0.5625 gives 55, and a
    // narrower 0.5 gives about 48.9.
    const float scale = aspect * MAP_COLLIDER_Y_SIZE / baseAspect;
    // Keep the same towers in view.
    const float growth = scale / std::exchange(seenScale, scale);
    // Positions are world units, so they grow with the scale: going from 55 to 48.9 turns -900
    // into about -800. Setting the target to the same value also ends a move in progress, whose
    // target was computed for the old scale.
    if (growth != 1) SetContentPosition(targetPosition = GetContentPosition() * growth);
    GetTransform().SetLocalScale({scale, scale, 1});
    // Doubles the height of the view's upper edge, which relies on the camera being centred at
    // height 0. GotoY() and ShowWhatIsSeen() rely on the same.
    screenHeightInWorldSize = 2 * mainCamera->GetView().ViewportToWorld({0, 1, 0}).y;
    RecalculateEdges();
}

// Each padding is map that stays hidden beyond the view's edge at rest, so a pull past the end
// doesn't bare the edge. For a view from -100 to 100, a scale of 55, paddings of 20 and clouds at
// 9, maxPosition is -120. The end is 9 + 1 = 10, so minPosition is 100 - 550 + 20 = -430.
// Scrolling towards later towers lowers the position.
void MapExpander::RecalculateEdges() {
    maxPosition = mainRect.y - maxPosPadding;
    const float clouds = UpdateClouds().y;
    const float end = FindLastQuestMapItem() ? std::clamp(clouds + CLOUDS_SIZE, 0.0f, MAP_COLLIDER_Y_SIZE)
                                             : MAP_COLLIDER_Y_SIZE;
    minPosition = mainRect.GetTop() - GetTransform().GetLocalScale().y * end + minPosPadding;
}

float MapExpander::FindCloudsHeight() const {
    const int32_t end = FindCampaign()->TowersCount - 1, lastInBiome = FindLastQuestInBiomIdx();
    const auto behind = [&](int32_t tower, float distance) {
        return questsItems[static_cast<size_t>(tower)]->GetTransform().GetLocalPosition().y + distance;
    };
    const float height = std::min(behind(lastInBiome, CLOUDS_DELTA), MAP_COLLIDER_Y_SIZE - CLOUDS_OFFSET);
    return end < Campaign::QUESTS_TOTAL - 1 ? std::min(height, behind(end, cloudsBehindEnd)) : height;
}

// A tower without an item counts as not covered.
bool MapExpander::IsInClouds(const Campaign::Tower& tower) const {
    const auto* const item = FindItem(tower);
    return item && item->GetTransform().GetLocalPosition().y >= FindCloudsHeight();
}

// Without a last tower the clouds are hidden and the result is zero. RecalculateEdges() then
// ignores that height and opens the whole map.
glm::vec3 MapExpander::UpdateClouds() {
    const QuestMapItem* const last = FindLastQuestMapItem();
    cloudsGO->SetActive(last != nullptr);
    if (!last) return {};
    glm::vec3 place = cloudsGO->GetTransform().GetLocalPosition();
    place.y = FindCloudsHeight();
    cloudsGO->GetTransform().SetLocalPosition(place);
    // Hide the gates that would stick out of the clouds.
    constexpr float gateHeight = 0.2f;
    for (const auto& gate : locksContainer->GetChildren())
        gate->SetActive(gate->GetTransform().GetLocalPosition().y + gateHeight < place.y);
    return place;
}

void MapExpander::UpdateBonuses() {
    // Show no balloon during the tutorial, because it would distract the player.
    if (!net::Account::Instance || net::TutorialManager::IsTutorialActive()) return;
    const auto& bonuses = net::Account::Instance->bonusesManager->Bonuses;
    if (bonuses.empty()) {
        // Forgets the balloon before it flies off, so a bonus that arrives meanwhile gets a new
        // balloon.
        if (BonusItem) std::exchange(BonusItem, {})->FlyAway();
        return;
    }
    if (!BonusItem) {
        BonusItem = &engine::Instantiate(bonusMapItemTemplate, FindBaloonAnchor());
        BonusItem->SetMap(*this);
    }
    BonusItem->ShowFX();
    BonusItem->UpdateData(bonuses.front());
}

// Returns the anchor nearest to the last tower, preferably one that isn't in the clouds.
engine::Transform* MapExpander::FindBaloonAnchor() const {
    constexpr float balloonHeight = 0.3f;
    const auto& anchors = bonusesContainer->GetChildren();
    if (anchors.empty()) return &bonusesContainer->GetTransform();
    const QuestMapItem* const last = FindLastQuestMapItem();
    if (!last) return &anchors.front()->GetTransform();
    const glm::vec3 place = last->GetTransform().GetPosition();
    const float highest = cloudsGO->GetTransform().GetLocalPosition().y - balloonHeight;
    // Pairs compare their first part first, and false comes before true. So any anchor below the
    // clouds beats all those inside them, and distance decides only within each group. If all are
    // in the clouds, the nearest still wins.
    return &(*std::ranges::min_element(anchors, {}, [&](const auto& anchor) {
                const engine::Transform& point = anchor->GetTransform();
                return std::pair(point.GetLocalPosition().y > highest,
                                 glm::distance(point.GetPosition(), place));
            }))->GetTransform();
}

void MapExpander::UpdateLocks() {
    const Campaign* const campaign = FindCampaign();
    if (!campaign) return;
    for (const auto& item : questLocksItems) {
        const auto lock =
            std::ranges::find(campaign->listLocks, item->GetLockTowerID(), &net::CampaignLock::id);
        // A lock that the campaign doesn't list is passed as null.
        item->UpdateData(lock == campaign->listLocks.end() ? nullptr : &*lock, campaign->RewardedStarsCount);
    }
}

QuestMapItem* MapExpander::FindLastQuestMapItem() const {
    const Campaign* const campaign = FindCampaign();
    if (!campaign || !campaign->LastTower || questsItems.empty()) return nullptr;
    QuestMapItem* const item = FindQuestMapItem(*campaign->LastTower);
    // If no item holds the last tower, for instance because the items have no towers yet, the
    // topmost item stands in for it.
    return item ? item : questsItems.back().Get();
}

QuestMapItem* MapExpander::FindQuestMapItem(const Campaign::Tower& tower) const {
    return FindItemOf(questsItems, tower);
}

QuestChallengeMapItem* MapExpander::FindQuestChallengeMapItem(const Campaign::Tower& tower) const {
    return FindItemOf(challengesItems, tower);
}

BaseQuestMapItem* MapExpander::FindItem(const Campaign::Tower& tower) const {
    BaseQuestMapItem* const item = FindQuestMapItem(tower);
    return item ? item : FindQuestChallengeMapItem(tower);
}

int32_t MapExpander::FindLastQuestInBiomIdx() const {
    const Campaign* const campaign = FindCampaign();
    return campaign ? campaign->LastQuestInCurrentBiom() : -1;
}

std::vector<BossRoadmapThumbnailModel> MapExpander::GetBossesRoadmap() const {
    using State = BossRoadmapThumbnailModel::BossState;
    std::vector<BossRoadmapThumbnailModel> bosses;
    const Campaign::Tower* const next = FindCampaign() ? FindCampaign()->NextBossTower : nullptr;
    const auto findState = [&](const Campaign::Tower& tower) {
        // Without a next boss all of them count as beaten. With bosses at indices 4, 9 and 14 and
        // the one at 9 next, the states are Done, Next and Locked.
        if (!next || tower.Index < next->Index) return State::Done;
        return &tower == next ? State::Next : State::Locked;
    };
    for (const auto& item : questsItems)
        if (const auto* const tower = item->GetTower(); tower && tower->HasBoss())
            bosses.emplace_back(tower->Boss->name, findState(*tower));
    return bosses;
}

// ---- Moves to an item.

void MapExpander::GotoY(float y, bool animate) {
    isDragging = false;
    inertiaVelocity = 0;
    // Shifts the map by the item's height, which brings the item to height 0, the middle of the
    // view. Near an end the clamp wins, and the item stays off the middle.
    targetPosition = ClampPosition(GetTransform().GetPosition().y - y);
    if (animate) {
        // Sets the speed limit so that the way takes about gotoTime, however long it is. With 600
        // units to go, a view 200 high and a gotoTime of 1, it is 3 screen heights per second.
        smoothSpeed = std::abs((targetPosition - GetContentPosition()) / screenHeightInWorldSize) / gotoTime;
    } else {
        isMoving = false;
        SetContentPosition(targetPosition);
    }
}

void MapExpander::MoveToItem(const BaseMapItem& item, bool animate) {
    GotoY(item.GetTransform().GetPosition().y, animate);
}

void MapExpander::MoveToTower(BaseQuestMapItem& item, bool animate) {
    // Let the last open tower always show its number. It may have opened without an account update.
    if (const auto* const last = FindLastQuestMapItem()) titleShowManager->SetCurrent(*last);
    if (animate) {
        // Finishes an earlier jump first, since there is only one targetTower and one sequence.
        StopJump();
        targetTower = &item;
        item.PreparePlayUnlockEvent();
        constexpr float untilEffect = 1;
        moveToTowerTween = engine::MakeSequence();
        moveToTowerTween.AppendInterval(untilEffect).OnComplete(this, [this] {
            // Cleared before the effect starts, so IsAnimating() is already false for whatever the
            // effect triggers.
            moveToTowerTween = {};
            std::exchange(targetTower, {})->PlayUnlockEvent();
        });
    }
    MoveToItem(item, animate);
}

void MapExpander::StopJump() {
    // The sequence goes first, because its callback uses targetTower, which the next line empties.
    // That line also serves a tower set by PrepareChallengeTower(), which has no sequence.
    std::exchange(moveToTowerTween, {}).Kill();
    if (const auto tower = std::exchange(targetTower, {})) tower->PlayUnlockEvent();
}

void MapExpander::MoveToTower(const Campaign::Tower& tower, bool animate) {
    if (auto* const item = FindItem(tower)) MoveToTower(*item, animate);
}

void MapExpander::MoveToLastTower(bool animate) {
    if (auto* const item = FindLastQuestMapItem()) MoveToTower(*item, animate);
}

void MapExpander::MoveToBossTower() {
    const Campaign* const campaign = FindCampaign();
    if (!campaign || !campaign->NextBossTower) return;
    auto* const item = FindQuestMapItem(*campaign->NextBossTower);
    if (!item) return;
    MoveToItem(*item, true);
    item->ShowBossFX();
}

void MapExpander::MoveToLastActivity() {
    const Campaign* const campaign = FindCampaign();
    const Campaign::Tower* const tower = campaign ? campaign->GetLastCoinTower() : nullptr;
    if (const auto* const item = tower ? FindQuestMapItem(*tower) : nullptr) MoveToItem(*item, true);
}

void MapExpander::GatherCoins() {
    Campaign* const campaign = FindCampaign();
    const Campaign::Tower* const last = campaign ? campaign->GetLastCoinTower() : nullptr;
    if (!last) return;
    // Requires that the last tower with coins has an item.
    const QuestMapItem& lastItem = *FindQuestMapItem(*last);
    if (GetWayTo(lastItem) >= IS_ON_SCREEN_THRESHOLD) return MoveToLastActivity();
    lastItem.PlayCoinSound();
    for (const auto& item : questsItems) {
        const Campaign::Tower& tower = *item->GetTower();
        if (tower.quest && tower.quest->state == net::QuestState::DIG_2) item->TakeCoin();
    }
    campaign->GatherAll({this, [this](const net::SimpleReward& reward) {
                             // The reward is shown only if the map is active when this is called.
                             // One null check covers both a hidden map and a reward for which no
                             // item was created.
                             auto* const item =
                                 IsActive() ? widgets::RewardItemCreator::CreateReward(reward) : nullptr;
                             if (item)
                                 item->StartAnimation(false, widgets::TypeStartAnimation::ScaleFade, true);
                         }});
}

void MapExpander::MoveToBaloon() {
    if (BonusItem) MoveToItem(*BonusItem, true);
}

// Asks for position 0. As long as maxPosition is below that, the clamp turns it into maxPosition,
// which shows the first tower.
void MapExpander::MoveDown(bool animate) { GotoY(GetTransform().GetPosition().y, animate); }

void MapExpander::CancelMoving() {
    isDragging = false;
    // With the target at the current position, Move() has nothing left to ease to. If that
    // position is past an end, Move() sends the map back to the edge.
    targetPosition = GetContentPosition();
    inertiaVelocity = 0;
}

// Both ends of the way are clamped resting places, so an item near the end of the map can be 0
// away although it isn't in the middle of the view.
float MapExpander::GetWayTo(const BaseMapItem& item) const {
    const float place = ClampPosition(GetTransform().GetPosition().y - item.GetTransform().GetPosition().y);
    return std::abs(place - targetPosition);
}

bool MapExpander::IsBaloonOnScreen() {
    // Makes the target the current position, so that GetWayTo() measures from where the map is
    // now, not from where it was heading.
    CancelMoving();
    return BonusItem && GetWayTo(*BonusItem) < IS_ON_SCREEN_THRESHOLD;
}

void MapExpander::PrepareLastTower() {
    if (auto* const item = FindLastQuestMapItem()) item->PreparePlayUnlockEvent();
}

void MapExpander::PrepareChallengeTower(const Campaign::Tower& tower) {
    targetTower = FindQuestChallengeMapItem(tower);
    if (targetTower) targetTower->PreparePlayUnlockEvent();
}

// Drops the reference as well, so the next UpdateBonuses() can create a new balloon.
void MapExpander::Clear() { engine::Destroy(std::exchange(BonusItem, {})); }

// ---- Scrolling.

float MapExpander::ClampPosition(float position) const {
    // Not std::clamp, which requires ordered bounds. If the map is shorter than the view,
    // minPosition can exceed maxPosition; then maxPosition wins and the first tower is shown.
    return std::min(std::max(position, minPosition), maxPosition);
}

float MapExpander::ClampPositionWithElasticMax(float position) const {
    return std::min(std::max(position, minPosition - minPosPadding), maxPosition + maxPosPadding);
}

float MapExpander::ScreenSizeToWorldSize(float pixels) const {
    // On a screen 1920 pixels high that shows 200 units, 192 pixels become 20 units.
    return pixels * screenHeightInWorldSize / static_cast<float>(engine::Engine::Get().GetScreen().height);
}

float MapExpander::GetContentPosition() const { return GetTransform().GetLocalPosition().y; }

void MapExpander::SetContentPosition(float position) {
    const glm::vec3& place = GetTransform().GetLocalPosition();
    GetTransform().SetLocalPosition({place.x, position, place.z});
}

bool MapExpander::IsFlung() const {
    // In screen heights per second. Below this speed, players can aim at an item.
    constexpr float fast = 0.3f;
    return !isDragging && std::abs(inertiaVelocity) > fast * screenHeightInWorldSize;
}

void MapExpander::OnPointerDown(engine::PointerEvent& event) {
    // The first finger keeps the drag; others that touch down meanwhile are ignored.
    if (isDragging) return;
    pointerId = event.pointer;
    isDragging = true;
    inertiaVelocity = 0;
    // Reset the speed, which an earlier move to an item may have changed.
    smoothSpeed = maxSpeedInScreens;
    // A finger may catch the map while it is past an end. The virtual position is then found by
    // reversing the resistance of OnDrag(), so the map doesn't jump at the first movement: with a
    // padding of 20 and a half of 100, being 10 past the end means a virtual 50.
    const float place = startDragPosition = virtualPosition = GetContentPosition();
    const float half = GetVirtualMaxOffset();
    if (place > maxPosition)
        virtualPosition = maxPosition + half * std::min((place - maxPosition) / maxPosPadding, 1.0f);
    else if (place < minPosition)
        virtualPosition = minPosition - half * std::min((minPosition - place) / minPosPadding, 1.0f);
}

void MapExpander::OnDrag(engine::PointerEvent& event) {
    if (!isDragging) return;
    const float half = GetVirtualMaxOffset();
    float place = virtualPosition += ScreenSizeToWorldSize(event.delta.y);
    if (place > maxPosition) {
        // Past an end, half a screen of finger movement is squeezed into the padding: with a half
        // of 100 and a padding of 20, a pull of 50 moves the map by 10. The limit of half - 1
        // gives at most 19.8, so the map stays short of the full padding, which OnLateUpdate()
        // requires to measure the speed.
        const float pulled = std::min(place - maxPosition, half - 1);
        virtualPosition = maxPosition + pulled;
        place = maxPosition + pulled / half * maxPosPadding;
    } else if (place < minPosition) {
        const float pulled = std::min(minPosition - place, half - 1);
        virtualPosition = minPosition - pulled;
        place = minPosition - pulled / half * minPosPadding;
    }
    SetContentPosition(place);
    // Inside the range this equals the position, so Move() goes on to a fling after release. Past
    // an end it is the edge, so Settle() pulls the map back instead.
    targetPosition = ClampPosition(place);
}

void MapExpander::OnPointerUp(engine::PointerEvent& event) {
    if (event.pointer == pointerId) isDragging = false;
}

void MapExpander::OnLateUpdate() {
    if (!net::Account::Instance) return;
    const engine::Time& time = engine::Engine::Get().time;
    float position = GetContentPosition();
    if (!isDragging) {
        position = Move(position, time.frame);
    } else if (position > minPosition - minPosPadding && position < maxPosition + maxPosPadding &&
               time.unscaledFrame > 0) {
        // A moving average, because the finger is lifted somewhere within the last frame of a drag.
        const float speed = (position - prevContentPosition) / time.unscaledFrame;
        // The weight of the newest frame depends on its length: a third at 60 frames per second,
        // and all of it at 20 or fewer.
        inertiaVelocity += (speed - inertiaVelocity) * std::min(time.unscaledFrame * 20, 1.0f);
        currentVelocity = inertiaVelocity;
    }
    // Stored in frames without a drag too, so the first frame of the next drag measures from the
    // right place.
    prevContentPosition = position;
    ShowWhatIsSeen();
    if (isMoving) SteerTitles();
    titleShowManager->Update();
}

void MapExpander::ShowWhatIsSeen() {
    // How far an item extends from its position, in the map's own units.
    constexpr float reach = 0.3f;
    const float scale = GetTransform().GetLocalScale().y, half = screenHeightInWorldSize / 2;
    const float place = GetTransform().GetPosition().y;
    // Converts the view's lower edge into the map's units. With a scale of 55, a half of 100 and
    // the map at -100, items from -0.3 up to about 3.9 are seen, if the clouds aren't lower.
    const float low = (-half - place) / scale - reach;
    // Items behind the clouds are hidden, otherwise their numbers would stick out.
    const float high =
        std::min((half - place) / scale + reach, cloudsGO->GetTransform().GetLocalPosition().y);
    const auto show = [&](auto& items) {
        for (const auto& item : items) {
            const float height = item->GetTransform().GetLocalPosition().y;
            item->SetSeen(height > low && height < high);
        }
    };
    show(questsItems);
    show(challengesItems);
    lair->SetActive(!questsItems.empty() && questsItems.back()->IsSeen());
}

float MapExpander::Move(float position, float seconds) {
    isMoving = true;
    // The order of the checks sets the priority: a distant target beats a fling. Fling() therefore
    // keeps the target at the position it has just set, or the next frame would settle instead.
    if (std::abs(targetPosition - position) > atRest) return Settle(position, seconds);
    if (std::abs(inertiaVelocity) > leastSpeed) return Fling(position, seconds);
    // Reached when the map rests outside its range, for instance after the edges have moved.
    // Settle() brings it back from the next frame on.
    if (ClampPosition(position) != position) {
        targetPosition = ClampPosition(position);
    } else {
        isMoving = false;
        currentVelocity = 0;
        smoothSpeed = maxSpeedInScreens;
    }
    return position;
}

float MapExpander::Settle(float position, float seconds) {
    // Otherwise a leftover fling would start again once the target is reached.
    inertiaVelocity = 0;
    position = engine::SmoothDamp(position, targetPosition, currentVelocity, scrollingTimeValue, seconds,
                                  smoothSpeed * screenHeightInWorldSize);
    if (std::abs(position - targetPosition) < atRest) {
        position = targetPosition;
        isMoving = false;
        currentVelocity = 0;
    }
    SetContentPosition(ClampPositionWithElasticMax(position));
    return GetContentPosition();
}

float MapExpander::Fling(float position, float seconds) {
    const float unhindered = position + inertiaVelocity * seconds;
    const bool isPast = ClampPosition(unhindered) != unhindered;
    const float padding = unhindered > maxPosition ? maxPosPadding : minPosPadding;
    // Limit the speed, so that the map never reaches the end of the padding.
    if (isPast) inertiaVelocity = std::clamp(inertiaVelocity, -mostPastEnd * padding, mostPastEnd * padding);
    // Raising the rate to the power of the frame's length makes the slowdown independent of the
    // frame rate: inside the range, 500 units per second become 67.5 after a second.
    inertiaVelocity *= std::pow(isPast ? decelerationPastEnd : decelerationRate, seconds);
    // Settle() continues at this speed when the fling ends, or when a move to an item interrupts it.
    currentVelocity = inertiaVelocity;
    const float next = position + inertiaVelocity * seconds;
    if (std::abs(inertiaVelocity) <= (isPast ? leastSpeedPastEnd : leastSpeed)) {
        // The fling ends without moving the map in this frame. If it ended past an end, the target
        // is now the edge, and Settle() takes the map back there.
        targetPosition = ClampPosition(next);
        inertiaVelocity = 0;
        return position;
    }
    targetPosition = ClampPositionWithElasticMax(next);
    SetContentPosition(targetPosition);
    return targetPosition;
}

// Past its ends, the map shows the number of its first or last tower.
void MapExpander::SteerTitles() {
    // Moves to items and drags clamp their target to the range, so it is chiefly a fling that puts
    // the target past an end.
    if (targetPosition > maxPosition)
        titleShowManager->SetCertainId(0);
    else if (targetPosition < minPosition)
        titleShowManager->SetCertainId(static_cast<int32_t>(questsItems.size()) - 1);
    else
        titleShowManager->RemoveCertainId();
}

}  // namespace meta
