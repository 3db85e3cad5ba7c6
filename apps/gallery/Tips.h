#pragma once

#include "ui/dialogs/UIControlStack.h"

// Opens the list of battles that others have won, as an account with some heroes would see it.
class Tips : public engine::RectComponent {
public:
    void OnStart() override;

private:
    engine::Ref<ui::UIControlStack> stack;

    ENGINE_CLASS(Tips, (engine::RectComponent), (stack))
};
