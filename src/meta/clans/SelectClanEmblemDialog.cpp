/*
 * Builds grids of clan emblems and reports the player's choice. On start, both dialogs turn their
 * sprite tables into emblem lists and copy the template once for each emblem, giving every copy a
 * callback to Choose(). A click runs through that callback, which hides the dialog and then raises
 * eventSucces. The premium dialog fills three pages this way and switches between them with a
 * slider.
 */
#include "meta/clans/SelectClanEmblemDialog.h"

#include <algorithm>

#include "engine/types/DefineType.h"

using foundation::ClanEmblemEnum;

namespace meta {

ENGINE_TYPE(SelectClanEmblemItem);
ENGINE_TYPE(SelectClanEmblemDialog);
ENGINE_TYPE(SelectClanEmblemPremiumDialog);

namespace {

// The base emblem comes first, whatever its position in the table.
std::vector<ClanEmblemEnum> ListEmblems(const foundation::ClanEmblemSprites& sprites, bool hasBase) {
    std::vector<ClanEmblemEnum> emblems;
    if (hasBase) emblems.push_back(ClanEmblemEnum::Base);
    // Skips the base emblem even if hasBase is false, so in the premium dialog only the first page
    // offers it.
    for (const auto& entry : sprites.GetAll())
        if (entry.emblem != ClanEmblemEnum::Base) emblems.push_back(entry.emblem);
    return emblems;
}

// Arranges the emblems in rows that fill the width of the container.
void FillEmblems(const SelectClanEmblemItem& original, engine::RectTransform& container,
                 const std::vector<ClanEmblemEnum>& emblems, const engine::Event<ClanEmblemEnum>& chosen) {
    const glm::vec2 size = original.GetRect().GetSize();
    // At least 1, because the code below divides by it. A width of 500 with items 120 wide gives 4
    // columns.
    const int columns = std::max(static_cast<int>(container.GetSize().x / size.x), 1);
    int count = 0;
    for (const ClanEmblemEnum emblem : emblems) {
        auto& item = engine::Instantiate(&original, &container);
        item.GetSceneObject().SetActive(true);
        // Rows grow downwards, hence the minus. With 4 columns, item 5 goes to column 1 of row 1.
        item.GetRect().SetAnchoredPosition(size * glm::vec2(count % columns, -(count / columns)));
        item.Init(emblem, chosen);
        count++;
    }
    // Rounds the rows up: 9 emblems in 4 columns need (9 + 3) / 4 = 3 rows, and no emblems give
    // height 0.
    container.SetSize(1, size.y * static_cast<float>((count + columns - 1) / columns));
}

}  // namespace

void SelectClanEmblemItem::Init(ClanEmblemEnum emblem, engine::Event<ClanEmblemEnum> chosen) {
    emblemControl->SetEmblem(emblem);
    clicked = std::move(chosen);
}

void SelectClanEmblemDialog::OnStart() {
    FillEmblems(*itemTemplate, *container, ListEmblems(*sprites, true),
                {this, [this](ClanEmblemEnum emblem) { Choose(emblem); }});
}

void SelectClanEmblemDialog::Choose(ClanEmblemEnum emblem) {
    Hide();
    eventSucces(emblem);
}

std::array<SelectClanEmblemPremiumDialog::Page, 3> SelectClanEmblemPremiumDialog::GetPages() const {
    return {{{baseScrollRect, baseContainer, baseSprites},
             {countryScrollRect, countryContainer, countrySprites},
             {premiumScrollRect, premiumContainer, premiumSprites}}};
}

void SelectClanEmblemPremiumDialog::OnStart() {
    bool isFirst = true;
    for (const Page& page : GetPages()) {
        FillEmblems(*itemTemplate, *page.container, ListEmblems(*page.sprites, isFirst),
                    {this, [this](ClanEmblemEnum emblem) { Choose(emblem); }});
        isFirst = false;
    }
    toggleSlider->OnValueChanged.Add<&SelectClanEmblemPremiumDialog::ShowPage>(this);
    toggleSlider->SetSlider(currentMode, false, false);
    // Called directly, so the opening page doesn't depend on the slider raising its event.
    ShowPage(currentMode);
}

void SelectClanEmblemPremiumDialog::ShowPage(int mode) {
    currentMode = mode;
    const auto pages = GetPages();
    // The mode is an index into GetPages(), so the slider must use the same order.
    for (size_t i = 0; i < pages.size(); i++) pages[i].view->SetActive(static_cast<int>(i) == mode);
}

void SelectClanEmblemPremiumDialog::Choose(ClanEmblemEnum emblem) {
    Hide();
    eventSucces(emblem);
}

}  // namespace meta
