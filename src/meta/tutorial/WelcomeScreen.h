#pragma once

#include <vector>

#include "ui/controls/UIControl.h"
#include "ui/controls/UITween.h"

namespace meta {

// Explains a mode when the player opens it for the first time.
class WelcomeScreen : public ui::UIControl {
public:
    void OnStart() override;

private:
    std::vector<engine::Ref<ui::UITween>> tweens;  // all start together, each with its own delay

    ENGINE_CLASS(WelcomeScreen, (ui::UIControl), (tweens))
};

}  // namespace meta
