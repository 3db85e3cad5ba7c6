#pragma once

#include "meta/tutorial/WelcomeScreen.h"

namespace meta {

class UISurvivalWelcomeScreen : public WelcomeScreen {
    ENGINE_CLASS(UISurvivalWelcomeScreen, (WelcomeScreen))
};

}  // namespace meta
