#pragma once

#include "engine/scroll/ScrollView.h"
#include "meta/passes/BasePassItem.h"
#include "meta/passes/BasePassProgressBar.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITween.h"

namespace meta {

// The dialog of a pass: a list of steps with rewards, the lowest at the bottom. Scrolls to the current step.
class BasePassDialog : public ui::UIControl {
public:
    void ClickScrollToCurrent() { ScrollTo(bar->CurrentPosition(), true, 0); }

    void OnStart() override;
    void OnDestroyed() override;

protected:
    // GetValue() returns the player's rating or distance. CreateItems() creates the steps, the lowest first.
    virtual int GetValue() const { return 0; }
    virtual void CreateItems() {}
    // Returns the step to scroll to, or null to scroll to the player's current value.
    virtual const BasePassItem* FindActualItem() const { return nullptr; }

    void Recreate();
    void UpdateItems(bool animated);
    template <class Item>
    Item& AddItem(const engine::Ref<Item>& original) {
        Item& item = engine::Instantiate(original, contentItems);
        // Steps are created from the lowest to the highest, so place each new one above the others.
        item.GetSceneObject().SetSiblingIndex(0);
        item.GetSceneObject().SetActive(true);
        item.InitData(static_cast<int>(views.size()));
        views.emplace_back(&item);
        return item;
    }
    const BasePassProgressBar::Steps& Views() const { return views; }
    bool IsScrolling() const { return scrollSequence.IsActive(); }
    void ScrollToActualyItem(bool animated);
    void KillScroll();

private:
    void ScrollTo(float height, bool animated, float delay);
    void SetScroll(float position);
    void ShowWayBack();

    engine::Ref<engine::ScrollView> scrollRect;
    engine::Ref<engine::RectTransform> contentItems;
    engine::Ref<BasePassProgressBar> bar;
    // These two show the buttons that scroll back to the player's current value.
    engine::Ref<ui::UITween> stickTopToCurrentTween, stickBottomToCurrentTween;

    BasePassProgressBar::Steps views;
    engine::Tween scrollSequence;

    ENGINE_CLASS(BasePassDialog, (ui::UIControl),
                 (scrollRect, contentItems, bar, stickTopToCurrentTween, stickBottomToCurrentTween,
                  ClickScrollToCurrent))
};

}  // namespace meta
