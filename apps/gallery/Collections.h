#pragma once

#include <string>
#include <vector>

#include "battle/characters/HeroUtils.h"
#include "engine/scene/Component.h"

// Gives each emblem below its object a different picture.
class AllEmblems : public engine::Component {
    void OnStart() override;

    ENGINE_CLASS(AllEmblems, (engine::Component))
};

// Fills three pictures below its object for each hero and skin, to compare them: the half figure, the card
// and the body on the field.
class HeroLooks : public engine::Component {
    void OnStart() override;

    std::vector<battle::HeroEnum> heroes;
    int skins = 5;

    ENGINE_CLASS(HeroLooks, (engine::Component), (heroes, skins))
};
