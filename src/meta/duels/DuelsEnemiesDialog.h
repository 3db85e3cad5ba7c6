#pragma once

#include "engine/routines/Routine.h"
#include "meta/duels/DuelItemsListController.h"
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

    engine::Ref<DuelItemsListController> duelItemsListController;
    engine::Ref<widgets::LeagueControl> leagueControl;
    engine::Ref<ui::UITimer> timer;
    engine::Ref<engine::Text> priceText;
    // While new ones are on their way.
    engine::Ref<engine::SceneObject> pauseElement;
    // Green once nobody is left who can be fought without an advertisement.
    engine::Ref<engine::SceneObject> blueButtonBack, greenButtonBack;

    ENGINE_CLASS(DuelsEnemiesDialog, (ui::UIControl),
                 (duelItemsListController, leagueControl, timer, priceText, pauseElement, blueButtonBack,
                  greenButtonBack, ResetDuels))
};

}  // namespace meta
