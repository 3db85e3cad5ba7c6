#pragma once

#include "engine/text/Text.h"

namespace meta {

// The label of the start button, with the price of a survival run: a life, or gems if there is none left.
class SurvivalContinueButton : public engine::Component {
public:
    void UpdateData();

private:
    engine::Ref<engine::Text> buttonText;

    ENGINE_CLASS(SurvivalContinueButton, (engine::Component), (buttonText))
};

}  // namespace meta
