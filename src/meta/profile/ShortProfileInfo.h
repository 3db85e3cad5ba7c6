#pragma once

#include "engine/text/Text.h"
#include "ui/controls/WrittenText.h"
#include "ui/figures/AvatarImage.h"
#include "widgets/BaseView.h"

namespace meta {

// The player's own name, power and avatar on the main screen.
class ShortProfileInfo : public widgets::BaseView {
public:
    void Click();

protected:
    void OnUpdateData(bool animated) override;

private:
    ui::WrittenText nameText;
    engine::Ref<engine::Text> powerText;
    engine::Ref<ui::AvatarImage> avatarImage;

    ENGINE_CLASS(ShortProfileInfo, (widgets::BaseView), (nameText, powerText, avatarImage, Click))
};

}  // namespace meta
