#pragma once

#include "battle/characters/HeroEnum.h"
#include "engine/scene/Component.h"

// Shows the offers of the campaign, as the main screen does. A hero may have just joined.
class Offers : public engine::Component {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    battle::HeroEnum joined = battle::HeroEnum::Unknown;
    // The player looks around the shop.
    bool isInStore = false;

    ENGINE_CLASS(Offers, (engine::Component), (joined, isInStore))
};

// Nothing in the game opens these yet.
class SpareScreens : public engine::Component {
public:
    void ShowStarterPack();
    void ShowRequirements();
    void ShowThanks();

    ENGINE_CLASS(SpareScreens, (engine::Component), (ShowStarterPack, ShowRequirements, ShowThanks))
};
