#pragma once

#include "engine/routines/Routine.h"
#include "meta/duels/DuelItemsListController.h"
#include "ui/controls/FirstGlance.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITimer.h"

namespace meta {

// Whom the player can fight, and when others come: at once for a price that falls until then.
class DuelsEnemiesDialog : public ui::UIControl {
public:
    void UpdateData();
    void ResetDuels();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void UpdatePrice();
    // What turns grey while new ones are on their way.
    void WaitMode(bool wait);

    engine::Ref<DuelItemsListController> duelItemsListController;
    engine::Ref<widgets::LeagueControl> leagueControl;
    engine::Ref<ui::UITimer> timer;
    engine::Ref<engine::Text> priceText;
    engine::Ref<engine::SceneObject> pauseElement;
    engine::Ref<engine::Material> grayMaterial;
    std::vector<engine::Ref<engine::Image>> grayMaterialImages;
    // Green once nobody is left who can be fought without an advertisement.
    engine::Ref<engine::SceneObject> blueButtonBack, greenButtonBack;
    engine::Ref<ui::FirstGlance> resetGlance;
    bool wasResetting = false;

    ENGINE_CLASS(DuelsEnemiesDialog, (ui::UIControl),
                 (duelItemsListController, leagueControl, timer, priceText, pauseElement, grayMaterial,
                  grayMaterialImages, blueButtonBack, greenButtonBack, resetGlance, ResetDuels))
};

}  // namespace meta
