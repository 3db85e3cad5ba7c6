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

// Whether a hero is one person wherever he is seen: for each of these heroes and skins there are three
// pictures below its object, which become his half figure, his card and how he stands on the field.
class HeroLooks : public engine::Component {
    void OnStart() override;

    std::vector<battle::HeroEnum> heroes;
    int skins = 5;

    ENGINE_CLASS(HeroLooks, (engine::Component), (heroes, skins))
};
