#pragma once

#include "meta/tutorial/WelcomeScreen.h"

namespace meta {

class UIDuelsWelcomeScreen : public WelcomeScreen {
    ENGINE_CLASS(UIDuelsWelcomeScreen, (WelcomeScreen))
};

}  // namespace meta
