#pragma once

#include "meta/map/BaloonButton.h"
#include "meta/map/BossRoadmap.h"
#include "meta/map/HeroButton.h"
#include "meta/offers/UIOfferPanel.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UITween.h"

namespace meta {

class BaseMapItem;

// The panel over the campaign's map. The map is active only while this panel is.
class MapControl : public widgets::BaseView {
public:
    // Null while the main scene loads.
    static inline engine::Ref<MapControl> Instance;

    // Raised when the player wants to leave the map.
    engine::Event<> eventButtonCloseClick;

    BaloonButton& GetBaloonButton() const { return *baloonButton; }
    // The tutorial's hand points at the anchor, and a tap there reaches the button.
    engine::RectTransform& GetCloseButtonAnchor() const { return *closeButtonAnchor; }
    ui::UIButton& GetCloseButton() const { return *closeButton; }
    UIOfferPanel& OfferPanel() const { return *offerPanel; }
    // Whether the item lies between the bars at the top and the bottom of the screen.
    bool Shows(const BaseMapItem& item) const;

    void OnClickClose() { eventButtonCloseClick(); }
    void ClickShowAdventure();
    void UpdateBossesRoadmap();

    void OnCreated() override { Instance = this; }
    void OnEnabled() override;
    void OnDisabled() override;
    void OnRectSizeChanged() override;

protected:
    void OnUpdateData(bool animated) override;

private:
    engine::Ref<BaloonButton> baloonButton;
    engine::Ref<ui::UIButton> closeButton;
    engine::Ref<engine::RectTransform> closeButtonAnchor;
    engine::Ref<ui::UITween> closeButtonTween;
    engine::Ref<HeroButton> heroButton;
    engine::Ref<UIOfferPanel> offerPanel;
    engine::Ref<BossRoadmap> bossRoadmap;

    ENGINE_CLASS(MapControl, (widgets::BaseView),
                 (baloonButton, closeButton, closeButtonAnchor, closeButtonTween, heroButton, offerPanel,
                  bossRoadmap, OnClickClose, ClickShowAdventure, UpdateBossesRoadmap))
};

}  // namespace meta
