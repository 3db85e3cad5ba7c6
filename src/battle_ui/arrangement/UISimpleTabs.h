/*
 * Declares a group of tabs and the single tab, which refer to each other. The group owns the
 * selected index and passes itself to every tab in Init(); a tab only reports its tap and moves
 * when told to. Init() has to run before a tab can be tapped, since the click handler is added
 * there.
 */
#pragma once

#include <vector>

#include "battle/stepping/QuestGame.h"
#include "battle_ui/arrangement/PositionController.h"
#include "engine/tweens/Tween.h"
#include "foundation/battle/IGamePlayer.h"
#include "ui/controls/UIButton.h"

namespace battle_ui {

class UISimpleTabs;

// A tab at the right edge of the screen. The selected one stands out to the left.
class UISimpleTab : public engine::RectComponent {
public:
    void Init(UISimpleTabs& owner, int32_t ownIndex, bool isSelected);
    void Select() { Change(true); }
    void Deselect() { Change(false); }

    void OnDestroyed() override { slide.Kill(); }

private:
    void OnClick(ui::UIButton&);
    void Change(bool isSelected);
    void ShowBackground(bool isSelected);

    engine::Ref<UISimpleTabs> tabs;
    int32_t index = 0;
    // The anchored x of the selected state, read from the layout in Init(). The deselected place
    // is computed from it.
    float selectedX = 0;
    engine::Tween slide;
    engine::Ref<ui::UIButton> button;
    engine::Ref<engine::SceneObject> selectedBackground, deselectedBackground;

    ENGINE_CLASS(UISimpleTab, (engine::RectComponent), (button, selectedBackground, deselectedBackground))
};

// The tabs of the slots in which positions are saved. A tap on one also calls PositionController::SaveLoad().
class UISimpleTabs : public engine::RectComponent {
public:
    void SelectTab(int32_t index);

    void OnCreated() override;
    // Added on enabling and removed on disabling, so a group that has hidden itself no longer
    // listens to PlayClick.
    void OnEnabled() override { alignmentManager->PlayClick.Add<&UISimpleTabs::PlayClick>(this); }
    void OnDisabled() override;

private:
    void PlayClick() { GetSceneObject().SetActive(false); }

    std::vector<engine::Ref<UISimpleTab>> tabs;
    // Comes from LoadSavedSlot() at first and may then lie outside "tabs". After a change in
    // SelectTab() it is a valid index.
    int32_t selected = 0;
    engine::Ref<CharacterAlignmentManager> alignmentManager;
    engine::Ref<PositionController> positionController;

    std::shared_ptr<battle::QuestGame> game;
    std::shared_ptr<INetworkBroker> networkBroker;
    std::shared_ptr<foundation::ISettingsBroker> settingsBroker;
    std::shared_ptr<foundation::IGamePlayer> gamePlayer;
    INJECTED(game, networkBroker, settingsBroker, gamePlayer)

    ENGINE_CLASS(UISimpleTabs, (engine::RectComponent), (tabs, alignmentManager, positionController))
};

}  // namespace battle_ui
