/*
 * Lets the player pick a clan emblem, either from a single grid or from three pages of grids. Both
 * dialogs create their cells from the same item type and hand each one a callback. A clicked item
 * passes its emblem to that callback, and the dialog hands it on through eventSucces.
 */
#pragma once

#include "meta/clans/ClanEmblemControl.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UIToggleSlider.h"

namespace meta {

// An emblem to choose.
class SelectClanEmblemItem : public engine::RectComponent {
public:
    void Init(foundation::ClanEmblemEnum emblem, engine::Event<foundation::ClanEmblemEnum> chosen);
    // Reads the emblem back from the control, so the item needs no second copy that could differ.
    void OnClick() { clicked(emblemControl->GetEmblem()); }

private:
    engine::Ref<ClanEmblemControl> emblemControl;
    // Set by Init(); leads back to the dialog that created the item.
    engine::Event<foundation::ClanEmblemEnum> clicked;

    ENGINE_CLASS(SelectClanEmblemItem, (engine::RectComponent), (emblemControl, OnClick))
};

// A dialog with all emblems that a clan can have.
class SelectClanEmblemDialog : public ui::UIControl {
public:
    // Raised with the chosen emblem.
    engine::Event<foundation::ClanEmblemEnum> eventSucces;

    void OnStart() override;

private:
    void Choose(foundation::ClanEmblemEnum emblem);

    // FillEmblems() activates each copy, so the template itself may be inactive.
    engine::Ref<SelectClanEmblemItem> itemTemplate;
    engine::Ref<engine::RectTransform> container;
    engine::Ref<foundation::ClanEmblemSprites> sprites;

    ENGINE_CLASS(SelectClanEmblemDialog, (ui::UIControl), (itemTemplate, container, sprites))
};

// Like SelectClanEmblemDialog, but with three pages: basic emblems, countries and premium emblems.
class SelectClanEmblemPremiumDialog : public ui::UIControl {
public:
    // Raised with the chosen emblem, after the call that hides the dialog.
    engine::Event<foundation::ClanEmblemEnum> eventSucces;

    void OnStart() override;

private:
    // Refers to the dialog's own fields without copying them, so a Page mustn't outlive the
    // dialog.
    struct Page {
        const engine::Ref<engine::SceneObject>& view;
        const engine::Ref<engine::RectTransform>& container;
        const engine::Ref<foundation::ClanEmblemSprites>& sprites;
    };
    // The position in the array is the mode for ShowPage(): 0 for basic emblems, 1 for countries,
    // 2 for premium emblems.
    std::array<Page, 3> GetPages() const;
    void ShowPage(int mode);
    void Choose(foundation::ClanEmblemEnum emblem);

    engine::Ref<ui::UIToggleSlider> toggleSlider;
    // The page on which the dialog opens, later the one last selected.
    int currentMode = 0;
    engine::Ref<SelectClanEmblemItem> itemTemplate;
    engine::Ref<engine::SceneObject> baseScrollRect, countryScrollRect, premiumScrollRect;
    engine::Ref<engine::RectTransform> baseContainer, countryContainer, premiumContainer;
    engine::Ref<foundation::ClanEmblemSprites> baseSprites, countrySprites, premiumSprites;

    ENGINE_CLASS(SelectClanEmblemPremiumDialog, (ui::UIControl),
                 (toggleSlider, currentMode, itemTemplate, baseScrollRect, countryScrollRect,
                  premiumScrollRect, baseContainer, countryContainer, premiumContainer, baseSprites,
                  countrySprites, premiumSprites))
};

}  // namespace meta
