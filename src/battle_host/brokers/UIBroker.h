/*
 * Declares the battle's side of ui::IUIBroker, through which dialogs reach the main screen, the
 * shop and the chest.
 */
#pragma once

#include "ui/dialogs/IUIBroker.h"

namespace battle_host {

class UIBroker : public ui::IUIBroker {
public:
    void ShowProfileDialog(engine::Component& screen, const std::string& serverID) override;
    void ShowClanBossScreenDialog() override;
    void ReturnFromReplayToGame() override;
    void AdjustResourcePanel(engine::Camera& camera, const ui::DialogSettings& settings) override;
    void AdjustChestPanel(const ui::DialogSettings& settings) override;
    void GemDialogClickOk(battle_ui::UISurvivalResurrectDialog& dialog) override;
    void ShowResourceWindow(bool openButtonActive, bool interactable) override;
    void HideResourceWindow(bool returnLayer, engine::Event<> onComplete, bool animate) override;
    // Returns the star's flight for the caller to play. It is empty without a chest panel, and the
    // star is then already counted.
    engine::Sequence CreateStarToChest(const glm::vec2& start,
                                       battle_ui::SurvivalProgressControl& control) override;
};

}  // namespace battle_host
