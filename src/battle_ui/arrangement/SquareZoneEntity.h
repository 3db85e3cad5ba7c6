#pragma once

#include "engine/scene/WorldRenderer.h"
#include "engine/tweens/Tween.h"

namespace battle_ui {

// The square on the ground where heroes can be placed. Red if a hero is dragged outside or the squad is full.
class SquareZoneEntity : public engine::Component {
public:
    enum class TypePosition { None, FirstLocation, Norm };

    void SetPosition(TypePosition type);
    void Red();
    void Blue();
    void Hide();
    // Whether the square is red or turning red.
    bool IsShowing() const { return showing; }

    void OnCreated() override;
    void OnDestroyed() override { fadeAnimation.Kill(); }

private:
    void FadeTo(int property, float value);

    engine::Ref<engine::WorldRenderer> renderer;
    engine::Tween fadeAnimation;
    bool hiding = false;
    bool showing = false;

    ENGINE_CLASS(SquareZoneEntity, (engine::Component), (renderer))
};

}  // namespace battle_ui
