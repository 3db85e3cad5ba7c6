/*
 * Shows or hides an offer in step with the list of cards, and passes its clicks on. OnEnabled()
 * subscribes to the events that drive it, and the small handlers below turn them into calls on
 * tween, canvasGroup, toggle and adEnergyInjection. The subscriptions end when the object is
 * disabled or the game starts, whichever comes first.
 */
#pragma once

#include "battle_ui/HubSubscriptions.h"
#include "battle_ui/arrangement/CharacterAlignmentManager.h"
#include "battle_ui/injections/IAdEnergyInjection.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/text/Text.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/battle/IAdsManagerBroker.h"
#include "ui/controls/NotificationCircleMarkBase.h"
#include "ui/controls/UIToggle.h"
#include "ui/controls/UITween.h"

namespace battle_ui {

// Offers triple energy while the squad is arranged and the list of cards is hidden. IAdEnergyInjection sets
// the price, or shows that the player has it already.
class AdEnergyX3Controller : public engine::RectComponent {
public:
    bool IsActivated() const { return toggle->IsOn(); }
    void ClickAdEnergy() { adEnergyInjection->OnClick(*this, type); }

    // IAdEnergyInjection changes these elements. In some modes circleMark and the backgrounds are null.
    engine::Ref<ui::UIToggle> toggle;
    engine::Ref<ui::NotificationCircleMarkBase> circleMark;
    engine::Ref<engine::SceneObject> backAd, backBuy;
    engine::Ref<engine::Text> subtitles;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { hub.Clear(); }

private:
    // Also called directly by OnEnabled(), so the offer is brought up to date without waiting for
    // an account event.
    void OnAccountUpdated() { adEnergyInjection->EnableMode(*this, type); }
    void OnGameStarted();
    // From PointerDown to PointerUp canvasGroup doesn't block raycasts, so the offer takes no
    // touches and what lies under it can get them.
    void OnPointerDown() { SetTouchable(false); }
    void OnPointerUp() { SetTouchable(true); }
    void OnListShown() { tween->TryToggle(false, true); }
    void OnListHidden() { tween->TryToggle(true, true); }
    // Does nothing while advertisements aren't ready; toggle is then left as it is.
    void OnAdsAvailable();
    void SetTouchable(bool value);

    // OnEnabled() sets this at once from the list's state; later changes go through tween.
    engine::Ref<engine::SceneObject> content;
    engine::Ref<ui::UITween> tween;
    engine::Ref<CharacterAlignmentManager> characterAlignmentManager;
    engine::Ref<engine::CanvasGroup> canvasGroup;
    EnergyX3Type type{};
    HubSubscriptions hub;

    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    std::shared_ptr<INetworkBroker> networkBroker;
    std::shared_ptr<foundation::ISettingsBroker> settingsBroker;
    std::shared_ptr<IAdEnergyInjection> adEnergyInjection;
    std::shared_ptr<foundation::IAdsManagerBroker> adsManagerBroker;
    INJECTED(globalEvents, networkBroker, settingsBroker, adEnergyInjection, adsManagerBroker)

    ENGINE_CLASS(AdEnergyX3Controller, (engine::RectComponent),
                 (toggle, circleMark, backAd, backBuy, subtitles, content, tween, characterAlignmentManager,
                  canvasGroup, type, ClickAdEnergy))
};

}  // namespace battle_ui
