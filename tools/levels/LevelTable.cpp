#include "LevelTable.h"

#include <algorithm>
#include <optional>
#include <vector>

#include "base/files/Files.h"
#include "base/json/JsonExtensions.h"
#include "base/text/ParseNumber.h"
#include "battle/characters/CharactersSettings.h"
#include "battle/characters/EntityConfig.h"
#include "battle/playing/BattleRecord.h"

namespace levels {
namespace {

using battle::EntityConfig;
using battle::FP;
using battle::Parameter;
using battle::QuestInfo;
using tables::Cut;
using tables::Trim;

// The gate's distance from the last mob. If it were nearer, the last mobs could pass the closed gate.
constexpr int behindLastMob = 2;
// The distance between mobs that stand side by side.
constexpr double bodyWidth = 1.8;

template <class T = double>
T Number(int line, std::string_view text) {
    const auto number = base::ParseNumber<T>(text);
    if (!number || !(*number >= -1000 && *number <= 10'000))
        throw TableError(line, "'" + std::string(text) + "' is no valid number here");
    return *number;
}

std::string_view NextWord(std::string_view& text) {
    text = Trim(text);
    return Cut(text, ' ');
}

// The health of a unit: a number, or a percentage of the usual health of its kind.
class Health {
public:
    Health() = default;
    Health(int line, std::string_view text) : isShare(text.ends_with('%')) {
        if (isShare) text.remove_suffix(1);
        value = FP(Number(line, text));
        if (value <= 0) throw TableError(line, "The health has to be above 0");
    }
    void GiveTo(EntityConfig& unit) const {
        if (value == 0) return;
        unit.SetCustomValue(Parameter::health_amount,
                            isShare ? unit.GetHealthAmountFP() * value / FP::_100 : value);
    }

private:
    FP value;
    bool isShare = false;
};

struct Strength {
    std::optional<int32_t> level;
    Health health;

    void GiveTo(EntityConfig& unit) const {
        unit.level = level.value_or(unit.level);
        health.GiveTo(unit);
    }
};

// Several mobs of a kind, side by side.
struct Mobs {
    std::string_view kind;
    int32_t number = 1;
    double distance = 0, left = 0, right = 0, apart = 0;
    Strength strength;
};

std::shared_ptr<EntityConfig> MakeUnit(int line, std::string_view kind, std::string id) {
    if (!battle::CharactersSettings::GetLocalCharacterSettings(kind))
        throw TableError(line, "There is no " + std::string(kind));
    return std::make_shared<EntityConfig>(kind, 0, id);
}

Mobs ReadMobs(int line, std::string_view content, const Strength& strength) {
    std::string_view who = Cut(content, ',');
    Mobs mobs;
    mobs.strength = strength;
    mobs.distance = Number(line, NextWord(who));
    mobs.kind = NextWord(who);
    if (!Trim(who).empty()) {
        mobs.number = Number<int32_t>(line, mobs.kind);
        mobs.kind = Trim(who);
        if (mobs.number < 1) throw TableError(line, "The number of mobs has to be 1 or more");
    }
    mobs.right = mobs.number == 2 ? 1 : (mobs.number - 1) * bodyWidth / 2;
    mobs.left = -mobs.right;
    while (!content.empty()) {
        std::string_view value = Trim(Cut(content, ','));
        const std::string_view key = NextWord(value);
        if (key == "x") {
            mobs.left = mobs.right = Number(line, NextWord(value));
            if (!value.empty()) mobs.right = Number(line, Trim(value));
        } else if (key == "apart") {
            mobs.apart = Number(line, Trim(value));
        } else if (key == "health") {
            mobs.strength.health = Health(line, Trim(value));
        } else {
            throw TableError(line, "Unknown setting of mobs: " + std::string(key));
        }
    }
    return mobs;
}

void Place(int line, const Mobs& mobs, QuestInfo& level) {
    for (int32_t i = 0; i < mobs.number; i++) {
        auto mob = MakeUnit(line, mobs.kind, "mob" + std::to_string(level.entities.Count() + 1));
        const double step = mobs.number > 1 ? (mobs.right - mobs.left) / (mobs.number - 1) : 0;
        mob->position = {FP(mobs.left + i * step), FP(mobs.distance + i * mobs.apart)};
        mob->rotation = {-1, 0};
        mobs.strength.GiveTo(*mob);
        level.levelDistance = std::max(level.levelDistance, mob->position.Y + behindLastMob);
        level.entities.Add(std::move(mob));
    }
}

// Copies a level and its units, because changes to one level mustn't affect others that are made from it.
std::shared_ptr<QuestInfo> Copy(const QuestInfo& other) {
    auto level = other.Clone();
    for (battle::Configs* units : {&level->entities, &level->entitiesInGroups})
        for (int32_t i = 0; i < units->Count(); i++) (*units)[i] = (*units)[i]->Clone();
    return level;
}

std::shared_ptr<QuestInfo> Begin(const std::string& place, const Levels& levels) {
    if (const auto other = levels.find(place); other != levels.end()) return Copy(*other->second);
    auto level = std::make_shared<QuestInfo>();
    level->mapName = place;
    level->energyMultiplier = 100;
    level->heroesLimit = -1;
    return level;
}

void LetOnlyFight(int line, std::string_view heroes, QuestInfo& level) {
    level.useHeroesFromInventory = true;
    while (!heroes.empty()) {
        const std::string_view name = NextWord(heroes);
        level.debugHeroes.Add(MakeUnit(line, name, "hero" + std::to_string(level.debugHeroes.Count() + 1)));
        if (!battle::HeroUtils::IsHero(*level.debugHeroes[level.debugHeroes.Count() - 1]))
            throw TableError(line, std::string(name) + " is no hero");
    }
    level.heroesLimit = level.debugHeroes.Count();
}

// Reads the settings of a level. Returns the strength of the mobs that follow.
Strength ReadSettings(int line, std::string_view content, QuestInfo& level) {
    Strength strength;
    while (!content.empty()) {
        std::string_view value = Trim(Cut(content, ','));
        const std::string_view key = NextWord(value);
        if (key == "gold") {
            level.condition3Stars = Number<int32_t>(line, Trim(value));
        } else if (key == "level") {
            strength.level = Number<int32_t>(line, Trim(value));
        } else if (key == "health") {
            strength.health = Health(line, Trim(value));
        } else if (key == "heroesLimit") {
            level.heroesLimit = Number<int32_t>(line, Trim(value));
        } else if (key == "heroes") {
            LetOnlyFight(line, Trim(value), level);
        } else {
            throw TableError(line, "Unknown setting of a level: " + std::string(key));
        }
    }
    for (const battle::Configs& units : {level.entities, level.entitiesInGroups})
        for (const auto& unit : units) strength.GiveTo(*unit);
    return strength;
}

}  // namespace

Levels ReadWritten(const std::filesystem::path& folder) {
    Levels written;
    for (const auto& file : std::filesystem::directory_iterator(folder)) {
        if (file.path().extension() != ".json") continue;
        const std::string name = file.path().stem();
        const auto record = battle::ReadBattleRecord(base::ReadFile(file.path()), name);
        if (record->questInfo->IsCampaignQuest()) written[name] = record->questInfo;
    }
    return written;
}

std::string WriteLevel(QuestInfo& level) {
    base::JsonWriter writer;
    base::WriteObject(writer, [&] { level.Serialize(writer); });
    return writer.ToIndentedString();
}

void ReadTable(std::string_view text, Levels& levels) {
    QuestInfo* level = nullptr;
    Strength strength;
    tables::ForEachLine(text, [&](int line, bool isIndented, std::string_view content) {
        if (isIndented) {
            if (!level) throw TableError(line, "These mobs don't belong to a level");
            return Place(line, ReadMobs(line, content, strength), *level);
        }
        const std::string name(Trim(Cut(content, ':')));
        if (levels.contains(name)) throw TableError(line, name + " occurs twice");
        const std::string place(Trim(Cut(content, ',')));
        if (place.empty()) throw TableError(line, name + " has no map");
        level = (levels[name] = Begin(place, levels)).get();
        strength = ReadSettings(line, content, *level);
    });
}

}  // namespace levels
