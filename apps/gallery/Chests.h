#pragma once

#include "engine/scene/Component.h"
#include "foundation/account/ChestTypeEnum.h"

// Opens a chest that the player buys, with whatever the scene's server answers.
class BoughtChest : public engine::Component {
public:
    void OnStart() override;

private:
    foundation::ChestTypeEnum type{};

    ENGINE_CLASS(BoughtChest, (engine::Component), (type))
};

// Tells the ChestContents on its object what the chest holds.
class ContentsOf : public engine::Component {
public:
    void OnStart() override;

private:
    foundation::ChestTypeEnum type{};

    ENGINE_CLASS(ContentsOf, (engine::Component), (type))
};

// The shop that sells them.
class ChestShop : public engine::Component {
public:
    void OnStart() override;

    ENGINE_CLASS(ChestShop, (engine::Component))
};

// The player lacks a key for his chest.
class MissingKey : public engine::Component {
public:
    void OnStart() override;

    ENGINE_CLASS(MissingKey, (engine::Component))
};
