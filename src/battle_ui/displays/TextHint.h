#pragma once

#include "ui/controls/BubbleBase.h"

namespace battle_ui {

// A speech bubble that explains something.
class TextHint : public ui::BubbleBase {
public:
    void Set(const std::string& message) { text->SetText(message); }

private:
    engine::Ref<engine::Text> text;

    ENGINE_CLASS(TextHint, (ui::BubbleBase), (text))
};

}  // namespace battle_ui
