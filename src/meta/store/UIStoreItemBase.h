#pragma once

#include <memory>

#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "foundation/audio/UISoundPlayer.h"
#include "net/store/StoreItem.h"
#include "ui/controls/UIButton.h"

namespace meta {

// A card for an item of the shop. While the card is enabled, it follows changes of the item.
class UIStoreItemBase : public engine::RectComponent {
public:
    // Raised after each update of the card.
    engine::Event<net::StoreItem&> DataUpdated;

    const std::shared_ptr<net::StoreItem>& Data() const { return data; }
    bool IsBinded() const { return isBinded; }

    void Initialize(std::shared_ptr<net::StoreItem> item);
    // Called by the button of the card.
    void InitiatePurchase() {
        if (data) data->Purchase();
    }

    void OnEnabled() override;
    void OnDisabled() override { Unbind(); }

protected:
    virtual void OnUpdateData();

private:
    void Draw() { OnUpdateData(); }
    void Bind();
    void Unbind();

    void CelebratePayment() { soundPlayer->Play(paidClip.Get()); }

    engine::Ref<engine::SceneObject> disableObject;
    // If set, these two are gray and disabled while the item can't be bought.
    engine::Ref<ui::UIButton> buyButton;
    engine::Ref<engine::Image> buyImage;
    engine::Ref<engine::Material> grayMaterial;
    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<foundation::ClipPreset> paidClip;
    std::shared_ptr<net::StoreItem> data;
    bool isBinded = false;

    ENGINE_CLASS(UIStoreItemBase, (engine::RectComponent),
                 (disableObject, buyButton, buyImage, grayMaterial, soundPlayer, paidClip, InitiatePurchase))
};

class UIStoreItemGems : public UIStoreItemBase {
protected:
    void OnUpdateData() override;

private:
    engine::Ref<engine::Text> priceTextPro, countText, bonusText;
    engine::Ref<engine::SceneObject> bonusObject;

    ENGINE_CLASS(UIStoreItemGems, (UIStoreItemBase), (priceTextPro, countText, bonusText, bonusObject))
};

}  // namespace meta
