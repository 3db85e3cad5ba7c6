/*
 * Finds art by an enum value, a currency or a store id. The lookups scan a list from the front
 * through FindEntry, and the methods that return one texture, sprite or object first get the entry
 * and then read one member of it. Unlike the tables in NamedTables, these log nothing when a key
 * is missing, so callers have to handle null themselves.
 */
#include "foundation/tables/SpriteTables.h"

#include "base/text/EnumNames.h"
#include "base/text/ParseNumber.h"
#include "engine/graphics/Texture.h"
#include "engine/types/DefineType.h"
#include "foundation/tables/FindEntry.h"

namespace foundation {

ENGINE_TYPE(CardsSprites);
ENGINE_TYPE(Chest3DData);
ENGINE_TYPE(ChestsSprites);
ENGINE_TYPE(ClanEmblemSprites);
ENGINE_TYPE(LeagueSprites);
ENGINE_TYPE(PriceSprites);
ENGINE_TYPE(StoreSprites);

const CardsSprites::Entry* CardsSprites::GetData(battle::AbilityQualityType quality) const {
    return FindEntry(sprites, &Entry::quality, quality);
}

const Chest3DData::Entry* Chest3DData::GetData(ChestTypeEnum chestType) const {
    return FindEntry(data, &Entry::chestType, chestType);
}

engine::Texture* Chest3DData::GetTexture(ChestTypeEnum chestType) const {
    // Goes through GetData, so the texture and the particles of a chest type come from the same
    // entry.
    const Entry* entry = GetData(chestType);
    return entry ? entry->texture.Get() : nullptr;
}

engine::SceneObject* Chest3DData::GetParticles(ChestTypeEnum chestType) const {
    const Entry* entry = GetData(chestType);
    return entry ? entry->particles.Get() : nullptr;
}

const ChestsSprites::Entry* ChestsSprites::GetData(ChestTypeEnum chestType) const {
    return FindEntry(sprites, &Entry::chestType, chestType);
}

engine::Sprite* ChestsSprites::GetSprite(ChestTypeEnum chestType) const {
    const Entry* entry = GetData(chestType);
    return entry ? entry->sprite.Get() : nullptr;
}

const ClanEmblemSprites::Entry* ClanEmblemSprites::GetData(ClanEmblemEnum emblem) const {
    return FindEntry(sprites, &Entry::emblem, emblem);
}

const LeagueSprites::Entry* LeagueSprites::GetData(battle::LeagueType league) const {
    return FindEntry(sprites, &Entry::key, league);
}

const LeagueSprites::Entry* LeagueSprites::GetData(std::string_view league) const {
    // The name is tried first. Only a text that names no league is parsed as a number.
    if (const auto named = base::EnumFromName<battle::LeagueType>(league)) return GetData(*named);
    const auto number = base::ParseNumber<int>(league);
    // The number isn't checked against the enum. If no entry has it as its key, the result is
    // null, as for a text that is neither a name nor a number.
    return number ? GetData(static_cast<battle::LeagueType>(*number)) : nullptr;
}

engine::Sprite* PriceSprites::GetSprite(const PriceInfo& price) const {
    // Only the currency of the price decides which icon is found.
    const Entry* entry = FindEntry(sprites, &Entry::key, price.Currency());
    return entry ? entry->icon.Get() : nullptr;
}

const StoreSprites::Entry* StoreSprites::GetData(std::string_view storeId) const {
    return FindEntry(sprites, &Entry::storeId, storeId);
}

}  // namespace foundation
