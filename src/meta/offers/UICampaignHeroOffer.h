#pragma once

#include <boost/describe/enum.hpp>

#include "meta/store/UIStoreItem.h"
#include "net/store/CampaignHeroOffer.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UIGroupTextSize.h"
#include "ui/dialogs/UIConfirmationDialog.h"

namespace meta {

// Offers a hero's pack. After the countdown the player has a last chance: closing the window ends the offer.
class UICampaignHeroOffer : public ui::UIControl {
public:
    using Offer = net::CampaignHeroOffer::Offer;
    // CampaignHero is an offer on the map, the others belong to the shop.
    enum class ViewType { CampaignHero, StoreLegendary, StoreLegend_195, StoreStarterPack };
    BOOST_DESCRIBE_NESTED_ENUM(ViewType, CampaignHero, StoreLegendary, StoreLegend_195, StoreStarterPack)

    // The offer must contain a pack.
    void Init(Offer offer, ViewType type);
    // Closes the window. Giving up the last chance has to be confirmed.
    void OnClickedBack();

    void OnCreated() override;

protected:
    // Shows the contents of the offer.
    virtual void Fill();

    void ShowPack(std::shared_ptr<net::StoreItem> pack);
    void SetGround(const engine::Ref<engine::SceneObject>& ground);
    void Report(std::string_view packs) const;
    static std::string_view ShortId(const net::StoreItem& pack);
    const Offer& Item() const { return item; }

    // The backgrounds behind the hero, one for each quality of ability.
    engine::Ref<engine::SceneObject> backLegendary, backLegend, backBlue;

private:
    std::string DescribeRibbon() const;
    void Update();
    void HandlePurchaseComplete() { Hide(); }
    void HandleSeconds(int64_t left);
    void HandleTimeOut();
    void ShowLastChance();
    void GiveUp();

    engine::Ref<UIStoreItem> storeItem;
    engine::Ref<ui::UIButton> button;
    engine::Ref<engine::Image> buttonImage;
    engine::Ref<engine::Material> grayMaterial;
    // Shows the upper half of the hero; null if the template has a picture of its own.
    engine::Ref<engine::Image> rootHeroFigure;
    engine::Ref<engine::Text> ribbonText;

    Offer item;
    std::shared_ptr<net::StoreItem> data;
    ViewType viewType{};

    ENGINE_CLASS(UICampaignHeroOffer, (ui::UIControl),
                 (backLegendary, backLegend, backBlue, storeItem, button, buttonImage, grayMaterial,
                  rootHeroFigure, ribbonText, OnClickedBack))
};

// Lets the player choose between two packs. The more expensive one is selected first.
class UICampaignHeroOfferDouble : public UICampaignHeroOffer {
public:
    void OnClickPage(int page);

protected:
    void Fill() override;

private:
    engine::Ref<engine::Text> button1Text, button2Text;
    engine::Ref<engine::SceneObject> button1ActiveMark, button2ActiveMark;
    engine::Ref<ui::UIGroupTextSize> uIGroupTextSize;
    // A copy, because a purchase empties the offer while the window is open.
    std::vector<std::shared_ptr<net::StoreItem>> dataList;

    ENGINE_CLASS(UICampaignHeroOfferDouble, (UICampaignHeroOffer),
                 (button1Text, button2Text, button1ActiveMark, button2ActiveMark, uIGroupTextSize,
                  OnClickPage))
};

// Offers a hero that the player doesn't have yet.
class UICampaignHeroOfferStarterPack : public UICampaignHeroOffer {
    ENGINE_CLASS(UICampaignHeroOfferStarterPack, (UICampaignHeroOffer))
};

// Asks the player to confirm that an offer won't come back.
class UIConfirmCancelOffer : public ui::UIConfirmationDialog {
    ENGINE_CLASS(UIConfirmCancelOffer, (ui::UIConfirmationDialog))
};

}  // namespace meta
