#pragma once

#include <string>
#include <vector>

#include "battle/characters/HeroUtils.h"
#include "engine/scene/Component.h"

// Gives each emblem below its object another one.
class AllEmblems : public engine::Component {
    void OnStart() override;

    ENGINE_CLASS(AllEmblems, (engine::Component))
};

// Gives the pictures below its object the half figures of these heroes, each in so many skins.
class HalfFigures : public engine::Component {
    void OnStart() override;

    std::vector<battle::HeroEnum> heroes;
    int skins = 5;

    ENGINE_CLASS(HalfFigures, (engine::Component), (heroes, skins))
};
