#pragma once

#include "engine/scroll/ScrollView.h"
#include "meta/passes/BasePassItem.h"
#include "meta/passes/BasePassProgressBar.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITween.h"

namespace meta {

// A ladder of rewards that grows from its foot, and scrolls to the step that matters now.
class BasePassDialog : public ui::UIControl {
public:
    void ClickScrollToCurrent() { ScrollTo(bar->CurrentPosition(), true, 0); }

    void OnStart() override;
    void OnDestroyed() override;

protected:
    // How much the player has, and the steps from the lowest on.
    virtual int GetValue() const { return 0; }
    virtual void CreateItems() {}
    // None for where the player stands.
    virtual const BasePassItem* FindActualItem() const { return nullptr; }

    void Recreate();
    void UpdateItems(bool animated);
    template <class Item>
    Item& AddItem(const engine::Ref<Item>& original) {
        Item& item = engine::Instantiate(original, contentItems);
        // Each lies on top of those before it.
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
    // Lead back to where the player stands.
    engine::Ref<ui::UITween> stickTopToCurrentTween, stickBottomToCurrentTween;

    BasePassProgressBar::Steps views;
    engine::Tween scrollSequence;

    ENGINE_CLASS(BasePassDialog, (ui::UIControl),
                 (scrollRect, contentItems, bar, stickTopToCurrentTween, stickBottomToCurrentTween,
                  ClickScrollToCurrent))
};

}  // namespace meta
