#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/scroll/RowHeights.h"
#include "engine/scroll/ScrollView.h"

namespace engine {

// Of a list or its view: the start is above.
enum class ListEnd { Start, Finish };

// Shows an item of a recycling list as long as that is in view, and another one after it.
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
    ListEnd stays = ListEnd::Start;  // when it is measured again
};

// A list of any length that has rows only for what is in view. Who derives from it makes the rows and fills
// them; their heights are known once they have been seen, and guessed before. Items may come, go and grow
// anywhere: a row in view keeps its place, also under a finger and in a glide.
class RecyclingList : public ScrollView {
public:
    int GetCount() const { return heights.GetCount(); }

    // Binds all rows anew. The distance from this end stays.
    void ResetItems(int count, ListEnd stays = ListEnd::Start, bool keepsVelocity = false);
    // Where the change lies in view itself, the rows on this side of it stay. A finger holds the row below
    // it, though, and in a glide whatever has to move does so along with it.
    void InsertItems(int index, int count, ListEnd stays = ListEnd::Start, bool keepsVelocity = true);
    void RemoveItems(int index, int count, ListEnd stays = ListEnd::Start, bool keepsVelocity = true);
    // To be called when an item has other things to show, or only another height.
    void UpdateItem(int index, ListEnd stays = ListEnd::Start);
    void MeasureItem(int index, ListEnd stays = ListEnd::Start);

    // Brings a point of the item, 0 its upper edge and 1 its lower one, so far below the upper edge of the
    // view as the list's ends allow.
    void ScrollTo(int index, float offset = 0, float pivot = 0);
    // False when a movement of this kind is already on its way. A touch ends it, and done isn't called.
    bool SmoothScrollTo(int index, float seconds, float offset = 0, float pivot = 0,
                        std::function<void()> done = {});
    void StopScrolling();
    bool IsScrolling() const { return movement.seconds > 0; }
    bool IsMoving() const override { return IsScrolling() || ScrollView::IsMoving(); }

    // None when the item isn't in view.
    RowHolder* GetHolder(int index) const;
    // In view, in their order.
    const std::vector<std::unique_ptr<RowHolder>>& GetHolders() const { return shown; }

    // How far the item's edge lies inside the view's; negative beyond it.
    float GetItemInset(int index, ListEnd end) const;
    // The same of the list's own ends.
    float GetContentInset(ListEnd end) const;
    double GetContentSize() const;
    float GetViewSize() const { return GetViewport().GetSize().y; }

    // The view has another size.
    Event<> resized;
    // SmoothScrollTo is over, however it ended.
    Event<> stopped;

    void OnCreated() override;
    void OnPotentialDrag(PointerEvent& event) override;
    void OnScroll(PointerEvent& event) override;
    void OnLateUpdate() override;
    void OnDisabled() override;

protected:
    // A row below the content.
    virtual std::unique_ptr<RowHolder> CreateViewsHolder(int index) = 0;
    // Shows the item at the holder's index.
    virtual void UpdateViewsHolder(RowHolder& holder) = 0;
    virtual bool IsRecyclable(const RowHolder& /*holder*/, int /*index*/) const { return true; }
    // How high the row is, now that it has been laid out.
    virtual float UpdateItemSizeOnTwinPass(RowHolder& holder) { return holder.GetRoot().GetSize().y; }

    // Looks the same, when the items so much further on are the same: for lists without ends.
    void ShiftRows(int count);

    float rowHeight = 100;  // the guess
    float spacing = 0;
    float paddingTop = 0, paddingBottom = 0;
    // Which end keeps its distance when the view gets another height.
    bool keepsFinish = false;
    // Where few rows lie that don't fill the view.
    bool restsAtFinish = false;

private:
    // An edge of an item that keeps its place in view while others are measured.
    struct Anchor {
        int index = -1;
        ListEnd edge = ListEnd::Start;
    };
    struct Movement {
        int index = 0;
        float seconds = 0;  // none is on its way
        float time = 0;
        float offset = 0, pivot = 0;
        std::function<void()> done;
    };

    Bounds GetBounds() const override;
    void FollowContent() override;

    // What is hidden above the view.
    double GetOffset() const { return origin + GetContent()->GetAnchoredPosition().y; }
    void SetOffset(double value) { origin += value - GetOffset(); }
    double GetHidden() const { return std::max(GetContentSize() - GetViewSize(), 0.0); }
    // Where nothing pulls it back.
    double Clamp(double offset) const {
        const double most = GetContentSize() - GetViewSize();
        return most > 0 ? std::clamp(offset, 0.0, most) : restsAtFinish ? most : 0;
    }
    bool HasNoFinish() const { return !restsAtFinish && GetHidden() == 0; }
    // From the content's start.
    double GetEdge(int index, ListEnd edge) const;
    bool IsInView(int index) const;

    struct Change {
        bool isInView;
        ListEnd still;  // the rows on this side of it keep their places
    };
    // Of a part of the content that grows, or shrinks.
    Change Judge(double from, double to, double more, ListEnd wanted) const;
    Anchor FindAnchor() const;
    // What keeps its place while new items are measured.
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
    // Rows lie around here in the content, so that their places stay small and exact.
    double origin = 0;
    glm::vec2 viewSize{0};
    Movement movement;

    ENGINE_CLASS(RecyclingList, (ScrollView),
                 (rowHeight, spacing, paddingTop, paddingBottom, keepsFinish, restsAtFinish))
};

}  // namespace engine
