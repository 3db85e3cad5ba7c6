/*
 * Scrolls content in steps as long as the view. A drag moves the content directly, while
 * ChangePage() sets targetPosition, which OnLateUpdate() then approaches whenever no drag is
 * running. In both cases activePage follows the page that is visible, and fixPage holds the one
 * last announced by PageChangedFix. The number of pages isn't stored but derived from the extent
 * of the content, so it changes with the layout.
 */
#include "ui/lists/SimpleScrollSnap.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/canvas/Masks.h"
#include "engine/input/ScreenPoints.h"
#include "engine/layout/LayoutRebuilder.h"
#include "engine/scroll/Motion.h"
#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(SimpleScrollSnap);

namespace {

// A drag by more units than this turns the page if it takes less than flickSeconds.
constexpr float ACTUATION_VALUE_DRAG = 10;
constexpr double flickSeconds = 0.25;
// The distance from its target, in pages, at which the content seems to stand still.
constexpr float atRest = 0.1f;

}  // namespace

// In a view 300 wide, page 2 needs the content at -600. Vertically it is +600, because later pages
// lie further down and the content must move up.
float SimpleScrollSnap::GetPagePosition(int page) const {
    const float way = static_cast<float>(page) * GetItemSize();
    return direction == ScrollDirection::Horizontal ? -way : way;
}

SimpleScrollSnap::Span SimpleScrollSnap::GetViewSpan() const {
    const float low = GetViewRect().GetRect().GetPosition()[GetAxis()];
    return {low, low + GetItemSize()};
}

SimpleScrollSnap::Span SimpleScrollSnap::GetContentSpan() const {
    const int axis = GetAxis();
    const engine::Rect all = engine::GetBounds(*content, GetViewRect());
    // If the content is smaller than the view, the pivot determines on which side the free space is.
    const float free = std::max(GetItemSize() - all.GetSize()[axis], 0.0f);
    // A view 300 long and content from 50 to 150 with pivot 0.5 leave 200 free, which gives a span
    // of -50 to 250. It is as long as the view, and so counts as one page.
    const float low = all.GetPosition()[axis] - free * content->GetPivot()[axis];
    return {low, low + all.GetSize()[axis] + free};
}

int SimpleScrollSnap::GetPagesCount() const {
    if (!content || GetItemSize() <= 0) return 0;
    const Span all = GetContentSpan();
    // Rounded, so that small float errors in the layout don't lose a page.
    return static_cast<int>(std::lrint((all.high - all.low) / GetItemSize()));
}

int SimpleScrollSnap::ClampPage(int page) const {
    const int count = GetPagesCount();
    if (count < 1) return 0;
    // The limits replace the range from 0 to count - 1: with 1 and 3, page 0 becomes 1 and page 5
    // becomes 3.
    if (useLimitPages) return page < leftLimit ? leftLimit : std::min(page, rightLimit);
    return std::clamp(page, 0, count - 1);
}

int SimpleScrollSnap::GetVisiblePage() const {
    if (!content || GetItemSize() <= 0) return 0;
    const Span view = GetViewSpan(), all = GetContentSpan();
    // How far the content's beginning lies outside the view. With pages of 300, a way of 440 gives
    // page 1 and one of 460 gives page 2.
    const float way = direction == ScrollDirection::Horizontal ? view.low - all.low : all.high - view.high;
    return ClampPage(static_cast<int>(std::lrint(way / GetItemSize())));
}

void SimpleScrollSnap::SetLimitPage(bool useLimit, int left, int right) {
    useLimitPages = useLimit;
    leftLimit = left;
    rightLimit = right;
}

// All fields are set before an event is raised, because a handler may call back into the list, as
// RoundPages does to rewind. An animated change only sets the target here, and OnLateUpdate() does
// the moving.
void SimpleScrollSnap::ChangePage(int page, bool animated) {
    const int next = ClampPage(page);
    const bool isNew = std::exchange(activePage, next) != next;
    // If a drag has interrupted a page change, PageChangedFix may be due although activePage is right.
    const bool isFix = std::exchange(fixPage, next) != next || isNew;
    targetPosition = GetPagePosition(next);
    if (!animated && content) SetContentAnchoredPosition(targetPosition);
    if (isNew) PageChanged(next);
    if (isFix) PageChangedFix(next, animated);
}

void SimpleScrollSnap::SetContentAnchoredPosition(float position) {
    if (GetPosition() == position) return;
    glm::vec2 place = content->GetAnchoredPosition();
    place[GetAxis()] = position;
    content->SetAnchoredPosition(place);
    PositionChanged(position);
}

