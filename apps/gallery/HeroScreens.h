#pragma once

#include "battle/characters/HeroUtils.h"
#include "engine/scene/Component.h"

// Opens the card of one of the player's heroes.
class HeroCard : public engine::Component {
public:
    void OnStart() override;

private:
    battle::HeroEnum hero{};

    ENGINE_CLASS(HeroCard, (engine::Component), (hero))
};

// Opens the screen that presents a new hero.
class Newcomer : public engine::Component {
public:
    void OnStart() override;

private:
    battle::HeroEnum hero{};

    ENGINE_CLASS(Newcomer, (engine::Component), (hero))
};

// Lets the cards of a barrack open the screens of their heroes.
class Garrison : public engine::Component {
public:
    void OnCreated() override;

    ENGINE_CLASS(Garrison, (engine::Component))
};

// Switches the barrack to its larger form.
class ShowRoom : public engine::Component {
public:
    void OnCreated() override;

private:
    ENGINE_CLASS(ShowRoom, (engine::Component))
};

// Opens the dialog in which the player chooses skins.
class Wardrobe : public engine::Component {
public:
    void OnStart() override;

private:
    ENGINE_CLASS(Wardrobe, (engine::Component))
};
