/*
 * Measures how far the rows of a list jump from one frame to the next. Look compares a snapshot of
 * the list with the previous one, and keeps the worst jump under a finger apart from the worst in
 * free scrolling. Frames in which a touch begins or ends, or the list is past an end, are left
 * out. Judge holds both maxima against one limit.
 */
#include "Steadiness.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/input/Input.h"
#include "engine/input/ScreenPoints.h"

Steadiness::Frame Steadiness::TakeFrame() const {
    const engine::RectTransform& view = list->GetViewport();
    Frame frame{.isTouched = list->IsTouched(),
                .isDragging = list->IsDragging(),
                .speed = list->GetVelocity().y,
                .above = -list->GetContentInset(engine::ListEnd::Start),
                .below = -list->GetContentInset(engine::ListEnd::Finish)};
    for (const auto& holder : list->GetHolders()) {
        const engine::Rect box = engine::GetBounds(holder->GetRoot(), view);
        frame.rows.push_back({holder->GetRoot().GetSceneObject().name, box.y + box.height, box.height});
    }
    const auto* const canvas = list->GetSceneObject().FindComponentAbove<engine::Canvas>();
    const auto& touches = engine::Engine::Get().input.GetTouches();
    const auto* const camera = canvas ? canvas->GetWorldCamera() : nullptr;
    if (!touches.empty())
        if (const auto place = engine::ScreenPointToLocal(view, touches.front().position, camera))
            frame.finger = place->y;
    return frame;
}

bool Steadiness::IsPastEnd(const Frame& before, const Frame& now) {
    // Add the finger's movement: new rows in this frame may hide that the list was pulled beyond its end.
    const float way = now.finger - before.finger;
    // A finger that moves down by 30 units gives -30. If only 20 units were left above the view,
    // the sum of -10 shows the pull beyond the end.
    return before.above + std::min(way, 0.0f) < 0 || before.below - std::max(way, 0.0f) < 0 ||
           now.above < 0 || now.below < 0;
}

float Steadiness::FindFault(const Frame& before, const Frame& now) {
    const bool isHeld = before.isTouched && now.isTouched;
    // The first frame of a drag doesn't move the list yet.
    const float way = before.isDragging && now.isDragging ? now.finger - before.finger : 0;
    std::optional<float> least;
    float most = 0;  // in the current group of rows
    const auto end = [&] { least = std::min(least.value_or(most), most); };
    const Row* lastBefore = nullptr;
    for (const Row& row : now.rows) {
        const auto found = std::ranges::find(before.rows, row.name, &Row::name);
        // A new or resized row may push its neighbours, so it ends the group and belongs to none.
        if (found == before.rows.end() || std::abs(found->height - row.height) > 0.01f) {
            if (lastBefore) end();
            lastBefore = nullptr;
            continue;
        }
        // Neighbours that weren't adjacent before have lost a row between them or changed their
        // order, so a new group begins here.
        if (lastBefore && &*found != lastBefore + 1) {
            end();
            lastBefore = nullptr;
        }
        const float moved = row.top - found->top;
        // Under a finger each deviation counts: if it moves by 10 and the row by 7, the fault is
        // 3. In free scrolling only movement against the speed counts: at a positive speed, -2
        // gives 2 and 5 gives 0.
        const float fault =
            isHeld ? std::abs(moved - way) : std::max(-moved * std::copysign(1.0f, now.speed), 0.0f);
        most = lastBefore ? std::max(most, fault) : fault;
        lastBefore = &*found;
    }
    if (lastBefore) end();
    // Without a row that both frames share there is nothing to compare, which counts as steady.
    return least.value_or(0);
}

void Steadiness::Look() {
    const Frame now = TakeFrame();
    if (last && last->isTouched == now.isTouched && !IsPastEnd(*last, now)) {
        // The speed needs the same sign in both frames, which leaves out a list that starts, stops
        // or turns round.
        const bool isGliding = !now.isTouched && now.speed != 0 && last->speed * now.speed > 0;
        if (now.isTouched) {
            ++held;
            worstHeld = std::max(worstHeld, FindFault(*last, now));
        } else if (isGliding) {
            ++gliding;
            worstGliding = std::max(worstGliding, FindFault(*last, now));
        }
    }
    // Stored even if the frame was left out, so that the next one is compared with its direct
    // predecessor.
    last = now;
}

std::string Steadiness::Judge() const {
    const std::string found = fmt::format(
        "{}: rows jumped by at most {:.3f} units in {} frames under a finger, and {:.3f} in {} frames of "
        "free scrolling",
        list->GetSceneObject().name, worstHeld, held, worstGliding, gliding);
    fmt::print("{}\n", found);
    constexpr float allowed = 0.5f;
    return worstHeld > allowed || worstGliding > allowed ? found : "";
}
