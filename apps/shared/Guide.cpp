/*
 * Searches all scenes for signs of the tutorial and turns the first one found into a gesture.
 * Look() is meant to be polled: a visible hand comes first, then a lock that takes any touch, and
 * last the card, whose movement is tracked from call to call. A tap is a gesture that ends where
 * it begins.
 */
#include "Guide.h"

#include "battle_ui/displays/TutorialHand.h"
#include "engine/Engine.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/scene/Scene.h"
#include "meta/tutorial/TutorialDragCard.h"
#include "ui/graphics/UILockScreenEx.h"

namespace {

// The pointers belong to the scenes, so they are looked up anew for each question and not kept.
template <class T>
std::vector<T*> FindAll() {
    std::vector<T*> found;
    for (const auto& scene : engine::Engine::Get().scenes.GetAll())
        for (const auto& root : scene->GetRoots())
            for (T* const one : root->FindComponentsBelow<T>()) found.push_back(one);
    return found;
}

glm::vec2 FindPlace(const engine::RectComponent& component) {
    return ui::RectTransformExtension::GetScreenPosition(component.GetTransform());
}

}  // namespace

std::optional<IGuide::Gesture> Guide::Look() {
    constexpr float isSeen = 0.9f;
    for (const auto* hand : FindAll<battle_ui::TutorialHand>())
        // Hands with IsOnce only show whose spell comes next in a replay.
        if (!hand->IsOnce && engine::GetGroupState(hand->GetSceneObject()).alpha > isSeen)
            return Gesture{FindPlace(*hand), FindPlace(*hand)};
    for (const auto* lock : FindAll<ui::UILockScreenEx>())
        if (lock->TakesAnyTouch()) return Gesture{FindPlace(*lock), FindPlace(*lock)};
    return WatchCard();
}

// Compares the card's place with that of the previous call. If it is seen at A, B and B, the first
// call stores A as the start, the second notes the movement, and the third returns the drag from A
// to B. A card that has not moved yet gives nothing, and a hidden one makes the next drag start
// afresh.
std::optional<IGuide::Gesture> Guide::WatchCard() {
    const auto cards = FindAll<meta::TutorialDragCard>();
    if (cards.empty() || !cards.front()->IsShown()) {
        way.reset();
        return {};
    }
    const glm::vec2 place = FindPlace(*cards.front());
    if (!way) way = Gesture{place, place};
    const bool rests = way->to == place && way->from != place;
    way->to = place;
    return rests ? way : std::nullopt;
}

// An object passes only if it is the target of a lock that is not locked at the moment.
bool Guide::LetsThrough(const engine::SceneObject& object) const {
    for (const auto* lock : FindAll<ui::UILockScreenEx>())
        if (!lock->IsLocked() && lock->Target.Get() == &object) return true;
    return false;
}
