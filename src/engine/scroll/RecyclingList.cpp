/*
 * Shows a long list with only the row objects that the view needs. "heights" holds a height for
 * each item, which is a guess until its row is measured. "shown" holds the visible rows in order
 * of their index, and "spare" those waiting for reuse. Changes to the items adjust heights,
 * indices and offset and may choose an anchor, the row edge that must not move. FollowContent()
 * then measures changed rows, fills the view around the anchor and places the rows.
 */
#include "engine/scroll/RecyclingList.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/layout/LayoutRebuilder.h"
#include "engine/tweens/Ease.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(RecyclingList);

namespace {

// The largest distance that counts as a rounding error.
constexpr double close = 0.05;
// If the content's position exceeds this, "origin" takes it over, so that the position stays exact.
constexpr float farthest = 4096;

}  // namespace

void RecyclingList::OnCreated() {
    // Anchors the content to the top of the view. Rows are anchored to the top of the content.
    RectTransform& content = *GetContent();
    content.SetAnchorMin({content.GetAnchorMin().x, 1});
    content.SetAnchorMax({content.GetAnchorMax().x, 1});
    content.SetPivot({content.GetPivot().x, 1});
    content.SetAnchoredPosition({content.GetAnchoredPosition().x, 0});
}

double RecyclingList::GetContentSize() const {
    const int count = GetCount();
    // Each height includes the spacing after its row, and the last one is taken off. Three rows of
    // 40 with spacing 10 start at 0, 50 and 100 and take up 140, not 150.
    const double rows = count > 0 ? heights.GetStart(count) - spacing : 0;
    return paddingTop + rows + paddingBottom;
}

double RecyclingList::GetEdge(int index, ListEnd edge) const {
    return paddingTop +
           (edge == ListEnd::Start ? heights.GetStart(index) : heights.GetStart(index + 1) - spacing);
}

bool RecyclingList::IsInView(int index) const {
    const double start = GetEdge(index, ListEnd::Start) - GetOffset();
    // The height includes the spacing, so a row still counts as visible while only the gap after
    // it is in view.
    return start < GetViewSize() && start + heights.Get(index) > 0;
}

float RecyclingList::GetItemInset(int index, ListEnd end) const {
    if (end == ListEnd::Start) return float(GetEdge(index, end) - GetOffset());
    return float(GetOffset() + GetViewSize() - GetEdge(index, end));
}

float RecyclingList::GetContentInset(ListEnd end) const {
    if (end == ListEnd::Start) return float(-GetOffset());
    return float(GetOffset() + GetViewSize() - GetContentSize());
}

ScrollView::Bounds RecyclingList::GetBounds() const {
    Bounds bounds = ScrollView::GetBounds();
    if (!GetContent()) return bounds;
    const double top = bounds.view.y + bounds.view.height + GetOffset();
    // Fills a short list up to the size of the view, above or below the rows. With a view of 300
    // and content of 200, "free" is 100 and the bounds span 300, which leaves nothing to scroll.
    const double free = std::max(bounds.view.height - GetContentSize(), 0.0);
    bounds.high.y = float(restsAtFinish ? top + free : top);
    bounds.low.y = float(top - GetContentSize() - (restsAtFinish ? 0 : free));
    return bounds;
}

RowHolder* RecyclingList::GetHolder(int index) const {
    const auto found = std::ranges::find(shown, index, &RowHolder::GetItemIndex);
    return found != shown.end() ? found->get() : nullptr;
}

// ---- Changed items.

