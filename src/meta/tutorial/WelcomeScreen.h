#pragma once

#include <vector>

#include "ui/controls/UIControl.h"
#include "ui/controls/UITween.h"

namespace meta {

// Tells a player about a mode when he comes there for the first time.
class WelcomeScreen : public ui::UIControl {
public:
    void OnStart() override;

private:
    std::vector<engine::Ref<ui::UITween>> tweens;  // they all show at once, each with its delay

    ENGINE_CLASS(WelcomeScreen, (ui::UIControl), (tweens))
};

}  // namespace meta
