/*
 * Drives columns of numbers that scroll, loop and settle with one number in the middle. In each
 * late update a column finds its middle row, jumps back to the middle copy if needed, selects the
 * row and, once it is slow, scrolls it exactly into place. The jump changes the row indices, so it
 * comes first and the index is read again for each later step. SpinnerWidget fills the columns and
 * sets them rolling.
 */
#include "widgets/lists/SpinnerWidget.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace widgets {

ENGINE_TYPE(LoopingSpinner);
ENGINE_TYPE(SpinnerWidget);

namespace {

struct NumberRow : engine::RowHolder {
    explicit NumberRow(engine::RectTransform& row)
        : RowHolder(row),
          background(row.GetSceneObject().FindComponentBelow<engine::Image>()),
          titleText(row.GetSceneObject().FindComponentBelow<engine::Text>()) {}

    engine::Ref<engine::Image> background;
    engine::Ref<engine::Text> titleText;
};

}  // namespace

// ---- Items.

void LoopingSpinner::OnCreated() {
    RecyclingList::OnCreated();
    // A different view size can change whether there are enough items for a loop, so everything is
    // set up again, including the selection.
    resized.Add(this, [this] { ChangeItemsCountWithChecks(items); });
}

void LoopingSpinner::ChangeItemsCountWithChecks(int count) {
    items = count;
    selected = -1;
    const float view = GetViewSize();
    // A loop needs enough items to fill the view, with some to spare. With a view of 500, a row
    // height of 90 and a spacing of 10 the limit is 500 / 100 + 2 = 7 items.
    isLooping = count > 0 && count >= static_cast<int>(view / (rowHeight + spacing) + 2);
    // Without a loop, the padding lets even the first and the last item reach the middle.
    paddingTop = paddingBottom = isLooping ? spacing : std::floor((view - rowHeight) / 2);
    ResetItems(isLooping ? count * copies : count);
    // Row "count" is the first item of the middle copy, which leaves a full copy to scroll through
    // on either side.
    if (isLooping) ScrollTo(count, view / 2, 0.5f);
}

std::unique_ptr<engine::RowHolder> LoopingSpinner::CreateViewsHolder(int) {
    engine::RectTransform& copy = engine::Instantiate(row.Get(), GetContent());
    copy.GetSceneObject().SetActive(true);
    return std::make_unique<NumberRow>(copy);
}

void LoopingSpinner::UpdateViewsHolder(engine::RowHolder& holder) {
    auto& shown = static_cast<NumberRow&>(holder);
    shown.titleText->SetText(std::to_string(NumberOf(holder.GetItemIndex())));
    shown.background->SetColor(holder.GetItemIndex() == selected ? selectedColor : nonSelectedColor);
}

// ---- The selected item.

const engine::RowHolder* LoopingSpinner::FindMiddle() const {
    // The distance between the middles of row and view. With a view of 500 and a row of 90, a
    // start inset of 205 gives 205 + (90 - 500) / 2 = 0.
    const auto distance = [this](const auto& holder) {
        return std::abs(GetItemInset(holder->GetItemIndex(), engine::ListEnd::Start) +
                        (rowHeight - GetViewSize()) / 2);
    };
    const auto& rows = GetHolders();
    const auto nearest = std::ranges::min_element(rows, {}, distance);
    return nearest == rows.end() ? nullptr : nearest->get();
}

void LoopingSpinner::OnLateUpdate() {
    RecyclingList::OnLateUpdate();
    const engine::RowHolder* const middle = FindMiddle();
    if (!middle) return;
    StayInTheMiddle(middle->GetItemIndex());
    Select(middle->GetItemIndex());
    ComeToRest(middle->GetItemIndex());
}

void LoopingSpinner::StayInTheMiddle(int middle) {
    // The division gives the copy, 0 to 2, and is reached only in a loop, where items is above 0.
    if (!isLooping || middle / items == 1) return;
    // With 10 items, row 23 is in copy 2, so everything moves by -10 and row 13 shows the same
    // number. The selection moves along, so that Select() sees no change.
    const int way = (1 - middle / items) * items;
    if (selected >= 0) selected += way;
    ShiftRows(way);
}

void LoopingSpinner::Select(int middle) {
    constexpr float seconds = 0.1f;
    // Stores the new index and goes on only if it differs, so the tweens don't restart in each
    // frame.
    if (std::exchange(selected, middle) == middle) return;
    for (const auto& holder : GetHolders())
        engine::TweenColor(engine::Ref<engine::Graphic>(static_cast<NumberRow&>(*holder).background.Get()),
                           holder->GetItemIndex() == middle ? selectedColor : nonSelectedColor, seconds);
    if (currentSelectedIndicatorText)
        currentSelectedIndicatorText->SetText("Selected: " + std::to_string(NumberOf(middle)));
}

void LoopingSpinner::ComeToRest(int middle) {
    constexpr float slow = 250;
    constexpr float seconds = 0.3f;
    const float away = GetItemInset(middle, engine::ListEnd::Start) + (rowHeight - GetViewSize()) / 2;
    // Waits until the player lets go and the column is slow. The last check ends the process:
    // within half a unit of the middle no new scroll starts.
    if (IsTouched() || IsScrolling() || std::abs(GetVelocity().y) > slow || std::abs(away) < 0.5f) return;
    SmoothScrollTo(middle, seconds, GetViewSize() / 2, 0.5f);
}

// ---- All columns.

void SpinnerWidget::OnStart() {
    constexpr int digits = 10;
    for (const auto& column : adapters) column->ChangeItemsCountWithChecks(digits);
}

void SpinnerWidget::StartRoll() {
    constexpr float first = 0.865f, last = 0.43f;
    constexpr float speed = 5000;
    const auto count = std::ssize(adapters);
    for (std::ptrdiff_t i = 0; i < count; i++) {
        LoopingSpinner& column = *adapters[static_cast<size_t>(i)];
        const float share = count > 1 ? static_cast<float>(i) / static_cast<float>(count - 1) : 0;
        // Ends a scroll that ComeToRest() may have started, so that it doesn't compete with the
        // new speed.
        column.StopScrolling();
        // Three columns get rates of 0.135, 0.3525 and 0.57. A lower rate loses speed sooner, so
        // the columns stop in order. A single column uses the first value.
        column.decelerationRate = 1 - std::lerp(first, last, share);
        column.SetVelocity({column.GetVelocity().x, speed});
    }
}

}  // namespace widgets
