#pragma once

#include <boost/describe/enum.hpp>

#include "meta/store/UIStoreItem.h"
#include "net/store/CampaignHeroOffer.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UIGroupTextSize.h"
#include "ui/dialogs/UIConfirmationDialog.h"

namespace meta {

// Offers a hero's pack until its time is up, and then once more. What the pack holds is shown by its card.
class UICampaignHeroOffer : public ui::UIControl {
public:
    using Offer = net::CampaignHeroOffer::Offer;
    // The first is an offer of the map, the others are the shop's own.
    enum class ViewType { CampaignHero, StoreLegendary, StoreLegend_195, StoreStarterPack };
    BOOST_DESCRIBE_NESTED_ENUM(ViewType, CampaignHero, StoreLegendary, StoreLegend_195, StoreStarterPack)

    // It has something to sell.
    void Init(Offer offer, ViewType type);
    // The last chance is given away only after a question.
    void OnClickedBack();

    void OnCreated() override;

protected:
    // Shows what the offer has.
    virtual void Fill();

    void ShowPack(std::shared_ptr<net::StoreItem> pack);
    void SetGround(const engine::Ref<engine::SceneObject>& ground);
    void Report(std::string_view packs) const;
    static std::string_view ShortId(const net::StoreItem& pack);
    const Offer& Item() const { return item; }

    // What lies behind the hero: one for each power of his spell.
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
    // Takes the hero's half figure; none where the template has one.
    engine::Ref<engine::Image> rootHeroFigure;
    engine::Ref<engine::Text> ribbonText;

    Offer item;
    std::shared_ptr<net::StoreItem> data;
    ViewType viewType{};

    ENGINE_CLASS(UICampaignHeroOffer, (ui::UIControl),
                 (backLegendary, backLegend, backBlue, storeItem, button, buttonImage, grayMaterial,
                  rootHeroFigure, ribbonText, OnClickedBack))
};

// Lets the player choose between two packs, and begins with the dearer one.
class UICampaignHeroOfferDouble : public UICampaignHeroOffer {
public:
    void OnClickPage(int page);

protected:
    void Fill() override;

private:
    engine::Ref<engine::Text> button1Text, button2Text;
    engine::Ref<engine::SceneObject> button1ActiveMark, button2ActiveMark;
    engine::Ref<ui::UIGroupTextSize> uIGroupTextSize;
    // Also once a purchase has emptied the offer.
    std::vector<std::shared_ptr<net::StoreItem>> dataList;

    ENGINE_CLASS(UICampaignHeroOfferDouble, (UICampaignHeroOffer),
                 (button1Text, button2Text, button1ActiveMark, button2ActiveMark, uIGroupTextSize,
                  OnClickPage))
};

// Offers a hero who hasn't joined yet.
class UICampaignHeroOfferStarterPack : public UICampaignHeroOffer {
    ENGINE_CLASS(UICampaignHeroOfferStarterPack, (UICampaignHeroOffer))
};

// Asks whether an offer shall really never come back.
class UIConfirmCancelOffer : public ui::UIConfirmationDialog {
    ENGINE_CLASS(UIConfirmCancelOffer, (ui::UIConfirmationDialog))
};

}  // namespace meta
