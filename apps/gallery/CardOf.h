#pragma once

#include "battle/characters/HeroUtils.h"
#include "engine/scene/Component.h"

// Shows one of the player's heroes on the card of its object.
class CardOf : public engine::Component {
public:
    void OnStart() override;

private:
    battle::HeroEnum hero{};
    bool isComing = false;

    ENGINE_CLASS(CardOf, (engine::Component), (hero, isComing))
};
