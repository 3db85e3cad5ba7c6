#pragma once

#include <boost/describe/class.hpp>

#include "engine/text/Text.h"

namespace ui {

// A component's field for a text that shows what players have written, such as their names. Templates name
// the text as for a Ref; whoever writes on it through the field has no markup read.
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
