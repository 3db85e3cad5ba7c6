/*
 * Switches between pages with a row of tabs. A tap on an unselected tab goes through its
 * ClickEvent to OnTabClick(), SetActiveTab() and SelectTab(), which hides the old page and then
 * shows the new one. Each tab animates its own background and icon, and UISpecialGameTab swaps a
 * material as well.
 */
#include "widgets/UITabsWindow.h"

#include <algorithm>

#include "engine/text/Localization.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "foundation/formatting/Terms.h"

namespace widgets {

ENGINE_TYPE(UITab);
ENGINE_TYPE(UISpecialGameTab);
ENGINE_TYPE(UITabsWindow);

void UITab::Select(bool animate) {
    isSelected = true;
    Change(true, animate);
}

void UITab::Deselect(bool animated) {
    isSelected = false;
    // Shown before the animation starts, so that the plain background is there while the selected
    // one fades out.
    backImage->SetActive(true);
    Change(false, animated);
}

void UITab::Change(bool toSelected, bool animated) {
    constexpr float kScaleModificator = 0.05f;
    const float alpha = toSelected ? 1 : 0;
    const float scale = toSelected ? 1 + kScaleModificator : 1;
    // An animation that is still running would work against the new target values.
    tweener.Kill();
    if (!animated || !IsActive()) {
        selectedBackCanvasGroup->SetAlpha(alpha);
        if (iconImage) iconImage->GetRect().SetLocalScale(glm::vec3(scale));
        backImage->SetActive(!toSelected);
        return;
    }
    const float seconds = toSelected ? 0.2f : 0.35f;
    const auto change =
        engine::MakeSequence().Append(engine::TweenAlpha(selectedBackCanvasGroup, alpha, seconds));
    if (iconImage)
        change.Join(
            engine::TweenScale(&iconImage->GetRect(), scale, seconds).SetEase(engine::Ease::OutCubic));
    // When selecting, the plain background goes only after the selected one has faded in fully, so
    // the tab is never without one.
    tweener = change.OnComplete(this, [this, toSelected] { backImage->SetActive(!toSelected); });
}

// A tap on the selected tab fires its own event and doesn't select the tab again.
void UITab::Click() { isSelected ? secondTouchEvent() : ClickEvent(*this); }

void UITab::ShowWindow(bool isShown) {
    if (window) window->SetActive(isShown);
}

void UISpecialGameTab::Select(bool animate) {
    UITab::Select(animate);
    backImage->FindComponent<engine::Image>()->SetMaterial(nullptr);
}

void UISpecialGameTab::Deselect(bool animated) {
    UITab::Deselect(animated);
    backImage->FindComponent<engine::Image>()->SetMaterial(fxMaterial.Get());
}

void UITabsWindow::OnStart() {
    for (const auto& tab : tabs) {
        tab->ClickEvent.Add<&UITabsWindow::OnTabClick>(this);
        // A tab selected before OnStart() keeps its page. The others start deselected, without
        // animation.
        if (tab == selectedTab) continue;
        tab->ShowWindow(false);
        tab->Deselect(false);
    }
    engine::Engine::Get().localization.languageChanged.Add<&UITabsWindow::SetText>(this);
}

void UITabsWindow::SelectTab(int index, bool animate) {
    if (selectedTab) {
        selectedTab->ShowWindow(false);
        selectedTab->Deselect(animate);
    }
    selectedTab = tabs[index];
    selectedTab->ShowWindow(true);
    selectedIndex = index;
    SetText();
    selectedTab->Select(animate);
    // Listeners run last, when the page, the index and the caption already belong to the new tab.
    eventTabSelected(index);
}

void UITabsWindow::SetActiveTab(int index, bool animate) {
    // SelectTab() doesn't check its index. With three tabs, 0 to 2 pass, while -1 and 3 are
    // ignored.
    if (index >= 0 && index < static_cast<int>(tabs.size())) SelectTab(index, animate);
}

int UITabsWindow::GetActiveTab() const {
    // Goes by the flag of each tab, not by selectedIndex.
    const auto selected = std::ranges::find_if(tabs, [](const auto& tab) { return tab->IsSelected(); });
    return selected == tabs.end() ? 0 : static_cast<int>(selected - tabs.begin());
}

void UITabsWindow::OnTabClick(UITab& tab) {
    const auto clicked = std::ranges::find(tabs, engine::Ref(&tab));
    // For a tab outside the row, the index equals the size of the row, which SetActiveTab()
    // ignores.
    SetActiveTab(static_cast<int>(clicked - tabs.begin()), true);
}

void UITabsWindow::SetText() {
    // A change of language can come before any tab is selected.
    if (!caption || !selectedTab || selectedTab->GetCaptionTerm().empty()) return;
    caption->SetText(foundation::Terms::Say(selectedTab->GetCaptionTerm()));
}

}  // namespace widgets
