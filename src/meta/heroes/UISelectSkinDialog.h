#pragma once

#include "meta/heroes/UISkinCard.h"
#include "ui/controls/UIControl.h"

namespace meta {

// The dialog with all skins that the player's heroes can wear.
class UISelectSkinDialog : public ui::UIControl {
public:
    void OnCreated() override;

private:
    // Prefixes of skins; an empty one stands for the skins that come with levels.
    std::vector<std::string> availableSkins;
    engine::Ref<engine::RectTransform> cardContainer;
    engine::Ref<UISkinCard> cardTemplate;

    ENGINE_CLASS(UISelectSkinDialog, (ui::UIControl), (availableSkins, cardContainer, cardTemplate))
};

}  // namespace meta
