#pragma once

#include <map>

#include "meta/barrack/InventoryCupLayout.h"
#include "meta/barrack/UICellItem.h"
#include "meta/barrack/UIInventoryItem.h"
#include "meta/barrack/UIInventoryLayout.h"
#include "meta/heroes/UIShowRoom.h"
#include "ui/controls/UIControl.h"

namespace meta {

// The barrack: a card for each kind of hero, and below them the campaign's cups.
class UIInventoryWindow : public ui::UIControl {
public:
    // The window on the main screen, or null.
    static inline engine::Ref<UIInventoryWindow> Instance;

    // Null if the hero has no card.
    UIInventoryItem* GetItem(const battle::Hero& hero) const;
    // Scrolls to the hero's card and returns it, or null if there is none.
    UIInventoryItem* ShowItem(const battle::Hero& hero) const;
    // Whether the player can upgrade any hero now.
    bool IsAvailableUpgrade() const;

    // These two present a new cup: the first scrolls to its place, the second plays the animation.
    void PrepareShowNewCup(net::CupNameEnum name);
    void ShowNewCup(net::CupNameEnum name) { cupContainer->ShowNewCup(name); }
    void SetCups() { cupContainer->UpdateData(); }
    void ShowCapWindow();
    void ShowTalents();
    void HideTalents();

    void OnCreated() override { Instance = this; }
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void UpdateHeroes();
    void UpdateHero(battle::Hero& hero);
    void UpdateAccount();
    void UpdateUnlockLabel();
    UIInventoryItem* FindOrMakeItem(battle::HeroEnum kind);

    engine::Ref<CupContainer> cupContainer;
    engine::Ref<InventoryCupLayout> cupLayout;
    engine::Ref<UICellItem> cellItemTemplate;
    engine::Ref<UIInventoryItem> itemTemplate;
    engine::Ref<UIInventoryLayout> layout;
    engine::Ref<engine::RectTransform> contentRect;
    engine::Ref<ui::UIControl> unlockHeroesLabel;
    // The two variants of the barrack, of which one is active.
    engine::Ref<UIShowRoom> showRoom;
    engine::Ref<engine::SceneObject> oldWindow;

    bool isFollowing = false;
    std::map<battle::HeroEnum, engine::Ref<UICellItem>> entityCellItems;

    ENGINE_CLASS(UIInventoryWindow, (ui::UIControl),
                 (cupContainer, cupLayout, cellItemTemplate, itemTemplate, layout, contentRect,
                  unlockHeroesLabel, showRoom, oldWindow, ShowCapWindow, ShowTalents, HideTalents))
};

}  // namespace meta
