#include "meta/tutorial/WelcomeScreen.h"

#include "engine/types/DefineType.h"
#include "meta/tutorial/UIDuelsWelcomeScreen.h"
#include "meta/tutorial/UISurvivalWelcomeScreen.h"

namespace meta {

ENGINE_TYPE(WelcomeScreen);
ENGINE_TYPE(UIDuelsWelcomeScreen);
ENGINE_TYPE(UISurvivalWelcomeScreen);

void WelcomeScreen::OnStart() {
    for (const auto& tween : tweens) tween->Show(true);
}

}  // namespace meta