RecyclingList::Change RecyclingList::Judge(double from, double to, double more, ListEnd wanted) const {
    // Start means that the rows before the change keep their place, Finish that the rows after it
    // do. A change beyond just one edge of the view keeps the rows toward the other edge.
    // Otherwise the finger decides, then the direction of the scroll, then the caller's wish.
    const double offset = GetOffset();
    const double start = offset - close, finish = offset + GetViewSize() + close;
    const bool isAbove = from < start;
    const bool isBelow = to > finish;
    const bool isInView = to >= start && from <= finish;
    if (isAbove != isBelow) return {isInView, isAbove ? ListEnd::Finish : ListEnd::Start};
    if (IsTouched()) {
        const Rect view = GetViewport().GetRect();
        // Turns the finger's height in the viewport, which counts upwards, into a distance from
        // the top of the content, which counts downwards like "from" and "to".
        const double finger = offset + view.y + view.height - GetFinger().y;
        if (to <= finger) return {isInView, ListEnd::Finish};
        if (from >= finger) return {isInView, ListEnd::Start};
    }
    // While the list scrolls, a change may only move rows in the direction of the scroll.
    if (const float speed = GetVelocity().y; speed != 0)
        return {isInView, (speed > 0) == (more > 0) ? ListEnd::Finish : ListEnd::Start};
    return {isInView, wanted};
}

void RecyclingList::ResetItems(int count, ListEnd stays, bool keepsVelocity) {
    if (!HasContent()) return;
    // Stops SmoothScrollTo(), because the item to which it scrolls may be gone.
    StopScrolling();
    // Taken before the heights are reset, because that changes the size of the content.
    const double fromFinish = GetContentSize() - GetOffset();
    heights.Reset(count, rowHeight + spacing);
    std::ranges::move(shown, std::back_inserter(spare));
    shown.clear();
    const double offset = stays == ListEnd::Start ? GetOffset() : GetContentSize() - fromFinish;
    // The new list may be shorter, so the old offset can lie past its end.
    SetOffset(Clamp(offset));
    const double edge = stays == ListEnd::Start ? GetOffset() : GetOffset() + GetViewSize();
    anchor = {heights.Find(edge - paddingTop), stays};
    MarkChanged();
    if (!keepsVelocity) StopMovement();
}

void RecyclingList::InsertItems(int index, int count, ListEnd stays, bool keepsVelocity) {
    if (count <= 0 || !HasContent()) return;
    const double place = paddingTop + heights.GetStart(index);
    // New items have no extent yet, so the change is a single point between two rows.
    const auto [isInView, still] = Judge(place, place, count, stays);
    const bool wasShort = HasNoFinish();
    heights.Insert(index, count, rowHeight + spacing);
    for (const auto& holder : shown)
        if (holder->index >= index) holder->index += count;
    // The target of a running scroll and the anchor keep naming the same items as before.
    if (movement.index >= index) movement.index += count;
    if (anchor.index >= index) anchor.index += count;
    if (still == ListEnd::Finish) {
        // If the list was shorter than the view, the new items first fill the free space.
        const double offset = GetOffset() + count * (double(rowHeight) + spacing);
        SetOffset(wasShort ? std::min(offset, GetHidden()) : offset);
    }
    if (isInView) HoldBeside(index, count, still);
    MarkChanged();
    if (!keepsVelocity) StopMovement();
}

void RecyclingList::HoldBeside(int index, int count, ListEnd still) {
    if (HasNoFinish()) {
        anchor = {0, ListEnd::Start};
        return;
    }
    // Anchors the nearest row that was in view, because the heights of new rows are still guesses. An earlier
    // anchor is kept if it lies on the side that stays.
    const bool isAbove = still == ListEnd::Start;
    // The indices are already shifted: the row that was at "index" is now at index + count. This
    // finds the first shown row after the new ones, or with isAbove the row whose predecessor is
    // the last one before them.
    const auto row =
        std::ranges::lower_bound(shown, isAbove ? index : index + count, {}, &RowHolder::GetItemIndex);
    // Used if no row is shown on the side that stays. Then the outermost new row holds the place.
    Anchor beside{isAbove ? index : index + count - 1, still};
    if (isAbove && row != shown.begin()) beside = {(*std::prev(row))->index, ListEnd::Finish};
    if (!isAbove && row != shown.end()) beside = {(*row)->index, ListEnd::Start};
    const bool isHeld = anchor.index >= 0 && (isAbove ? anchor.index < index : anchor.index >= index + count);
    if (!isHeld) anchor = beside;
}

