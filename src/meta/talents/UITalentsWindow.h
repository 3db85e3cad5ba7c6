#pragma once

#include <memory>
#include <optional>

#include "engine/particles/ParticleSystem.h"
#include "engine/routines/Routine.h"
#include "foundation/audio/UISoundPlayer.h"
#include "meta/talents/TalentsTree.h"
#include "ui/controls/FirstGlance.h"
#include "ui/controls/UITween.h"
#include "widgets/BaseView.h"

namespace meta {

// The talents' page. The player buys a point, and a light jumps from talent to talent until it stops at the
// one that the server has chosen.
class UITalentsWindow : public widgets::BaseView {
public:
    void ClickUpgrade();
    void ClickReset();
    void OnBackClick();

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    void OnUpdateData(bool animated) override;

private:
    // The effect of a point. "before" is null if the player didn't have the talent yet.
    struct Upgrade {
        std::shared_ptr<net::Talent> before, after;
        int32_t power = 0;
    };

    void ShowPrices(bool animated);
    void ShowOffer(bool isOffered, bool animated);
    void SetBusy(bool isBusy);
    void Accept(bool isAccepted);
    void TakeReply(Upgrade upgrade);

    // False while the light jumps, because the icons must not show the result yet.
    bool CanUpdateItems() const { return !activeData; }
    // Locks the interface until the player has seen the effects of this many points.
    void AwaitWinners(int count);
    void StartRoll(Upgrade upgrade);
    engine::Routine Roll();
    void StopOnWinIcon(const Upgrade& upgrade, engine::Event<> finished);
    void ShowDialog(const Upgrade& upgrade, const engine::Event<>& finished);

    engine::Ref<engine::Text> priceText, actualPriceText, oldPriceText;
    engine::Ref<engine::SceneObject> discountGroup;
    engine::Ref<TalentsTree> talentsTree;
    engine::Ref<TextWithBonus> powerIndicator;
    engine::Ref<ui::UITimer> resetTimer;
    engine::Ref<ui::UITween> adResetTween;
    engine::Ref<ui::UIButton> upgardeButton;
    engine::Ref<engine::Image> upgardeButtonImage;
    engine::Ref<ui::FirstGlance> upgradeGlance;
    engine::Ref<engine::Material> activeMaterial, grayMaterial;
    engine::Ref<engine::ParticleSystem> effectButton;
    engine::Ref<foundation::UISoundPlayer> effectPlayer;
    engine::Ref<foundation::ClipPreset> clipSelect, clipWin, clipUpgrade;

    engine::Routine roll;
    std::optional<Upgrade> activeData;  // set while the light jumps
    bool blockUntilGoldAdded = false;
    int awaited = 0;  // points whose effect the player hasn't seen yet
    bool isInterfaceHeld = false;

    ENGINE_CLASS(UITalentsWindow, (widgets::BaseView),
                 (priceText, actualPriceText, oldPriceText, discountGroup, talentsTree, powerIndicator,
                  resetTimer, adResetTween, upgardeButton, upgardeButtonImage, upgradeGlance, activeMaterial,
                  grayMaterial, effectButton, effectPlayer, clipSelect, clipWin, clipUpgrade, ClickUpgrade,
                  ClickReset, OnBackClick))
};

}  // namespace meta
