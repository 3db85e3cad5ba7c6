/*
 * Runs a column of tabs of which one is drawn as selected and moved to the left. UISimpleTabs
 * hands each tab its index, a tap comes back through SelectTab(), and that deselects the old tab
 * before it selects the new one. Once set up, the whole group may switch itself off, for example
 * while a game is being played.
 */
#include "battle_ui/arrangement/UISimpleTabs.h"

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(UISimpleTab);
ENGINE_TYPE(UISimpleTabs);

namespace {

constexpr float tabSeconds = 0.35f;
constexpr float slideWidth = 35;

}  // namespace

void UISimpleTab::Init(UISimpleTabs& owner, int32_t ownIndex, bool isSelected) {
    tabs = &owner;
    index = ownIndex;
    button->eventClick.Add<&UISimpleTab::OnClick>(this);
    const glm::vec2 place = GetRect().GetAnchoredPosition();
    selectedX = place.x;
    // The layout places tabs as if selected, so the others start 35 to the right: a tab at x = -10
    // goes to 25 without a tween.
    if (!isSelected) GetRect().SetAnchoredPosition({place.x + slideWidth, place.y});
    ShowBackground(isSelected);
}

void UISimpleTab::OnClick(ui::UIButton&) { tabs->SelectTab(index); }

void UISimpleTab::ShowBackground(bool isSelected) {
    selectedBackground->SetActive(isSelected);
    deselectedBackground->SetActive(!isSelected);
}

void UISimpleTab::Change(bool isSelected) {
    ShowBackground(isSelected);
    slide.Kill();
    // Both targets derive from the stored selectedX, so an interrupted slide can't make the tab
    // drift.
    const float x = isSelected ? selectedX : selectedX + slideWidth;
    slide = engine::TweenAnchoredPosition(&GetRect(), 0, x, tabSeconds).SetEase(engine::Ease::OutCubic);
}

void UISimpleTabs::OnCreated() {
    foundation::ObjectExtensions::Inject(*this);
    selected = positionController->LoadSavedSlot();
    for (int32_t i = 0; i < static_cast<int32_t>(tabs.size()); i++)
        tabs[static_cast<size_t>(i)]->Init(*this, i, i == selected);
    const bool hasNoSlots = networkBroker->IsActiveSavedTeamPositions() && !settingsBroker->IsDebugActive();
    if (hasNoSlots || game->GamePlaying || gamePlayer->GetShouldStartAutomatically())
        GetSceneObject().SetActive(false);
}

void UISimpleTabs::OnDisabled() {
    if (alignmentManager) alignmentManager->PlayClick.Remove<&UISimpleTabs::PlayClick>(this);
}

void UISimpleTabs::SelectTab(int32_t index) {
    // The lookup comes first because at() throws for an index without a tab, before any state
    // changes.
    UISimpleTab& tab = *tabs.at(static_cast<size_t>(index));
    if (index == selected) return;
    // At first "selected" is a stored slot, for which there may be no tab.
    if (selected >= 0 && selected < static_cast<int32_t>(tabs.size()))
        tabs[static_cast<size_t>(selected)]->Deselect();
    selected = index;
    tab.Select();
}

}  // namespace battle_ui
