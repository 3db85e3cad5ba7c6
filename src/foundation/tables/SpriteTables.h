/*
 * Maps values such as a chest type, a league or a currency to their art, with a list of entries in
 * each asset class. Callers can't change the lists: they get const access to entries, or a pointer
 * to the art. An entry pointer leads into the vector, so it is valid only while the asset lives
 * and its list stays unchanged. Nothing here enforces unique keys, so the order of the entries
 * matters when two share one.
 */
#pragma once

#include <boost/describe/class.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "battle/combat/abilities/AbilityQualityType.h"
#include "battle/levels/LeagueType.h"
#include "engine/graphics/Sprite.h"
#include "engine/resources/Asset.h"
#include "engine/scene/SceneObject.h"
#include "foundation/account/ChestTypeEnum.h"
#include "foundation/account/PriceInfo.h"
#include "foundation/tables/ClanEmblemEnum.h"

// Tables of pictures. A lookup returns the first entry with the key, or null.
namespace foundation {

class CardsSprites : public engine::Asset {
public:
    struct Entry {
        // The braces give the key the value 0, so an entry whose key was never set answers lookups
        // for that value. The other enum keys here work the same way.
        battle::AbilityQualityType quality{};
        engine::Ref<engine::Sprite> sprite;
    };
    const Entry* GetData(battle::AbilityQualityType quality) const;

private:
    std::vector<Entry> sprites;

    // The list is named here as well, so renaming the member means changing this line, too.
    ENGINE_CLASS(CardsSprites, (engine::Asset), (sprites))
};

// The look of chests that stand in the world.
class Chest3DData : public engine::Asset {
public:
    struct Entry {
        ChestTypeEnum chestType{};
        engine::Ref<engine::Texture> texture;
        engine::Ref<engine::SceneObject> particles;
        engine::Color color{1};  // colours the white parts of a chest
    };
    // The way to read the colour, which has no getter of its own.
    const Entry* GetData(ChestTypeEnum chestType) const;
    engine::Texture* GetTexture(ChestTypeEnum chestType) const;
    engine::SceneObject* GetParticles(ChestTypeEnum chestType) const;

private:
    std::vector<Entry> data;

    ENGINE_CLASS(Chest3DData, (engine::Asset), (data))
};

// Separate from Chest3DData, so a chest type needs an entry in each of the two to be found in
// both.
class ChestsSprites : public engine::Asset {
public:
    struct Entry {
        ChestTypeEnum chestType{};
        engine::Ref<engine::Sprite> sprite;
    };
    const Entry* GetData(ChestTypeEnum chestType) const;
    engine::Sprite* GetSprite(ChestTypeEnum chestType) const;

private:
    std::vector<Entry> sprites;

    ENGINE_CLASS(ChestsSprites, (engine::Asset), (sprites))
};

class ClanEmblemSprites : public engine::Asset {
public:
    struct Entry {
        ClanEmblemEnum emblem{};
        engine::Ref<engine::Sprite> sprite;
    };
    const Entry* GetData(ClanEmblemEnum emblem) const;
    // Returns the list itself in its stored order, not a copy, so the reference mustn't outlive
    // the asset.
    const std::vector<Entry>& GetAll() const { return sprites; }

private:
    std::vector<Entry> sprites;

    ENGINE_CLASS(ClanEmblemSprites, (engine::Asset), (sprites))
};

class LeagueSprites : public engine::Asset {
public:
    struct Entry {
        battle::LeagueType key{};
        // GetData hands out these four together, as parts of one entry.
        engine::Ref<engine::Sprite> main, number, back, backSmall;
    };
    const Entry* GetData(battle::LeagueType league) const;
    // Takes the name of the league or its number.
    const Entry* GetData(std::string_view league) const;

private:
    std::vector<Entry> sprites;

    ENGINE_CLASS(LeagueSprites, (engine::Asset), (sprites))
};

class PriceSprites : public engine::Asset {
public:
    struct Entry {
        PriceInfo::CurrencyType key{};
        engine::Ref<engine::Sprite> icon, iconBig;
    };
    engine::Sprite* GetSprite(const PriceInfo& price) const;

private:
    std::vector<Entry> sprites;

    ENGINE_CLASS(PriceSprites, (engine::Asset), (sprites))
};

class StoreSprites : public engine::Asset {
public:
    struct Entry {
        // Compared as exact text, so upper and lower case differ.
        std::string storeId;
        engine::Ref<engine::Sprite> sprite, goodsSprite;
        // Plays no part in the lookup, which goes by storeId alone.
        int index = 0;
    };
    const Entry* GetData(std::string_view storeId) const;

private:
    std::vector<Entry> sprites;

    ENGINE_CLASS(StoreSprites, (engine::Asset), (sprites))
};

// Boost.Describe learns the members only from these lists. A field added to an Entry but not here
// stays invisible to code that walks the description.
BOOST_DESCRIBE_STRUCT(CardsSprites::Entry, (), (quality, sprite))
BOOST_DESCRIBE_STRUCT(Chest3DData::Entry, (), (chestType, texture, particles, color))
BOOST_DESCRIBE_STRUCT(ChestsSprites::Entry, (), (chestType, sprite))
BOOST_DESCRIBE_STRUCT(ClanEmblemSprites::Entry, (), (emblem, sprite))
BOOST_DESCRIBE_STRUCT(LeagueSprites::Entry, (), (key, main, number, back, backSmall))
BOOST_DESCRIBE_STRUCT(PriceSprites::Entry, (), (key, icon, iconBig))
BOOST_DESCRIBE_STRUCT(StoreSprites::Entry, (), (storeId, sprite, goodsSprite, index))

}  // namespace foundation
