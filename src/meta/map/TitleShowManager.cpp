/*
 * Makes tower numbers appear in a trail as the map scrolls past. Update finds the tower at the
 * line on the screen, Follow walks from the previous tower to it, and ShowItemTitle queues each
 * number a little after the one before. Titles report back through two events: one asks for leave
 * to hide, the other takes the title out of the queue. The number of the current tower, at
 * lastFulltimeId, stays out of the trail and is shown permanently.
 */
#include "meta/map/TitleShowManager.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Camera.h"
#include "meta/map/MapExpander.h"

namespace meta {
namespace {

// Towers show their numbers when they pass this line, a share of the screen's height.
constexpr float SCREEN_POSITION = 0.45f;
// Seconds between two numbers.
constexpr float QUEUE_DELAY = 0.07f;
// Limits both the length of the queue and the number of towers that one jump can walk through.
constexpr int32_t QUEUE_RESTRICTION = 10;

}  // namespace

void TitleShowManager::Init(const Items& towers, engine::Camera& mapCamera) {
    // Drops the subscriptions to the previous towers, so that a second call doesn't subscribe
    // twice to the same titles.
    OnDestroyed();
    camera = &mapCamera;
    items = towers;
    for (const auto& item : items) {
        item->GetTitle().RequestForHiding.Add<&TitleShowManager::RequestForHidingHandler>(this);
        item->GetTitle().RemoveMe.Add<&TitleShowManager::RemoveMeHandler>(this);
    }
}

void TitleShowManager::OnDestroyed() {
    for (const auto& item : items) {
        // A tower may be gone before this manager is.
        if (!item) continue;
        item->GetTitle().RequestForHiding.Remove<&TitleShowManager::RequestForHidingHandler>(this);
        item->GetTitle().RemoveMe.Remove<&TitleShowManager::RemoveMeHandler>(this);
    }
    items.clear();
    queue.clear();
}

void TitleShowManager::OnEnabled() {
    queue.clear();
    for (int32_t i = 0; i < static_cast<int32_t>(items.size()); i++)
        if (i != lastFulltimeId) TitleOf(i).ForceHideNumber();
}

void TitleShowManager::SetCurrent(const QuestMapItem& item) {
    const auto found = std::ranges::find(items, &item, [](const auto& tower) { return tower.Get(); });
    // An unknown tower changes nothing, and the present number stays.
    if (found == items.end()) return;
    TitleOf(lastFulltimeId).ForceHideNumber();
    lastFulltimeId = static_cast<int32_t>(found - items.begin());
    TitleOf(lastFulltimeId).ForceShowNumber();
}

// Takes only the two ends of the road; another index leaves certainId as it was. Update() prefers
// this tower to the nearest one.
void TitleShowManager::SetCertainId(int32_t index) {
    if (index == 0 || index == static_cast<int32_t>(items.size()) - 1) certainId = index;
}

// Needs at least one tower, which Update() checks. Of two equally near towers the one with the
// lower index wins.
int32_t TitleShowManager::FindNearest() const {
    const float place = camera->GetView().ViewportToWorld({0, SCREEN_POSITION, 0}).y;
    const auto distance = [place](const auto& item) {
        return std::abs(item->GetTransform().GetPosition().y - place);
    };
    return static_cast<int32_t>(std::ranges::min_element(items, {}, distance) - items.begin());
}

// A higher index must not lie lower on the map than the previous tower, nor a lower index higher.
// Update() skips a target that breaks this.
bool TitleShowManager::IsInOrder(int32_t index) const {
    const auto height = [&](int32_t i) {
        return items[static_cast<size_t>(i)]->GetTransform().GetPosition().y;
    };
    return index > oldId ? height(index) >= height(oldId) : height(index) <= height(oldId);
}

void TitleShowManager::Update() {
    if (items.empty()) return;
    int32_t target = certainId;
    if (target == nobody) {
        target = FindNearest();
        // The first tower found is just the starting point; numbers appear once the map moves on
        // from it.
        if (oldId == nobody) oldId = target;
        if (!items[static_cast<size_t>(target)]->GetTower() || !IsInOrder(target)) return;
    }
    if (target != oldId) Follow(target);
}

void TitleShowManager::Follow(int32_t target) {
    // After a jump from 3 to 50 the walk starts at 40 and shows 41 to 50, as many as the queue
    // holds. The target must differ from oldId, or the direction would be meaningless.
    oldId = std::clamp(oldId, target - QUEUE_RESTRICTION, target + QUEUE_RESTRICTION);
    const int32_t direction = target > oldId ? 1 : -1;
    // When the map turns back, the old trail fades out before the new one begins.
    if (oldDirection != 0 && oldDirection != direction) HideTrail();
    // The last title left had asked to hide while its tower was still at the line. Now that the
    // map moves on, grant the request.
    if (queue.size() == 1 && queue.front() != &TitleOf(lastFulltimeId) && isOldTitleRequestedForHiding)
        queue.front()->SimpleHide();
    isOldTitleRequestedForHiding = false;
    for (int32_t i = oldId; i != target;) {
        i += direction;
        if (i != lastFulltimeId) ShowItemTitle(i);
    }
    oldDirection = direction;
    oldId = target;
}

void TitleShowManager::HideTrail() {
    // SimpleHide() removes each title from the queue, so iterate over a copy.
    for (MapItemTitle* const title : std::exchange(queue, {}))
        if (title != &TitleOf(lastFulltimeId)) title->SimpleHide();
}

void TitleShowManager::ShowItemTitle(int32_t index) {
    if (index < 0 || index >= static_cast<int32_t>(items.size())) return;
    if (queue.size() >= QUEUE_RESTRICTION) {
        // The oldest number vanishes without a fade. It raises no RemoveMe, so it is erased here,
        // and the others move up by one delay.
        queue.front()->ForceHideNumber();
        queue.erase(queue.begin());
        for (MapItemTitle* const title : queue) title->DecreaseDelay(QUEUE_DELAY);
    }
    // If the last title begins in 0.14 s, this one begins in 0.21 s; if that one has already
    // begun, in 0.07 s.
    const float delay = queue.empty() ? 0 : queue.back()->GetDelayTimeDelta() + QUEUE_DELAY;
    queue.push_back(&TitleOf(index));
    queue.back()->ShowNumber(delay);
}

// The title of the tower at the line stays visible while the map rests there; Follow() hides it
// later.
void TitleShowManager::RequestForHidingHandler(MapItemTitle& title) {
    if (oldId != nobody && &title == &TitleOf(oldId)) {
        isOldTitleRequestedForHiding = true;
    } else {
        title.SimpleHide();
    }
}

void TitleShowManager::RemoveMeHandler(MapItemTitle& title) { std::erase(queue, &title); }

}  // namespace meta
