/*
 * Turns pages on a timer and keeps one button for each active page. UpdateButtons() builds the
 * buttons from the active children of the scroll content, and the PageChanged event moves the mark
 * between them through MarkButton(). Enabling, touches and timed turns all go through Wait(),
 * which restarts the one timer in sequence.
 */
#include "shell/main/ButtonsSlider.h"

#include <algorithm>

#include "engine/canvas/Graphic.h"
#include "engine/layout/LayoutRebuilder.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

using ui::UIButton;

namespace shell {

ENGINE_TYPE(ButtonsSlider);

namespace {

void Mark(const UIButton& button, float scale, float alpha) {
    button.GetTransform().SetLocalScale(glm::vec3(scale));
    button.GetSceneObject().FindComponentBelow<engine::Graphic>(engine::Look::InactiveToo)->SetAlpha(alpha);
}

}  // namespace

void ButtonsSlider::OnCreated() {
    scrollRect->SizeChanged.Add<&ButtonsSlider::FitPages>(this);
    scrollRect->Touched.Add<&ButtonsSlider::Wait>(this);
    scrollRect->PageChanged.Add<&ButtonsSlider::MarkButton>(this);
}

void ButtonsSlider::OnEnabled() {
    UpdateButtons();
    scrollRect->ChangePage(0, false);
    Wait();
}

// The pending turn is killed first, otherwise each touch would leave one more timer running beside
// the new one.
void ButtonsSlider::Wait() {
    constexpr float seconds = 5;
    sequence.Kill();
    sequence = engine::CallLater(this, seconds, [this] { ChangeSlot(); });
}

// The direction is chosen after the turn, for the next one. With three pages, arriving at page 2
// switches to leftwards and arriving at page 0 switches back.
void ButtonsSlider::ChangeSlot() {
    rightDirection ? SetNextItem() : SetPreviousItem();
    const int page = scrollRect->GetActivePage();
    if (page == scrollRect->GetPagesCount() - 1)
        rightDirection = false;
    else if (page == 0)
        rightDirection = true;
    Wait();
}

void ButtonsSlider::SetNextItem() {
    if (scrollRect->GetPagesCount() != 1) SetActiveItem(scrollRect->GetActivePage() + 1);
}

// A single page counts as the last one and leaves the direction leftwards. If more pages appear
// later, the first turn is clamped from -1 to 0, and ChangeSlot() then switches to rightwards.
void ButtonsSlider::SetPreviousItem() {
    if (scrollRect->GetPagesCount() != 1) SetActiveItem(std::max(scrollRect->GetActivePage() - 1, 0));
}

void ButtonsSlider::SetActiveItem(int page) { scrollRect->ChangePage(page, true); }

std::vector<engine::RectTransform*> ButtonsSlider::GetPages() const {
    std::vector<engine::RectTransform*> pages;
    for (const auto& child : scrollRect->GetContent()->GetSceneObject().GetChildren())
        if (child->IsActive()) pages.push_back(static_cast<engine::RectTransform*>(&child->GetTransform()));
    return pages;
}

void ButtonsSlider::FitPages() {
    for (engine::RectTransform* const page : GetPages()) page->SetSizeDelta(itemSizeRect->GetSize());
    engine::RebuildLayoutNow(*scrollRect->GetContent());
}

void ButtonsSlider::UpdateButtons() {
    FitPages();
    const auto pages = GetPages();
    const bool hasButtons = pages.size() > 1;
    buttonsContainerRectTransform->GetSceneObject().SetActive(hasButtons);
    // While this list is empty, MarkButton() ignores all page numbers, so the early return below
    // leaves ActiveButton null.
    buttonsContainers.clear();
    // Unmark the active button, because it may be reused for another page.
    if (const auto last = std::exchange(ActiveButton, {})) Mark(*last, 1, 1);
    if (!hasButtons) return scrollRect->ChangePage(0, false);
    for (UIButton* const button :
         buttonsContainerRectTransform->Sync(*buttonPrototype, pages, [](UIButton&, auto) {})) {
        // The size before the insertion is the index of this button's page: 0 for the first, 1 for
        // the second.
        const int page = static_cast<int>(buttonsContainers.size());
        button->eventClick.Set(this, [this, page](UIButton&) { SetActiveItem(page); });
        buttonsContainers.emplace_back(button);
    }
    MarkButton(scrollRect->GetActivePage());
}

void ButtonsSlider::MarkButton(int page) {
    if (page < 0 || page >= static_cast<int>(buttonsContainers.size())) return;
    if (ActiveButton) Mark(*ActiveButton, 1, 1);
    ActiveButton = buttonsContainers[page];
    Mark(*ActiveButton, 2, 0.5f);
}

}  // namespace shell
