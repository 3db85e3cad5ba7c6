#pragma once

#include "ui/controls/UIControl.h"

namespace meta {

// Tells what bosses are.
class UIBossTutorial : public ui::UIControl {
public:
    // Called when the player has read it.
    void Init(engine::Event<> read) { callBack = std::move(read); }
    void UIOkClick();

private:
    engine::Event<> callBack;

    ENGINE_CLASS(UIBossTutorial, (ui::UIControl), (UIOkClick))
};

}  // namespace meta
