#pragma once

#include "engine/text/Text.h"

namespace meta {

// What the start of a survival run costs: a life, or gems when there is none.
class SurvivalContinueButton : public engine::Component {
public:
    void UpdateData();

private:
    engine::Ref<engine::Text> buttonText;

    ENGINE_CLASS(SurvivalContinueButton, (engine::Component), (buttonText))
};

}  // namespace meta
