#pragma once

#include "engine/routines/Routine.h"
#include "meta/duels/DuelItemsListController.h"
#include "ui/controls/FirstGlance.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITimer.h"

namespace meta {

// The list of opponents. New ones come when the timer ends or, for a price that falls with time, immediately.
class DuelsEnemiesDialog : public ui::UIControl {
public:
    void UpdateData();
    void ResetDuels();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void UpdatePrice();
    // Turns grayMaterialImages grey while new opponents are requested.
    void WaitMode(bool wait);

    engine::Ref<DuelItemsListController> duelItemsListController;
    engine::Ref<widgets::LeagueControl> leagueControl;
    engine::Ref<ui::UITimer> timer;
    engine::Ref<engine::Text> priceText;
    engine::Ref<engine::SceneObject> pauseElement;
    engine::Ref<engine::Material> grayMaterial;
    std::vector<engine::Ref<engine::Image>> grayMaterialImages;
    // The button is green if every remaining fight requires an advertisement, otherwise blue.
    engine::Ref<engine::SceneObject> blueButtonBack, greenButtonBack;
    engine::Ref<ui::FirstGlance> resetGlance;
    bool wasResetting = false;

    ENGINE_CLASS(DuelsEnemiesDialog, (ui::UIControl),
                 (duelItemsListController, leagueControl, timer, priceText, pauseElement, grayMaterial,
                  grayMaterialImages, blueButtonBack, greenButtonBack, resetGlance, ResetDuels))
};

}  // namespace meta
