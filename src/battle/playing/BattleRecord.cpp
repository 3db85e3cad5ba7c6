/*
 * Turns text into the data from which a battle is played: a record, a bare level wrapped in a
 * record, or a command log. Errors thrown while parsing are caught and passed to Refuse() with the
 * name that the caller gave. A record is returned only if it has a level of a known type, whose
 * enemies and grouped units have settings.
 */
#include "battle/playing/BattleRecord.h"

#include "base/json/JsonDocument.h"
#include "base/serialization/BitStreamReader.h"
#include "battle/characters/CharactersSettings.h"
#include "battle/characters/EntityConfig.h"
#include "battle/playing/Refuse.h"

namespace battle {
namespace {

void CheckUnits(const Configs& units) {
    for (const auto& unit : units) {
        if (!CharactersSettings::GetLocalCharacterSettings(unit->GetName()))
            Refuse("The level has an unknown unit: {}", unit->GetName());
    }
}

void CheckLevel(const QuestInfo& level) {
    CheckUnits(level.GetAllEnemies());
    CheckUnits(level.entitiesInGroups);
}

// Whether a document is the record of a battle, not a level. Records of duels may lack "questInfo".
bool IsRecord(const base::JsonValue& document) {
    // The type is tested first, so that keys are only looked up in an object.
    return document.Type() == base::JsonType::Object &&
           (document.Find(ReplayInfo::QuestInfoKey) || document.Find(ReplayInfo::Team1Key));
}

// Makes a record for a level, with default values for all but questType and clanBossPart.
std::shared_ptr<ReplayInfo> RecordOf(std::shared_ptr<QuestInfo> level) {
    auto record = std::make_shared<ReplayInfo>();
    record->questType = level->questType;
    record->clanBossPart = {level->heroAbilityCooldown, level->gameDurationSeconds};
    // Both seeds are fixed, so each record made from a level starts with the same ones.
    record->seed = record->gameSeed = 1;
    // Moved last, because the lines above still read from level.
    record->questInfo = std::move(level);
    return record;
}

}  // namespace

std::shared_ptr<ReplayInfo> ReadBattleRecord(std::string_view text, std::string_view name) {
    std::shared_ptr<ReplayInfo> record;
    try {
        const base::JsonDocument document(text);
        record = IsRecord(document.Root()) ? ReplayInfo::CreateFromJson(document.Root())
                                           : RecordOf(QuestInfo::Deserialize(document.Root()));
    } catch (const std::exception& error) {
        Refuse("{} is no level: {}", name, error.what());
    }
    // Must come before the lines below, which dereference questInfo.
    if (!record->questInfo) Refuse("{} has no level", name);
    // The type of the level overrides that of the record.
    record->questType = record->questInfo->questType;
    if (record->questType == GameType::unknown) Refuse("{} is a level of an unknown type", name);
    CheckLevel(*record->questInfo);
    return record;
}

Replay ReadCommandLog(std::string_view text, std::string_view name) {
    while (!text.empty() && (text.back() == '\n' || text.back() == '\r')) text.remove_suffix(1);
    try {
        // An empty result isn't an error of the parser, so it falls through to the last Refuse().
        if (auto replay = Replay::Deserialize(text)) {
            base::BitStreamReader reader(replay->Content);
            // The commands read here aren't kept. Reading them makes a log with unreadable content
            // fail now, under its name, and not when it is replayed.
            ReplayManager::Deserialize(reader);
            return *std::move(replay);
        }
    } catch (const std::exception& error) {
        Refuse("{} is no command log: {}", name, error.what());
    }
    Refuse("{} is an empty log", name);
}

}  // namespace battle
