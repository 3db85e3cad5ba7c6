#pragma once

#include "battle/characters/HeroUtils.h"
#include "engine/scene/Component.h"

// Fills the hero card on its object with one of the player's heroes.
class CardOf : public engine::Component {
public:
    void OnStart() override;

private:
    battle::HeroEnum hero{};
    bool isComing = false;

    ENGINE_CLASS(CardOf, (engine::Component), (hero, isComing))
};
