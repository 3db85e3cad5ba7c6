/*
 * Keeps one arrangement per slot as JSON text among the account's cached values. Saving writes
 * positions by the hero's guid, and both ways of loading go through the same reader. The current
 * slot selects the text, so SetCurrent has to come before saving or loading another slot. An
 * account has to be present for all of this.
 */
#include "battle_host/saving/PositionSaver.h"

#include <fmt/format.h>

#include <limits>

#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"
#include "battle/characters/EntityConfig.h"
#include "battle_ui/arrangement/CharacterAlignmentManager.h"
#include "engine/core/Log.h"
#include "net/account/Account.h"

using net::Account;

namespace battle_host {
namespace {

constexpr std::string_view slotKey = "currentSlot";
// Marks a coordinate that is missing from the text. Zero wouldn't do, because it is a valid
// position.
constexpr int64_t unset = std::numeric_limits<int64_t>::min();

std::string Describe(const battle::Configs& table) {
    base::JsonWriter writer;
    WriteObject(writer, [&] {
        WriteArray(writer, "heroes", [&] {
            for (const auto& hero : table) {
                // Heroes left out here have no entry, so LoadPositions later marks them as not
                // placed.
                if (!hero->IsValidPosition() || battle::HeroUtils::IsGoldStaff(*hero)) continue;
                WriteObject(writer, [&] {
                    WriteProperty(writer, "guid", hero->GetGuid());
                    // The raw fixed-point integer is stored, so reading gives back exactly the
                    // same position with no rounding.
                    WriteProperty(writer, "x", hero->position.X.RawValue);
                    WriteProperty(writer, "y", hero->position.Y.RawValue);
                });
            }
        });
    });
    return writer.ToString();
}

}  // namespace

// Only reads the stored slot, or 0 if there is none. It becomes the current one when it is passed
// to SetCurrent.
int32_t PositionSaver::GetCachedInt() { return Account::Instance->GetCachedInt(slotKey, 0); }

void PositionSaver::SetCurrent(int32_t slot) {
    current = slot;
    Account::Instance->SetCached(slotKey, slot);
}

void PositionSaver::Save(const battle::Configs& table) {
    const std::string text = Describe(table);
    // An unchanged arrangement isn't stored again, which spares a needless update of the account's
    // values.
    if (text != Account::Instance->GetCachedString(Key(), "")) Account::Instance->SetCached(Key(), text);
}

void PositionSaver::Load(battle_ui::CharacterAlignmentManager& arrangement) {
    arrangement.SetNewHeroPositions(Read());
}

void PositionSaver::LoadPositions(const battle::Configs& heroes) {
    const auto places = Read();
    for (const auto& hero : heroes) {
        const auto found = places.find(hero->GetGuid());
        // Reset explicitly, or the hero would keep a position from the slot that was loaded
        // before.
        if (found == places.end())
            hero->SetInvalidPosition();
        else
            hero->position = found->second;
    }
}

// Skips entries that can't be read. If a hero has two positions, the first one counts.
std::map<std::string, battle::FPVector2> PositionSaver::Read() const {
    std::map<std::string, battle::FPVector2> places;
    const std::string text = Account::Instance->GetCachedString(Key(), "");
    // A slot that was never saved is normal, so it returns no positions and logs no warning.
    if (text.empty()) return places;
    try {
        const base::JsonDocument document(text);
        GetArray(document.Root(), "heroes", [&](const base::JsonValue& hero) {
            std::string guid;
            int64_t x = unset, y = unset;
            GetString(hero, "guid", guid);
            GetLong(hero, "x", x);
            GetLong(hero, "y", y);
            if (guid.empty() || x == unset || y == unset) return;
            places.try_emplace(guid, battle::FP::FromRaw(x), battle::FP::FromRaw(y));
        });
    } catch (const std::exception& error) {
        // A damaged text costs the player only the arrangement. Entries read before the error are
        // still returned.
        engine::LogWarning(fmt::format("{} can't be read: {}", Key(), error.what()));
    }
    return places;
}

}  // namespace battle_host
