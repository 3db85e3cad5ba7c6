#pragma once

#include "engine/scroll/ScrollView.h"
#include "ui/lists/ScrollDirection.h"

namespace ui {

// A scroll view with pages of its own size. After a drag it comes to rest on one of them, and a short, quick
// drag turns one page. Page 0 is on the left or at the top.
class SimpleScrollSnap : public engine::RectComponent,
                         public engine::IPointerDownHandler,
                         public engine::IPointerUpHandler,
                         public engine::IPotentialDragHandler,
                         public engine::IBeginDragHandler,
                         public engine::IDragHandler,
                         public engine::IEndDragHandler {
public:
    engine::Event<int> PageChanged;
    // Like PageChanged, but not raised while the content settles. The flag is true for an animated change.
    engine::Event<int, bool> PageChangedFix;
    engine::Event<> SizeChanged;
    // Raised with the new position of the content.
    engine::Event<float> PositionChanged;
    // Raised when a touch ends without a drag.
    engine::Event<engine::PointerEvent&> Clicked;
    // Raised when a touch begins, and when it ends without a drag.
    engine::Event<> Touched;

    void ChangePage(int page, bool animated);
    int GetVisiblePage() const;
    int GetPagesCount() const;
    int GetActivePage() const { return activePage; }
    // Neither moves the content nor raises an event.
    void SetActivePage(int value) { activePage = value; }
    // With useLimit, only the pages from "left" to "right" can be reached.
    void SetLimitPage(bool useLimit, int left, int right);

    // Lists that wrap around begin with a copy of the last page, and end with a copy of the first one. These
    // two jump from a copy to its original, without a visible change.
    void RewindToFirstNonPhantomElement();
    void RewindToLastNonPhantomElement();

    // Whether the pages can be dragged.
    void SetActiveSwipe(bool value) { isActiveSwipe = value; }
    bool IsNoDrag() const { return isNoDrag; }
    // True during a drag, and while the pages settle to the right or upwards, but not in the other direction.
    bool IsMoves() const { return velocity > 0 || isDragging; }

    void SetContent(engine::RectTransform* value) { content = value; }
    engine::RectTransform* GetContent() const { return content.Get(); }
    engine::RectTransform& GetViewRect() const { return viewport ? *viewport : GetRect(); }

    void OnPointerDown(engine::PointerEvent&) override { isNoDrag = true; }
    void OnPointerUp(engine::PointerEvent& event) override;
    void OnPotentialDrag(engine::PointerEvent& event) override;
    void OnBeginDrag(engine::PointerEvent& event) override;
    void OnDrag(engine::PointerEvent& event) override;
    void OnEndDrag(engine::PointerEvent& event) override;

    void OnLateUpdate() override;
    void OnDisabled() override;

private:
    // The extent of a rectangle along the scroll axis, in the space of the view.
    struct Span {
        float low;
        float high;
    };

    int GetAxis() const { return static_cast<int>(direction); }
    float GetItemSize() const { return GetViewRect().GetSize()[GetAxis()]; }
    float GetPosition() const { return content->GetAnchoredPosition()[GetAxis()]; }
    float GetPagePosition(int page) const;
    Span GetViewSpan() const;
    // Returns the extent of the content, or that of the view if the content is smaller.
    Span GetContentSpan() const;
    int ClampPage(int page) const;

    void SetContentAnchoredPosition(float position);
    // Returns how far the content, moved by delta, would have to go back to cover the view.
    float CalculateOffset(float delta) const;
    int FindPageAfterDrag() const;
    void ComeToRest();
    void FollowVisiblePage(bool isDrag);
    void Rewind(int page, int from);

    ScrollDirection direction = ScrollDirection::Horizontal;
    engine::Ref<engine::RectTransform> content, viewport;
    float elasticity = 0.1f;  // seconds in which the content comes to rest
    // Receives drags that are more vertical than horizontal.
    engine::Ref<engine::ScrollView> parentScrollRect;

    bool useLimitPages = false;
    int leftLimit = 0, rightLimit = 0;
    bool isActiveSwipe = true;

    int activePage = 0;
    int fixPage = 0;  // the page of the last PageChangedFix
    float targetPosition = 0;
    float velocity = 0;
    std::optional<engine::Rect> seenView;

    bool isDragging = false;
    int finger = 0;  // the one that drags the pages
    bool isItParentDrag = false;
    bool isNoDrag = true;
    float pointerStart = 0, contentStart = 0;
    double startDragTime = 0;
    int startDragPage = 0;
    int64_t rewindFrame = -1;

    ENGINE_CLASS(SimpleScrollSnap,
                 (engine::RectComponent, engine::IPointerDownHandler, engine::IPointerUpHandler,
                  engine::IPotentialDragHandler, engine::IBeginDragHandler, engine::IDragHandler,
                  engine::IEndDragHandler),
                 (direction, content, viewport, elasticity, parentScrollRect, isActiveSwipe))
};

}  // namespace ui
