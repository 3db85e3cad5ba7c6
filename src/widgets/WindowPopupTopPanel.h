#pragma once

#include <string>

#include "engine/text/Text.h"
#include "ui/controls/UIButton.h"

namespace widgets {

// The head of a pop-up whose title and way out depend on who opens it.
class WindowPopupTopPanel : public engine::RectComponent {
public:
    void Init(std::string titleText, const engine::Event<ui::UIButton&>& complete);

private:
    engine::Ref<engine::Text> title;
    engine::Ref<ui::UIButton> closeButton;

    ENGINE_CLASS(WindowPopupTopPanel, (engine::RectComponent), (title, closeButton))
};

}  // namespace widgets