float SimpleScrollSnap::CalculateOffset(float delta) const {
    const Span view = GetViewSpan();
    Span all = GetContentSpan();
    if (useLimitPages) {
        const float before = static_cast<float>(leftLimit) * GetItemSize();
        const float after = static_cast<float>(GetPagesCount() - 1 - rightLimit) * GetItemSize();
        // The low end is the left or the bottom one. Horizontally the pages before leftLimit are
        // cut off there, vertically those after rightLimit. For five pages of 300 from 0 to 1500,
        // the limits 1 and 3 leave 300 to 1200.
        const bool isLevel = direction == ScrollDirection::Horizontal;
        const float low = std::clamp(all.low + (isLevel ? before : after), all.low, all.high);
        all = {low, std::clamp(all.high - (isLevel ? after : before), low, all.high)};
    }
    // With the view at 0 to 300 and the content at 0 to 900, a delta of 50 would open a gap on the
    // low side and gives -50. A gap on the high side gives a positive value, and no gap gives 0.
    if (view.low < all.low + delta) return view.low - all.low - delta;
    return std::max(view.high - all.high - delta, 0.0f);
}

void SimpleScrollSnap::OnPotentialDrag(engine::PointerEvent& event) {
    if (parentScrollRect) parentScrollRect->OnPotentialDrag(event);
    // A tap that stops moving pages must not click on a page, but may click on controls beside the view, such
    // as dots. If the view has no mask, a page may be visible there, too: then nothing is clicked.
    const engine::SceneObject* const pressed = event.clickTarget.Get();
    const engine::SceneObject& view = GetViewRect().GetSceneObject();
    const bool isBeside = pressed && pressed->IsBelow(GetSceneObject()) && !pressed->IsBelow(view) &&
                          view.FindComponent<engine::RectMask>();
    if (!isBeside && content && std::abs(GetPosition() - targetPosition) > atRest * GetItemSize())
        event.isEligibleForClick = false;
    Touched();
    // Only the speed is reset. The target stays, so the content goes on settling until
    // OnBeginDrag() sets isDragging.
    if (event.button == engine::PointerButton::Primary) velocity = 0;
}

void SimpleScrollSnap::OnPointerUp(engine::PointerEvent& event) {
    // OnPointerDown() sets this flag and OnBeginDrag() clears it, so a release after a drag of the
    // pages raises neither event.
    if (!isNoDrag) return;
    Touched();
    Clicked(event);
}

void SimpleScrollSnap::OnBeginDrag(engine::PointerEvent& event) {
    if (parentScrollRect) {
        // The parent receives the beginning and end of each drag, but the moves between them only
        // if this is true. A first delta of (3, -8) goes to the parent.
        isItParentDrag = std::abs(event.delta.y) > std::abs(event.delta.x);
        parentScrollRect->OnBeginDrag(event);
    }
    if (event.button != engine::PointerButton::Primary || !content || !isActiveSwipe) return;
    const auto local = engine::ScreenPointToLocal(GetViewRect(), event.position, event.pressCamera.Get());
    isNoDrag = false;
    // The finger that began its drag last moves the pages.
    finger = event.pointer;
    startDragTime = engine::Engine::Get().time.seconds;
    pointerStart = local.value_or(glm::vec2(0))[GetAxis()];
    contentStart = GetPosition();
    isDragging = true;
    startDragPage = activePage;
}

void SimpleScrollSnap::OnDrag(engine::PointerEvent& event) {
    if (parentScrollRect && isItParentDrag) return parentScrollRect->OnDrag(event);
    if (event.pointer != finger || !content || !isActiveSwipe) return;
    const auto local = engine::ScreenPointToLocal(GetViewRect(), event.position, event.pressCamera.Get());
    if (!local) return;
    // Calculated from the start of the drag instead of adding up deltas: content that began at
    // -300 is at -350 once the finger has moved from 200 to 150.
    float position = contentStart + (*local)[GetAxis()] - pointerStart;
    const float offset = CalculateOffset(position - GetPosition());
    // Adding the offset alone would stop the content exactly at its end. Subtracting the rubber
    // delta leaves a part of the overshoot, which makes the end feel elastic.
    if (offset != 0) position += offset - engine::RubberDelta(offset, GetItemSize());
    SetContentAnchoredPosition(position);
    FollowVisiblePage(isDragging);
}

