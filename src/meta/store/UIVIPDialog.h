#pragma once

#include "meta/store/UIStoreItem.h"
#include "ui/controls/UIButton.h"
#include "widgets/BaseView.h"

namespace meta {

// Sells a week as a VIP, or thanks players who are one already.
class UIVIPDialog : public widgets::BaseView {
public:
    static void Open();

    void OnStart() override;
    // Restores earlier purchases from the phone's store.
    void Restore();
    void ShowPolicy();

protected:
    void OnUpdateData(bool animated) override;

private:
    void SetRestoring(bool value);

    engine::Ref<UIStoreItemBase> buyButton;
    engine::Ref<ui::UIButton> buy, restore;
    engine::Ref<engine::Image> buyImage;
    engine::Ref<engine::Material> grayMaterial;
    engine::Ref<engine::SceneObject> infoObject, waitObject;
    engine::Ref<engine::Text> infoText;

    ENGINE_CLASS(UIVIPDialog, (widgets::BaseView),
                 (buyButton, buy, restore, buyImage, grayMaterial, infoObject, waitObject, infoText, Restore,
                  ShowPolicy))
};

}  // namespace meta
