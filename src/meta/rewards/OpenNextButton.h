/*
 * Declares a button whose single method, Show(), activates it and selects its icon, background and
 * price text together.
 */
#pragma once

#include <string>

#include "engine/text/Text.h"
#include "ui/controls/UIButton.h"

namespace meta {

// The button that opens another chest, with its price.
class OpenNextButton : public ui::UIButton {
public:
    // Stars, Gems and Ad each have an icon of their own. Only Ad changes the green background;
    // Earned keeps it and has no icon.
    enum class Look { Stars, Gems, Ad, Earned };

    void Show(Look look, const std::string& price);

private:
    engine::Ref<engine::SceneObject> oneMore;
    engine::Ref<engine::SceneObject> gemIconButtonNext, starIconButtonNext, ADIconButtonNext;
    engine::Ref<engine::SceneObject> backGreenNextButton, backADNextButton;
    engine::Ref<engine::Text> priceButtonNext;

    ENGINE_CLASS(OpenNextButton, (ui::UIButton),
                 (oneMore, gemIconButtonNext, starIconButtonNext, ADIconButtonNext, backGreenNextButton,
                  backADNextButton, priceButtonNext))
};

}  // namespace meta
