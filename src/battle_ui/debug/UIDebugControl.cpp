/*
 * Connects toggles to graphics flags that live outside the control. OnCreated() gives each toggle
 * the current state and then its handler. A click on a graphics toggle goes through Change(),
 * which writes the flag and raises the quality event. Invulnerability takes another path, through
 * the injected request object and the running battle.
 */
#include "battle_ui/debug/UIDebugControl.h"

#include "engine/types/DefineType.h"
#include "foundation/CommonConstants.h"
#include "presentation/QualityManager.h"

namespace battle_ui {

using namespace foundation::CommonConstants;

ENGINE_TYPE(UIDebugControl);

namespace {

// The flag is written before the event is raised, so that listeners read the new value.
void Change(bool& flag, bool value) {
    flag = value;
    presentation::QualityManager::eventQualityChanged();
}

}  // namespace

template <auto Handler>
void UIDebugControl::Bind(const engine::Ref<ui::UIToggle>& toggle, bool isOn) {
    // Set before the handler is added, so that showing the initial state doesn't call the handler.
    toggle->SetIsOn(isOn);
    toggle->Changed.Add<Handler>(this);
}

void UIDebugControl::OnCreated() {
    foundation::ObjectExtensions::Inject(*this);
    Bind<&UIDebugControl::EnableShadows>(onOfShadowToogle, isShadowEnabled);
    Bind<&UIDebugControl::EnableCharactersFX>(fxCharactersToogle, isFXEnabled);
    Bind<&UIDebugControl::EnableAnimators>(animatorsToogle, isAnimatorEnabled);
    Bind<&UIDebugControl::EnableCharactersBodies>(visualToogle, isBodyVisible);
    // This toggle shows the opposite of its flag: it is on when isFastShadow is false.
    // EnableNormalShadows() inverts the value again on the way back, and the two have to match.
    Bind<&UIDebugControl::EnableNormalShadows>(fastNormalShadowToogle, !isFastShadow);
    Bind<&UIDebugControl::EnableEnvironment>(fxSceneToogle, isEnvironmentEnable);
    Bind<&UIDebugControl::EnableEnvironmentFX>(fxMapToogle, isEnvironmentFXEnable);
    Bind<&UIDebugControl::EnableInv>(onInvEnable,
                                     enableInvulnerableRequest->IsEnabledInvulnerabilityOnSpeed());
}

void UIDebugControl::EnableShadows(bool value) { Change(isShadowEnabled, value); }
void UIDebugControl::EnableCharactersFX(bool value) { Change(isFXEnabled, value); }
void UIDebugControl::EnableAnimators(bool value) { Change(isAnimatorEnabled, value); }
void UIDebugControl::EnableCharactersBodies(bool value) { Change(isBodyVisible, value); }
void UIDebugControl::EnableNormalShadows(bool value) { Change(isFastShadow, !value); }
void UIDebugControl::EnableEnvironment(bool value) { Change(isEnvironmentEnable, value); }
void UIDebugControl::EnableEnvironmentFX(bool value) { Change(isEnvironmentFXEnable, value); }

void UIDebugControl::EnableInv(bool value) {
    // The setting is stored before Enable() receives the battle.
    enableInvulnerableRequest->SetEnabledInvulnerabilityOnSpeed(value);
    enableInvulnerableRequest->Enable(*game);
}

}  // namespace battle_ui