void SimpleScrollSnap::OnEndDrag(engine::PointerEvent& event) {
    if (parentScrollRect) {
        isItParentDrag = false;
        parentScrollRect->OnEndDrag(event);
    }
    // Lifting another finger must not end the drag.
    if (event.pointer != finger) return;
    isDragging = false;
    if (content) ChangePage(FindPageAfterDrag(), true);
}

int SimpleScrollSnap::FindPageAfterDrag() const {
    const int page = GetVisiblePage();
    // A drag that has already turned a page doesn't turn another one.
    if (page != startDragPage || engine::Engine::Get().time.seconds - startDragTime >= flickSeconds)
        return page;
    // The content has to move left, or up, to show the next page: from -300 to -340 the way is 40,
    // which turns one page forward. The result may lie one page outside the range, and
    // ChangePage() clamps it.
    const float way = contentStart - GetPosition();
    if (std::abs(way) <= ACTUATION_VALUE_DRAG) return page;
    return page + ((way > 0) == (direction == ScrollDirection::Horizontal) ? 1 : -1);
}

// Raises PageChanged for each newly visible page. While the content settles, PageChangedFix is
// left out, because ChangePage() has already announced the page it is heading for.
void SimpleScrollSnap::FollowVisiblePage(bool isDrag) {
    const int page = GetVisiblePage();
    if (std::exchange(activePage, page) == page) return;
    if (isDrag) fixPage = page;
    PageChanged(page);
    if (isDrag) PageChangedFix(page, true);
}

void SimpleScrollSnap::OnLateUpdate() {
    if (!content) return;
    // Page sizes and positions below are read from the layout, so it must be up to date first.
    engine::FinishLayout(*content);
    if (!content) return;  // a handler called by FinishLayout() may have destroyed it
    if (!isDragging && std::abs(GetPosition() - targetPosition) > 1) ComeToRest();
    const engine::Rect view = GetViewRect().GetRect();
    // seenView is empty at first, so the first update also counts as a new size and puts the
    // active page in place without animation.
    const bool isNewSize = std::exchange(seenView, view) != view;
    if (isNewSize) SizeChanged();
    // If the active page was removed, this moves to the last one.
    const int count = GetPagesCount();
    if (isNewSize || (count > 0 && activePage >= count)) ChangePage(activePage, false);
}

void SimpleScrollSnap::ComeToRest() {
    const float seconds = engine::Engine::Get().time.unscaledFrame;
    // Without elapsed time there is no step to calculate, and the velocity is kept for the next
    // frame.
    if (seconds <= 0) return;
    float position = engine::SmoothDamp(GetPosition(), targetPosition, velocity, elasticity, seconds);
    // The approach slows down towards its target, so the last bit is skipped and the content lands
    // exactly on the page.
    if (std::abs(position - targetPosition) < 1 || std::abs(velocity) < 1) {
        velocity = 0;
        position = targetPosition;
    }
    SetContentAnchoredPosition(position);
    FollowVisiblePage(false);
}

void SimpleScrollSnap::RewindToFirstNonPhantomElement() { Rewind(1, 0); }

void SimpleScrollSnap::RewindToLastNonPhantomElement() { Rewind(GetPagesCount() - 2, GetPagesCount() - 1); }

// Shifts the content by the number of real pages, which looks the same because copy and original
// match. With three real pages of 300 and two copies, the copy at -1200 becomes page 1 at -300.
void SimpleScrollSnap::Rewind(int page, int from) {
    const int64_t frame = engine::Engine::Get().time.frames;
    // Once per frame at most, since the ChangePage() below raises PageChangedFix, whose handler
    // may ask for a rewind again.
    if (!content || std::exchange(rewindFrame, frame) == frame) return;
    const int pages = GetPagesCount() - 2;
    const float way = GetPagePosition(from == 0 ? -pages : pages);
    SetContentAnchoredPosition(GetPosition() + way);
    contentStart += way;  // so that a running drag continues from the new position
    velocity = 0;
    startDragPage = 0;
    // Makes a running drag look too old for a flick, so its end settles on the visible page.
    startDragTime = 0;
    // A neighbour of the new page, so that ChangePage() sees a change and raises its events. Any
    // distance still left to the page is then animated.
    activePage = from;
    ChangePage(page, true);
}

// Otherwise IsMoves() could stay true and OnLateUpdate() would keep waiting for the end of a drag.
void SimpleScrollSnap::OnDisabled() {
    velocity = 0;
    isDragging = false;
}

}  // namespace ui
