#pragma once

#include "engine/animation/Animator.h"
#include "engine/routines/Routine.h"
#include "meta/offers/OfferUpgradeHeroButton.h"
#include "meta/survival/SurvivalBase.h"
#include "meta/survival/SurvivalSwipeListControl.h"
#include "ui/controls/UITween.h"

namespace meta {

// The page of the survival runs until the player has passed all stages.
class SurvivalNewControl : public SurvivalBase {
public:
    void OnBeforeShowing() override;
    // Opens the chest if the player has earned it, otherwise shows what it may contain.
    void ClickChest() override;

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    void OnUpdateData(bool animated) override;
    void RunProcessStartGame() override;

private:
    void UIClickedItemSwipeList();
    void HandlerOnPageChanged(int page, bool animated);
    void ShowAppeal();
    void ShowRecord();
    void ShowOffer(const net::CampaignHeroOffer::Data& data);
    engine::Routine ScrollBackAndRun();
    void HoldTouches(bool value);

    engine::Ref<engine::Animator> background;
    engine::Ref<SurvivalSwipeListControl> swipeListControl;
    engine::Ref<engine::Text> appealText, recordText;
    engine::Ref<engine::SceneObject> appealObject, recordObject;
    engine::Ref<ui::UITween> appealTween, recordTween;
    engine::Ref<OfferUpgradeHeroButton> offerUpgradeHeroButton;
    // The account whose offers are shown.
    std::shared_ptr<net::Account> offers;
    bool slideToActive = false;
    // Scrolls back to the player's stage before a run. Taps are disabled meanwhile.
    engine::Routine running;
    bool holdsTouches = false;

    ENGINE_CLASS(SurvivalNewControl, (SurvivalBase),
                 (background, swipeListControl, appealText, recordText, appealObject, recordObject,
                  appealTween, recordTween, offerUpgradeHeroButton))
};

}  // namespace meta