void RecyclingList::RemoveItems(int index, int count, ListEnd stays, bool keepsVelocity) {
    if (count <= 0 || !HasContent()) return;
    const double from = paddingTop + heights.GetStart(index);
    const double to = paddingTop + heights.GetStart(index + count);
    // The change in height is negative here, which turns the direction that Judge() compares with
    // the scroll.
    const ListEnd still = HasNoFinish() ? ListEnd::Start : Judge(from, to, from - to, stays).still;
    heights.Remove(index, count);
    for (const auto& holder : shown)
        if (holder->index >= index + count)
            holder->index -= count;
        else if (holder->index >= index)
            holder->index = -1;
    // If items 3 to 5 go, a scroll to item 8 continues to 5. A scroll to item 4 keeps its index
    // and so ends at the former item 7, or stops if no item follows.
    if (movement.index >= index + count) movement.index -= count;
    if (movement.index >= GetCount()) StopScrolling();
    if (anchor.index >= index) anchor.index = anchor.index >= index + count ? anchor.index - count : -1;
    if (still == ListEnd::Finish) SetOffset(GetOffset() - (to - from));
    // Moves the rows marked with -1 to "spare". They break the order of "shown", on which the
    // binary searches rely.
    RecycleHidden();
    MarkChanged();
    if (!keepsVelocity) StopMovement();
}

void RecyclingList::UpdateItem(int index, ListEnd stays) {
    RowHolder* holder = GetHolder(index);
    // A hidden item needs nothing, because Show() updates and measures a row whenever it comes
    // into view.
    if (!holder) return;
    UpdateViewsHolder(*holder);
    MeasureItem(index, stays);
}

void RecyclingList::MeasureItem(int index, ListEnd stays) {
    if (RowHolder* holder = GetHolder(index)) {
        // Only marks the row. MeasureChanged() measures it later and passes "stays" to Judge().
        holder->isMeasured = false;
        holder->stays = stays;
    }
}

// ---- Scrolling.

void RecyclingList::ScrollTo(int index, float offset, float pivot) {
    if (!HasContent() || index < 0 || index >= GetCount()) return;
    StopMovement();
    // Repeated, because rows that come into view may have other heights than guessed.
    for (int tries = 0; tries < 8; ++tries) {
        const double wanted = GetWantedOffset(index, offset, pivot);
        if (tries > 0 && std::abs(wanted - GetOffset()) < close) break;
        SetOffset(wanted);
        // Holds the edge nearer to the pivot while FillView() measures other rows, so that their
        // new heights don't push the item away.
        anchor = {index, pivot < 0.5f ? ListEnd::Start : ListEnd::Finish};
        FillView();
    }
    PlaceRows();
}

double RecyclingList::GetWantedOffset(int index, float offset, float pivot) const {
    // Puts the point at "pivot" within the row "offset" below the top of the view. A row of 40
    // that starts at 150, with pivot 0.5 and offset 20, gives 150 + 20 - 20 = 150.
    const double place = GetEdge(index, ListEnd::Start) + pivot * (heights.Get(index) - spacing) - offset;
    return Clamp(place);
}

bool RecyclingList::SmoothScrollTo(int index, float seconds, float offset, float pivot,
                                   std::function<void()> done) {
    if (IsScrolling() || IsTouched() || index < 0 || index >= GetCount()) return false;
    StopMovement();
    // The lower limit keeps MoveOn() from dividing by zero.
    movement = {index, std::max(seconds, 0.001f), 0, offset, pivot, std::move(done)};
    return true;
}

void RecyclingList::ShiftRows(int count) {
    // The heights stay as they are. The picture therefore keeps still only if they repeat, so that
    // row i + count starts at GetStart(count) + GetStart(i).
    const double way = count > 0 ? heights.GetStart(count) : -heights.GetStart(-count);
    for (const auto& holder : shown) holder->index += count;
    if (IsScrolling()) movement.index += count;
    if (anchor.index >= 0) anchor.index += count;
    SetOffset(GetOffset() + way);
}

