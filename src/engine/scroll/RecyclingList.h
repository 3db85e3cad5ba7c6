#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/scroll/RowHeights.h"
#include "engine/scroll/ScrollView.h"

namespace engine {

// An end of a list or of its view. Start is the upper one.
enum class ListEnd { Start, Finish };

// A row of a recycling list. It shows one item while that is in view, and is then reused for another.
class RowHolder {
public:
    explicit RowHolder(RectTransform& row) : root(&row) {}
    virtual ~RowHolder() = default;

    RectTransform& GetRoot() const { return *root; }
    int GetItemIndex() const { return index; }

private:
    friend class RecyclingList;

    Ref<RectTransform> root;
    int index = -1;
    bool isMeasured = true;
    ListEnd stays = ListEnd::Start;  // the row's end that stays when its height changes
};

// A list of any length that only has rows for the items in view. Derived classes create the rows and fill
// them. The height of an item is guessed until it has been in view. Items can be added, removed and resized
// anywhere, while rows in view keep their positions, even during a drag or scroll.
class RecyclingList : public ScrollView {
public:
    int GetCount() const { return heights.GetCount(); }

    // Replaces all items. The view keeps its distance from this end of the list.
    void ResetItems(int count, ListEnd stays = ListEnd::Start, bool keepsVelocity = false);
    // If the change is in view, the rows before it (Start) or after it (Finish) keep their places. But the
    // row under a finger always stays, and a scrolling list only moves rows the way it scrolls.
    void InsertItems(int index, int count, ListEnd stays = ListEnd::Start, bool keepsVelocity = true);
    void RemoveItems(int index, int count, ListEnd stays = ListEnd::Start, bool keepsVelocity = true);
    // Call UpdateItem() when the content of an item has changed, MeasureItem() when only its height has.
    void UpdateItem(int index, ListEnd stays = ListEnd::Start);
    void MeasureItem(int index, ListEnd stays = ListEnd::Start);

    // Scrolls an item to this offset below the top of the view, as far as the ends of the list allow. The
    // pivot is the point of the item that gets there: 0 is its upper edge, 1 its lower one.
    void ScrollTo(int index, float offset = 0, float pivot = 0);
    // Returns false if the list is already scrolling, or touched. A touch stops it without calling done.
    bool SmoothScrollTo(int index, float seconds, float offset = 0, float pivot = 0,
                        std::function<void()> done = {});
    void StopScrolling();
    bool IsScrolling() const { return movement.seconds > 0; }
    bool IsMoving() const override { return IsScrolling() || ScrollView::IsMoving(); }

    // Returns null if the item isn't in view.
    RowHolder* GetHolder(int index) const;
    // The rows in view, in order.
    const std::vector<std::unique_ptr<RowHolder>>& GetHolders() const { return shown; }

    // The distance between the upper (Start) or lower edges (Finish) of item and view. Negative outside.
    float GetItemInset(int index, ListEnd end) const;
    // Like GetItemInset(), but for the whole content.
    float GetContentInset(ListEnd end) const;
    double GetContentSize() const;
    float GetViewSize() const { return GetViewport().GetSize().y; }

    // Raised when the size of the view has changed.
    Event<> resized;
    // Raised when SmoothScrollTo() has ended or was stopped.
    Event<> stopped;

    void OnCreated() override;
    void OnPotentialDrag(PointerEvent& event) override;
    void OnScroll(PointerEvent& event) override;
    void OnLateUpdate() override;
    void OnDisabled() override;

protected:
    // Creates a row below the content.
    virtual std::unique_ptr<RowHolder> CreateViewsHolder(int index) = 0;
    // Shows the item at the holder's index.
    virtual void UpdateViewsHolder(RowHolder& holder) = 0;
    virtual bool IsRecyclable(const RowHolder& /*holder*/, int /*index*/) const { return true; }
    // Returns the height of a row after its layout.
    virtual float UpdateItemSizeOnTwinPass(RowHolder& holder) { return holder.GetRoot().GetSize().y; }

    // For endless lists of repeating items: adds count to the index of each row without updating the row.
    void ShiftRows(int count);

    float rowHeight = 100;  // a guess for items that were never in view
    float spacing = 0;
    float paddingTop = 0, paddingBottom = 0;
    // Whether rows follow the lower end of the view when its height changes, instead of the upper one.
    bool keepsFinish = false;
    // Whether rows that don't fill the view lie at its lower end.
    bool restsAtFinish = false;

private:
    // The edge of an item that stays in place while other items are measured.
    struct Anchor {
        int index = -1;
        ListEnd edge = ListEnd::Start;
    };
    struct Movement {
        int index = 0;
        float seconds = 0;  // 0 if no movement is running
        float time = 0;
        float offset = 0, pivot = 0;
        std::function<void()> done;
    };

    Bounds GetBounds() const override;
    void FollowContent() override;

    // The height of the content that is hidden above the view.
    double GetOffset() const { return origin + GetContent()->GetAnchoredPosition().y; }
    void SetOffset(double value) { origin += value - GetOffset(); }
    double GetHidden() const { return std::max(GetContentSize() - GetViewSize(), 0.0); }
    // Limits an offset to the range in which the spring doesn't pull.
    double Clamp(double offset) const {
        const double most = GetContentSize() - GetViewSize();
        return most > 0 ? std::clamp(offset, 0.0, most) : restsAtFinish ? most : 0;
    }
    bool HasNoFinish() const { return !restsAtFinish && GetHidden() == 0; }
    // The distance of an item's edge from the start of the content.
    double GetEdge(int index, ListEnd edge) const;
    bool IsInView(int index) const;

    struct Change {
        bool isInView;
        ListEnd still;  // the rows on this side of the change keep their places
    };
    // Decides which rows stay when the content between "from" and "to" grows by "more".
    Change Judge(double from, double to, double more, ListEnd wanted) const;
    Anchor FindAnchor() const;
    // Sets an anchor beside new items, so that the rows there stay in place while the items are measured.
    void HoldBeside(int index, int count, ListEnd still);
    double GetWantedOffset(int index, float offset, float pivot) const;
    void MoveOn();
    void FollowSize();
    void MeasureChanged();
    void SetHeight(int index, float height);
    float Measure(RowHolder& holder);
    void Show(int index);
    void RecycleHidden();
    void FillView();
    void PlaceRows();

    RowHeights heights;  // with the spacing below each row
    std::vector<std::unique_ptr<RowHolder>> shown, spare;
    Anchor anchor;
    // The offset that is subtracted from the positions of rows, so that they stay small and exact.
    double origin = 0;
    glm::vec2 viewSize{0};
    Movement movement;

    ENGINE_CLASS(RecyclingList, (ScrollView),
                 (rowHeight, spacing, paddingTop, paddingBottom, keepsFinish, restsAtFinish))
};

}  // namespace engine
