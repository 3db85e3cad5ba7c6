#pragma once

#include <boost/describe/class.hpp>

#include "engine/text/Text.h"

namespace ui {

// A field for the text component that shows what players have written, such as their names. Templates set it
// like a Ref. Access through the field disables markup, so that tags in the players' text have no effect.
class WrittenText {
public:
    engine::Text& operator*() const {
        text->SetRichText(false);
        return *text;
    }
    engine::Text* operator->() const { return &**this; }
    explicit operator bool() const { return static_cast<bool>(text); }

private:
    engine::Ref<engine::Text> text;

    BOOST_DESCRIBE_CLASS(WrittenText, (), (), (), (text))
};

}  // namespace ui
