#pragma once

#include "engine/canvas/Image.h"
#include "engine/scroll/RecyclingList.h"
#include "engine/text/Text.h"

namespace widgets {

// A column of numbers that scrolls in a loop, and stops with one of them in the middle. With too few numbers
// for a loop it has ends.
class LoopingSpinner : public engine::RecyclingList {
public:
    void ChangeItemsCountWithChecks(int count);

    void OnCreated() override;
    void OnLateUpdate() override;

protected:
    std::unique_ptr<engine::RowHolder> CreateViewsHolder(int index) override;
    void UpdateViewsHolder(engine::RowHolder& holder) override;

private:
    // In a loop each item has three rows. When the list leaves the middle copies, it jumps back unnoticed.
    static constexpr int copies = 3;

    int NumberOf(int index) const { return startItemNumber + index % items * increment; }
    const engine::RowHolder* FindMiddle() const;
    void StayInTheMiddle(int middle);
    void ComeToRest(int middle);
    void Select(int middle);

    engine::Ref<engine::RectTransform> row;
    engine::Ref<engine::Text> currentSelectedIndicatorText;
    engine::Color selectedColor, nonSelectedColor;
    int startItemNumber = 0;
    int increment = 1;

    int items = 0;
    bool isLooping = false;
    int selected = -1;

    ENGINE_CLASS(LoopingSpinner, (engine::RecyclingList),
                 (row, currentSelectedIndicatorText, selectedColor, nonSelectedColor, startItemNumber,
                  increment, rowHeight, spacing))
};

// Columns that spin like those of a slot machine. The first one stops first.
class SpinnerWidget : public engine::RectComponent {
public:
    void StartRoll();

    void OnStart() override;

private:
    std::vector<engine::Ref<LoopingSpinner>> adapters;

    ENGINE_CLASS(SpinnerWidget, (engine::RectComponent), (adapters, StartRoll))
};

}  // namespace widgets
