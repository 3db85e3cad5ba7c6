#pragma once

#include "meta/map/HeroOnButton.h"
#include "widgets/BaseView.h"

namespace meta {

// The next hero whom the player can get from a tower. Glows once that tower is open.
class HeroButton : public widgets::BaseView {
public:
    void Click();

protected:
    void OnUpdateData(bool animated) override;

private:
    engine::Ref<HeroOnButton> figure;

    ENGINE_CLASS(HeroButton, (widgets::BaseView), (figure, Click))
};

}  // namespace meta
