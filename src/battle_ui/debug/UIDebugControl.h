/*
 * Offers a panel of toggles, each bound to one private handler that receives the new state. The
 * control keeps no copy of the states: they are read from their owners once, in OnCreated(), so a
 * later change from elsewhere doesn't move a toggle.
 */
#pragma once

#include "battle/stepping/QuestGame.h"
#include "battle_ui/brokers/IEnableInvulnerableRequest.h"
#include "engine/canvas/RectComponent.h"
#include "foundation/injection/IoCContainer.h"
#include "ui/controls/UIToggle.h"

namespace battle_ui {

// For developers: switches parts of the graphics on and off during a battle.
class UIDebugControl : public engine::RectComponent {
public:
    void Show() { GetSceneObject().SetActive(true); }
    void Hide() { GetSceneObject().SetActive(false); }

    void OnCreated() override;

private:
    // The handler is a template argument because Add() takes it that way. The body can stay in the
    // .cpp file as long as only code there calls it.
    template <auto Handler>
    void Bind(const engine::Ref<ui::UIToggle>& toggle, bool isOn);
    void EnableShadows(bool value);
    void EnableCharactersFX(bool value);
    void EnableAnimators(bool value);
    void EnableCharactersBodies(bool value);
    // True clears the flag for fast shadows.
    void EnableNormalShadows(bool value);
    void EnableEnvironment(bool value);
    void EnableEnvironmentFX(bool value);
    // Makes the squad invulnerable while the battle is sped up.
    void EnableInv(bool value);

    // OnCreated() uses all eight without a check, so each of them has to be assigned.
    engine::Ref<ui::UIToggle> onOfShadowToogle, fxCharactersToogle, animatorsToogle, visualToogle,
        fastNormalShadowToogle, fxSceneToogle, fxMapToogle, onInvEnable;

    std::shared_ptr<battle::QuestGame> game;
    std::shared_ptr<IEnableInvulnerableRequest> enableInvulnerableRequest;
    INJECTED(game, enableInvulnerableRequest)

    ENGINE_CLASS(UIDebugControl, (engine::RectComponent),
                 (onOfShadowToogle, fxCharactersToogle, animatorsToogle, visualToogle, fastNormalShadowToogle,
                  fxSceneToogle, fxMapToogle, onInvEnable, Show, Hide))
};

}  // namespace battle_ui
