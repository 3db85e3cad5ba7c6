#pragma once

#include "engine/text/Text.h"

namespace ui {

// Gives several texts the font size of the smallest visible one.
class UIGroupTextSize : public engine::Component {
public:
    void UpdateSizeText();

private:
    std::vector<engine::Ref<engine::Text>> texts;
    int maxSize = 72;

    ENGINE_CLASS(UIGroupTextSize, (engine::Component), (texts, maxSize, UpdateSizeText))
};

}  // namespace ui
