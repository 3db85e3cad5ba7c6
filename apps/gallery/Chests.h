#pragma once

#include "engine/scene/Component.h"
#include "foundation/account/ChestTypeEnum.h"

// Buys and opens a chest. Its contents are in the scene's replies.
class BoughtChest : public engine::Component {
public:
    void OnStart() override;

private:
    foundation::ChestTypeEnum type{};

    ENGINE_CLASS(BoughtChest, (engine::Component), (type))
};

// Shows the contents of a chest in the Look/ChestContents of its object.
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