void RecyclingList::StopScrolling() {
    if (!IsScrolling()) return;
    // Cleared before the event, so its handlers no longer find the old movement.
    movement = {};
    stopped();
}

void RecyclingList::MoveOn() {
    if (!IsScrolling()) return;
    // A touch ends the movement without calling "done".
    if (IsTouched()) return StopScrolling();
    const float before = Evaluate(Ease::InOutSine, movement.time / movement.seconds);
    movement.time += Engine::Get().time.unscaledFrame;
    if (movement.time < movement.seconds) {
        const float now = Evaluate(Ease::InOutSine, movement.time / movement.seconds);
        // Moves by a part of the remaining distance, because the list may have changed meanwhile.
        const double way = GetWantedOffset(movement.index, movement.offset, movement.pivot) - GetOffset();
        // If the curve goes from 0.5 to 0.75, this covers 0.25 / 0.5, half of what remains.
        SetOffset(GetOffset() + way * (now - before) / (1 - before));
        return;
    }
    ScrollTo(movement.index, movement.offset, movement.pivot);
    // Taken out first, because StopScrolling() clears the movement. It is called last, when it may
    // start another scroll.
    const auto done = std::move(movement.done);
    StopScrolling();
    if (done) done();
}

void RecyclingList::OnPotentialDrag(PointerEvent& event) {
    ScrollView::OnPotentialDrag(event);
    StopScrolling();
}

void RecyclingList::OnScroll(PointerEvent& event) {
    StopScrolling();
    ScrollView::OnScroll(event);
}

void RecyclingList::OnLateUpdate() {
    // Handles a new size of the view before the spring moves the content.
    if (HasContent()) FollowSize();
    MoveOn();
    ScrollView::OnLateUpdate();
}

void RecyclingList::OnDisabled() {
    StopScrolling();
    ScrollView::OnDisabled();
}

// ---- Visible rows.

void RecyclingList::FollowContent() {
    // The size comes first, because a new width marks all rows for measuring. The anchor holds for
    // one pass only and is cleared after the view is filled.
    FollowSize();
    MeasureChanged();
    FillView();
    anchor = {};
    if (const float place = GetContent()->GetAnchoredPosition().y; std::abs(place) > farthest) {
        // Moves the content back to 0 and adds the same distance to "origin". PlaceRows() must
        // follow, as it shifts the rows by that distance and so leaves the picture unchanged.
        Shift({0, -place});
        origin += place;
    }
    PlaceRows();
}

void RecyclingList::FollowSize() {
    const glm::vec2 size = GetViewport().GetSize();
    if (size == viewSize) return;
    // A row's height may depend on its width, for instance when text wraps.
    if (size.x != viewSize.x)
        for (const auto& holder : shown) holder->isMeasured = false;
    // If the view shrinks from 300 to 200, the offset grows by 100 and the lower edge shows the
    // same content. The first size has no earlier one to compare with.
    if (keepsFinish && viewSize.y > 0) SetOffset(Clamp(GetOffset() + viewSize.y - size.y));
    viewSize = size;
    resized();
}

void RecyclingList::MeasureChanged() {
    // SetHeight() moves the offset according to the anchor. Each changed row becomes the anchor
    // for a moment, so that its own fixed edge counts, and the chosen anchor returns at the end.
    const Anchor held = anchor;
    for (const auto& holder : shown) {
        if (holder->isMeasured) continue;
        const int index = holder->index;
        const float height = Measure(*holder);
        const double more = double(height) - heights.Get(index);
        const double from = GetEdge(index, ListEnd::Start), to = GetEdge(index, ListEnd::Finish);
        anchor = {index, Judge(from, to, more, holder->stays).still};
        SetHeight(index, height);
        MarkChanged();
    }
    anchor = held;
}

