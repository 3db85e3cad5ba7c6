#pragma once

#include "engine/scroll/ScrollView.h"
#include "ui/lists/ScrollDirection.h"

namespace ui {

// A row of pages, each as large as the view. Let go, it comes to rest on one of them; a short quick drag
// turns one. Page 0 is on the left or on top.
class SimpleScrollSnap : public engine::RectComponent,
                         public engine::IPointerDownHandler,
                         public engine::IPointerUpHandler,
                         public engine::IPotentialDragHandler,
                         public engine::IBeginDragHandler,
                         public engine::IDragHandler,
                         public engine::IEndDragHandler {
public:
    engine::Event<int> PageChanged;
    // Also whether it was animated; not told while the content comes to rest.
    engine::Event<int, bool> PageChangedFix;
    engine::Event<> SizeChanged;
    // The content's new place.
    engine::Event<float> PositionChanged;
    // Let go without a drag.
    engine::Event<engine::PointerEvent&> Clicked;
    // A touch has begun, or ended without a drag.
    engine::Event<> Touched;

    void ChangePage(int page, bool animated);
    int GetVisiblePage() const;
    int GetPagesCount() const;
    int GetActivePage() const { return activePage; }
    // Without a movement or an event.
    void SetActivePage(int value) { activePage = value; }
    // Only these pages can be reached.
    void SetLimitPage(bool useLimit, int left, int right);

    // For lists that go round, whose first and last pages are copies of the last and first ones: from a copy
    // to its original, at once and unseen.
    void RewindToFirstNonPhantomElement();
    void RewindToLastNonPhantomElement();

    // Whether it can be dragged.
    void SetActiveSwipe(bool value) { isActiveSwipe = value; }
    bool IsNoDrag() const { return isNoDrag; }
    // False, too, while it comes to rest with falling positions.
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
    // A rectangle along the axis, in the view's space.
    struct Span {
        float low;
        float high;
    };

    int GetAxis() const { return static_cast<int>(direction); }
    float GetItemSize() const { return GetViewRect().GetSize()[GetAxis()]; }
    float GetPosition() const { return content->GetAnchoredPosition()[GetAxis()]; }
    float GetPagePosition(int page) const;
    Span GetViewSpan() const;
    // At least as large as the view.
    Span GetContentSpan() const;
    int ClampPage(int page) const;

    void SetContentAnchoredPosition(float position);
    // How far the content, moved by so much, would have to go back to cover the view.
    float CalculateOffset(float delta) const;
    int FindPageAfterDrag() const;
    void ComeToRest();
    void FollowVisiblePage(bool isDrag);
    void Rewind(int page, int from);

    ScrollDirection direction = ScrollDirection::Horizontal;
    engine::Ref<engine::RectTransform> content, viewport;
    float elasticity = 0.1f;  // seconds in which it comes to rest
    // Gets the drags that are rather upright than level.
    engine::Ref<engine::ScrollView> parentScrollRect;

    bool useLimitPages = false;
    int leftLimit = 0, rightLimit = 0;
    bool isActiveSwipe = true;

    int activePage = 0;
    int fixPage = 0;  // of the last PageChangedFix
    float targetPosition = 0;
    float velocity = 0;
    std::optional<engine::Rect> seenView;

    bool isDragging = false;
    int finger = 0;  // that drags it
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
