#pragma once

#include "engine/canvas/Image.h"
#include "engine/text/Text.h"

namespace widgets {

// A row of a bubble's list, with a stripe behind every second one.
class HintLine : public engine::RectComponent {
public:
    void Show(const std::string& message, bool isStriped);

    engine::Text& Label() const { return *text; }
    engine::Image& Stripe() const { return *stripe; }

private:
    engine::Ref<engine::Text> text;
    engine::Ref<engine::Image> stripe;

    ENGINE_CLASS(HintLine, (engine::RectComponent), (text, stripe))
};

}  // namespace widgets
