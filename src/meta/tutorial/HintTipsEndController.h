#pragma once

#include "meta/tutorial/TutorialMenuBase.h"

namespace meta {

class GameResultScreen;

// Points a player without new stars to other players' replays. After the message, any touch hides the hint.
class HintTipsEndController : public TutorialMenuBase {
public:
    // The screen destroys the hint.
    static HintTipsEndController& Create(GameResultScreen& screen);

private:
    void Initialize(GameResultScreen& screen);

    ENGINE_CLASS(HintTipsEndController, (TutorialMenuBase))
};

}  // namespace meta
