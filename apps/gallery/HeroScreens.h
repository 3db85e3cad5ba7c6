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

// Presents him as if he had just come.
class Newcomer : public engine::Component {
public:
    void OnStart() override;

private:
    battle::HeroEnum hero{};

    ENGINE_CLASS(Newcomer, (engine::Component), (hero))
};

// Lets the cards of a barrack lead on.
class Garrison : public engine::Component {
public:
    void OnCreated() override;

    ENGINE_CLASS(Garrison, (engine::Component))
};

// Gives the barrack its larger form.
class ShowRoom : public engine::Component {
public:
    void OnCreated() override;

private:
    ENGINE_CLASS(ShowRoom, (engine::Component))
};

// Lets the player choose what his heroes wear.
class Wardrobe : public engine::Component {
public:
    void OnStart() override;

private:
    ENGINE_CLASS(Wardrobe, (engine::Component))
};
