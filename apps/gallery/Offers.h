#pragma once

#include "battle/characters/HeroEnum.h"
#include "engine/scene/Component.h"

// Shows the campaign's offers as the main screen does, including those for the new hero "joined".
class Offers : public engine::Component {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    battle::HeroEnum joined = battle::HeroEnum::Unknown;
    // Whether the player is in the shop, and not on the map.
    bool isInStore = false;

    ENGINE_CLASS(Offers, (engine::Component), (joined, isInStore))
};

// Opens screens that nothing in the game opens yet.
class SpareScreens : public engine::Component {
public:
    void ShowStarterPack();
    void ShowRequirements();
    void ShowThanks();

    ENGINE_CLASS(SpareScreens, (engine::Component), (ShowStarterPack, ShowRequirements, ShowThanks))
};