float RecyclingList::Measure(RowHolder& holder) {
    // The layout must be finished before the row's size is read.
    FinishLayout(holder.GetRoot());
    holder.isMeasured = true;
    return UpdateItemSizeOnTwinPass(holder) + spacing;
}

void RecyclingList::SetHeight(int index, float height) {
    const double more = double(height) - heights.Get(index);
    if (more == 0) return;
    heights.Set(index, height);
    MarkChanged();
    // Rows before the anchor grow upwards.
    if (index < anchor.index || (index == anchor.index && anchor.edge == ListEnd::Finish))
        SetOffset(GetOffset() + more);
}

void RecyclingList::Show(int index) {
    const auto place = std::ranges::lower_bound(shown, index, {}, &RowHolder::GetItemIndex);
    if (place != shown.end() && (*place)->index == index) return;
    // Searched from the back, so the row recycled last is tried first.
    const auto found = std::find_if(spare.rbegin(), spare.rend(),
                                    [&](const auto& holder) { return IsRecyclable(*holder, index); });
    std::unique_ptr<RowHolder> holder;
    if (found != spare.rend()) {
        holder = std::move(*found);
        // The base of a reverse iterator points one element further, hence the step before it is
        // taken.
        spare.erase(std::next(found).base());
    } else {
        holder = CreateViewsHolder(index);
        RectTransform& root = holder->GetRoot();
        // PlaceRows() sets distances from the top of the content, which fit only rows anchored and
        // pivoted there.
        root.SetAnchorMin({root.GetAnchorMin().x, 1});
        root.SetAnchorMax({root.GetAnchorMax().x, 1});
        root.SetPivot({root.GetPivot().x, 1});
    }
    holder->index = index;
    holder->GetRoot().GetSceneObject().SetActive(true);
    // Inserted at the place found above, which keeps "shown" sorted.
    RowHolder& row = **shown.insert(place, std::move(holder));
    UpdateViewsHolder(row);
    SetHeight(index, Measure(row));
}

void RecyclingList::RecycleHidden() {
    size_t kept = 0;
    for (auto& holder : shown)
        if (holder->index >= 0 && IsInView(holder->index))
            std::swap(shown[kept++], holder);
        else
            spare.push_back(std::move(holder));
    shown.resize(kept);
}

RecyclingList::Anchor RecyclingList::FindAnchor() const {
    // Any row that was in view will do, because its height is known.
    if (!shown.empty()) return {shown[shown.size() / 2]->index, ListEnd::Start};
    return {heights.Find(GetOffset() - paddingTop), ListEnd::Start};
}

void RecyclingList::FillView() {
    if (anchor.index < 0) anchor = FindAnchor();
    RecycleHidden();
    if (GetCount() > 0 && GetViewSize() > 0) {
        const double start = GetOffset() - paddingTop;
        // Brings an anchor outside the view to the nearest visible row. The view is filled
        // outwards from there.
        const int middle = std::clamp(anchor.index, heights.Find(start), heights.Find(start + GetViewSize()));
        Show(middle);
        // Checked again after each row, because its measured height moves the next ones.
        for (int i = middle + 1; i < GetCount() && GetItemInset(i, ListEnd::Start) < GetViewSize(); ++i)
            Show(i);
        for (int i = middle - 1; i >= 0 && IsInView(i); --i) Show(i);
        // Rows that turned out higher than guessed may have pushed others out of the view.
        RecycleHidden();
    }
    // Done last, so a row that was reused in this pass isn't switched off and on again.
    for (const auto& holder : spare) holder->GetRoot().GetSceneObject().SetActive(false);
}

void RecyclingList::PlaceRows() {
    for (const auto& holder : shown) {
        RectTransform& root = holder->GetRoot();
        // Subtracted as double and only then rounded: far down a long list both numbers are large,
        // but their difference is small.
        const auto place = float(origin - GetEdge(holder->index, ListEnd::Start));
        root.SetAnchoredPosition({root.GetAnchoredPosition().x, place});
    }
}

}  // namespace engine
