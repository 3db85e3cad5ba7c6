#pragma once

#include "engine/scene/Component.h"
#include "foundation/account/ChestTypeEnum.h"

// Buys and opens a chest. The replies in the scene's file define its contents.
class BoughtChest : public engine::Component {
public:
    void OnStart() override;

private:
    foundation::ChestTypeEnum type{};

    ENGINE_CLASS(BoughtChest, (engine::Component), (type))
};

// Shows what a type of chest may contain. Its object has to be made from the template Look/ChestContents.
class ContentsOf : public engine::Component {
public:
    void OnStart() override;

private:
    foundation::ChestTypeEnum type{};

    ENGINE_CLASS(ContentsOf, (engine::Component), (type))
};

// Opens the shop for chests.
class ChestShop : public engine::Component {
public:
    void OnStart() override;

    ENGINE_CLASS(ChestShop, (engine::Component))
};

// Opens the dialog that sells chest keys.
class MissingKey : public engine::Component {
public:
    void OnStart() override;

    ENGINE_CLASS(MissingKey, (engine::Component))
};
