/*
 * Declares the carousel and its items: the list decides the state of an item, and the item turns
 * it into a lock, an effect or neither.
 */
#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "widgets/lists/SwipeListControl.h"

namespace meta {

// A cup of the campaign in the carousel.
class UICupSwipeListControlItem : public widgets::SwipeListControlItem {
public:
    // Close shows the lock, Current shows the effect, and Open shows neither.
    enum class SwipeListItemState { Current, Open, Close };

    SwipeListItemState State{};
    void UpdateData(SwipeListItemState state, int index);

private:
    engine::Ref<engine::SceneObject> lockObject;
    engine::Ref<engine::RectTransform> cupNode;
    engine::Ref<engine::CanvasGroup> effectCanvasGroup;
    // Empty until the first UpdateData, which uses that to make the model just once.
    engine::Ref<engine::SceneObject> cupInstance;

    ENGINE_CLASS(UICupSwipeListControlItem, (widgets::SwipeListControlItem),
                 (lockObject, cupNode, effectCanvasGroup))
};

// The campaign's cups, up to the one that is being played for.
class UICupSwipeListControl : public widgets::SwipeListControl {
public:
    int CurrentIndex = 0, CursorIndex = 0;

protected:
    void SetParameters() override;
    void UpdateItemSwapeList(widgets::SwipeListControlItem& item, int index) override;
    void ScrollToDefault(bool animated) override { ChangePage(CursorIndex, animated); }
    // Goes to the page that is active already, so CursorIndex has no say here, unlike in
    // ScrollToDefault.
    void ScrollToCursor(bool animated) override { ChangePage(GetActivePage(), animated); }

private:
    ENGINE_CLASS(UICupSwipeListControl, (widgets::SwipeListControl))
};

}  // namespace meta
