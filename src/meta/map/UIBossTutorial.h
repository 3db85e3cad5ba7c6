#pragma once

#include "ui/controls/UIControl.h"

namespace meta {

// The screen that explains bosses to new players.
class UIBossTutorial : public ui::UIControl {
public:
    // The callback runs when the player has confirmed the text.
    void Init(engine::Event<> read) { callBack = std::move(read); }
    void UIOkClick();

private:
    engine::Event<> callBack;

    ENGINE_CLASS(UIBossTutorial, (ui::UIControl), (UIOkClick))
};

}  // namespace meta
