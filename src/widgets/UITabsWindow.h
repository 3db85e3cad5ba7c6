#pragma once

#include <string>
#include <vector>

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/scene/UiEvent.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UIControl.h"

namespace widgets {

// A tab with its button and its page.
class UITab : public ui::UIControl {
public:
    virtual void Select(bool animate);
    virtual void Deselect(bool animated);
    // Called by the tab's button.
    void Click();

    bool IsSelected() const { return isSelected; }
    // The localization term for the caption of UITabsWindow. If empty, the caption stays as it is.
    const std::string& GetCaptionTerm() const { return captionTerm; }
    void ShowWindow(bool isShown);

    engine::Event<UITab&> ClickEvent;

    void OnCreated() override { selectedBackCanvasGroup->SetAlpha(0); }
    void OnDisabled() override { tweener.Kill(true); }

protected:
    engine::Ref<engine::SceneObject> backImage;  // shown while the tab isn't selected

private:
    void Change(bool toSelected, bool animated);

    engine::Ref<ui::UIButton> button;
    std::string captionTerm;
    engine::Ref<engine::Image> iconImage;
    engine::Ref<engine::CanvasGroup> selectedBackCanvasGroup;
    engine::UiEvent secondTouchEvent;
    engine::Ref<engine::SceneObject> window;
    engine::Tween tweener;
    bool isSelected = false;

    ENGINE_CLASS(UITab, (ui::UIControl),
                 (button, captionTerm, iconImage, backImage, selectedBackCanvasGroup, secondTouchEvent,
                  window, Click))
};

// A tab with a special effect while it isn't selected.
class UISpecialGameTab : public UITab {
public:
    void Select(bool animate) override;
    void Deselect(bool animated) override;

private:
    engine::Ref<engine::Material> fxMaterial;

    ENGINE_CLASS(UISpecialGameTab, (UITab), (fxMaterial))
};

// A row of tabs, of which one is selected.
class UITabsWindow : public ui::UIControl {
public:
    void SelectTab(int index, bool animate);
    // Like SelectTab(), but ignores an invalid index.
    virtual void SetActiveTab(int index, bool animate);
    // Returns the index of the selected tab, or 0 if there is none.
    int GetActiveTab() const;
    virtual void OnTabClick(UITab& tab);
    void SetText();

    int GetSelectedIndex() const { return selectedIndex; }
    // Null until a tab is selected.
    UITab* GetSelectedTab() const { return selectedTab.Get(); }
    const std::vector<engine::Ref<UITab>>& GetTabs() const { return tabs; }

    engine::Event<int> eventTabSelected;

    void OnStart() override;

private:
    engine::Ref<engine::Text> caption;
    int selectedIndex = 0;
    engine::Ref<UITab> selectedTab;
    std::vector<engine::Ref<UITab>> tabs;

    ENGINE_CLASS(UITabsWindow, (ui::UIControl), (caption, tabs))
};

}  // namespace widgets
