#pragma once

#include "meta/heroes/UISkinCard.h"
#include "ui/controls/UIControl.h"

namespace meta {

// All looks that the player's heroes can wear.
class UISelectSkinDialog : public ui::UIControl {
public:
    void OnCreated() override;

private:
    // By the beginnings of their names; empty for those that come with levels.
    std::vector<std::string> availableSkins;
    engine::Ref<engine::RectTransform> cardContainer;
    engine::Ref<UISkinCard> cardTemplate;

    ENGINE_CLASS(UISelectSkinDialog, (ui::UIControl), (availableSkins, cardContainer, cardTemplate))
};

}  // namespace meta
