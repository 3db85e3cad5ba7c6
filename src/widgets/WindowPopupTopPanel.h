#pragma once

#include <string>

#include "engine/text/Text.h"
#include "ui/controls/UIButton.h"

namespace widgets {

// The header of a popup. The code that opens the popup sets the title and the action of the close button.
class WindowPopupTopPanel : public engine::RectComponent {
public:
    void Init(std::string titleText, const engine::Event<ui::UIButton&>& complete);

private:
    engine::Ref<engine::Text> title;
    engine::Ref<ui::UIButton> closeButton;

    ENGINE_CLASS(WindowPopupTopPanel, (engine::RectComponent), (title, closeButton))
};

}  // namespace widgets
