#pragma once

#include "meta/tutorial/TutorialMenuBase.h"

namespace meta {

class GameResultScreen;

// Tells a player who is stuck where he can see how others have won. The first touch after its message takes
// it away.
class HintTipsEndController : public TutorialMenuBase {
public:
    // The screen destroys it.
    static HintTipsEndController& Create(GameResultScreen& screen);

private:
    void Initialize(GameResultScreen& screen);

    ENGINE_CLASS(HintTipsEndController, (TutorialMenuBase))
};

}  // namespace meta
