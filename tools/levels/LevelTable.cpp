#include "LevelTable.h"

#include <algorithm>
#include <optional>
#include <set>
#include <vector>

#include "../characters/ParameterType.h"
#include "base/files/Files.h"
#include "base/json/JsonExtensions.h"
#include "base/text/EnumNames.h"
#include "base/text/ParseNumber.h"
#include "battle/ai/AiType.h"
#include "battle/characters/CharactersSettings.h"
#include "battle/characters/EntityConfig.h"
#include "battle/playing/BattleRecord.h"
#include "battle/stepping/SimulationEvents.h"

namespace levels {
namespace {

using battle::EntityConfig;
using battle::FP;
using battle::GameTriggerEvent;
using battle::Parameter;
using battle::QuestInfo;
using tables::Cut;
using tables::Trim;

// The gate's distance from the last mob. If it were nearer, the last mobs could pass the closed gate.
constexpr int behindLastMob = 2;
// The same for a boss, who would otherwise stand with its back in the gate.
constexpr int behindLastBoss = 12;
// How far before a boss "The boss attacks!" is announced: the banner appears when the boss comes into view.
constexpr int bannerDistance = 30;
// The distance between mobs that stand side by side.
constexpr double bodyWidth = 1.8;
// The parameters that "bursts" sets besides the damage.
constexpr std::pair<Parameter, std::string_view> bursting[] = {{Parameter::ai_type, "GoblinSuicide"},
                                                               {Parameter::run_speed, "6"},
                                                               {Parameter::explosion_distance, "1.5"},
                                                               {Parameter::suicide, ""},
                                                               {Parameter::damage_radius, "3"}};
// How often a boss calls the next of its groups, in steps: every fifteen seconds.
constexpr int summonPeriod = 480;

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

// Refuses a second setting of the same name, which would silently replace the first one.
void CheckNew(int line, std::string_view key, std::set<std::string_view>& seen) {
    if (!seen.insert(key).second) throw TableError(line, std::string(key) + " occurs twice");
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
    // Parameters that differ from those of the kind.
    std::vector<std::pair<Parameter, std::string>> own;
    // The mobs that join a boss, such as "2 Hound". Every fifteen seconds the next of these groups comes.
    std::vector<std::string> summoned;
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
    std::set<std::string_view> seen;
    while (!content.empty()) {
        std::string_view value = Trim(Cut(content, ','));
        const std::string_view key = NextWord(value);
        if (key != "summons") CheckNew(line, key, seen);
        if (key == "x") {
            mobs.left = mobs.right = Number(line, NextWord(value));
            if (!value.empty()) mobs.right = Number(line, Trim(value));
        } else if (key == "apart") {
            mobs.apart = Number(line, Trim(value));
        } else if (key == "health") {
            mobs.strength.health = Health(line, Trim(value));
        } else if (key == "summons") {
            mobs.summoned.emplace_back(Trim(value));
        } else if (key == "bursts") {
            CheckNew(line, "damage", seen);
            // At the front, so that the other settings of the line override them, wherever "bursts" stands.
            mobs.own.insert(mobs.own.begin(), std::begin(bursting), std::end(bursting));
            mobs.own.emplace_back(Parameter::damage, Trim(value));
        } else if (const auto parameter = battle::FindParameter(key)) {
            mobs.own.emplace_back(*parameter, Trim(value));
        } else {
            throw TableError(line, "Unknown setting of mobs: " + std::string(key));
        }
    }
    return mobs;
}

// Reads a parameter as the table of characters writes it.
void SetParameter(int line, EntityConfig& unit, Parameter parameter, std::string_view text) {
    using characters::ParameterType;
    switch (characters::TypeOf(parameter)) {
        case ParameterType::Number:
            return unit.SetCustomValue(parameter, FP(Number(line, text)));
        case ParameterType::Time:
        case ParameterType::Steps:
            if (text.ends_with('t')) text.remove_suffix(1);
            return unit.SetCustomValue(parameter, Number<int32_t>(line, text));
        case ParameterType::Count:
            return unit.SetCustomValue(parameter, Number<int32_t>(line, text));
        case ParameterType::Behaviour: {
            const auto type = base::EnumFromName<battle::AiType>(text);
            if (!type) throw TableError(line, "There is no behaviour " + std::string(text));
            return unit.SetCustomValue(parameter, static_cast<int32_t>(*type));
        }
        case ParameterType::Flag:
            // A flag without a value is true, as in the table of characters.
            if (!text.empty() && text != "true" && text != "false")
                throw TableError(line, "'" + std::string(text) + "' is neither true nor false");
            return unit.SetCustomValue(parameter, text != "false");
        default:
            // A portal silently skips mobs that don't exist.
            if (battle::GetParameterKey(parameter).starts_with("spawn_entity")) MakeUnit(line, text, "");
            characters::CheckName(line, parameter, text);
            return unit.SetCustomValue(parameter, std::string(text));
    }
}

// Gives a boss the mobs that it calls, from the moment when it sees the squad. They appear behind it.
void Summon(int line, const Mobs& mobs, EntityConfig& boss, QuestInfo& level) {
    auto trigger = std::make_shared<battle::TimeTriggerData>();
    trigger->id = "summon";
    trigger->triggerType = battle::TriggerType::Time;
    const bool lands = boss.GetName().ends_with("Dragon");
    trigger->triggerHandleEvent =
        lands ? battle::TriggerHandleEvent::OnLandingEvent : battle::TriggerHandleEvent::OnSeeEnemyEvent;
    trigger->triggerActionType = battle::TriggerActionType::SpawnByEntity;
    trigger->delay = 64;
    trigger->period = summonPeriod;
    trigger->cycled = true;
    std::string names;
    for (std::string_view who : mobs.summoned) {
        const std::string name = "g" + std::to_string(level.groups.size() + 1);
        const auto number = Number<int32_t>(line, NextWord(who));
        std::vector<std::string> ids;
        for (int32_t i = 0; i < number; i++) {
            auto unit = MakeUnit(line, Trim(who), name + "_" + std::to_string(i + 1));
            unit->position = boss.position + battle::FPVector2(FP((i - (number - 1) / 2.0) * 2.5), 5);
            unit->rotation = {-1, 0};
            mobs.strength.GiveTo(*unit);
            ids.push_back(unit->guid);
            level.entitiesInGroups.Add(std::move(unit));
        }
        level.groups.emplace_back(name, ids);
        trigger->groups.Add(name);
        names += (names.empty() ? "" : ";") + name;
    }
    if (boss.GetName() == "Ravager")
        boss.SetCustomValue(Parameter::spawn_group, names);
    else
        boss.AddTrigger("summon", trigger);
}

std::string NextId(const QuestInfo& level) { return "mob" + std::to_string(level.entities.Count() + 1); }

void Place(int line, const Mobs& mobs, QuestInfo& level) {
    for (int32_t i = 0; i < mobs.number; i++) {
        auto mob = MakeUnit(line, mobs.kind, NextId(level));
        const double step = mobs.number > 1 ? (mobs.right - mobs.left) / (mobs.number - 1) : 0;
        mob->position = {FP(mobs.left + i * step), FP(mobs.distance + i * mobs.apart)};
        mob->rotation = {-1, 0};
        mobs.strength.GiveTo(*mob);
        for (const auto& [parameter, value] : mobs.own) SetParameter(line, *mob, parameter, value);
        // The squad only stops for a boss whom somebody can strike. A last hero at the edge of the road
        // reaches just to the middle.
        if (mob->IsBoss() && mob->position.X != 0)
            throw TableError(line, "A boss has to stand at x 0, otherwise the squad can pass it");
        if (!mobs.summoned.empty()) Summon(line, mobs, *mob, level);
        const int behind = mob->IsBoss() ? behindLastBoss : behindLastMob;
        level.levelDistance = std::max(level.levelDistance, mob->position.Y + behind);
        level.entities.Add(std::move(mob));
    }
}

bool IsAnnounced(const EntityConfig& boss, const QuestInfo& level) {
    return std::ranges::any_of(level.entities, [&](const auto& unit) {
        const FP before = boss.position.Y - unit->position.Y;
        return unit->GetStringValue(Parameter::event) == GameTriggerEvent::bossAttack && before >= 0 &&
               before <= 2 * bannerDistance;
    });
}

// Adds the banner "The boss attacks!" before each boss, unless the level has one there.
void AnnounceBosses(QuestInfo& level) {
    const battle::Configs units = level.entities;
    for (const auto& boss : units) {
        if (!boss->IsBoss() || IsAnnounced(*boss, level)) continue;
        auto banner = std::make_shared<EntityConfig>("GameTrigger", 0, NextId(level));
        banner->position = {0, std::max(boss->position.Y - bannerDistance, FP::_1)};
        banner->rotation = {-1, 0};
        banner->SetCustomValue(Parameter::event, std::string(GameTriggerEvent::bossAttack));
        level.entities.Add(std::move(banner));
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

// The answer isn't part of the level: the program campaign fights with these classes of heroes.
void CheckAnswer(int line, std::string_view classes) {
    while (!classes.empty())
        if (const auto name = NextWord(classes); !base::EnumFromName<battle::HeroClassEnum>(name))
            throw TableError(line, "There is no class " + std::string(name));
}

// Reads the settings of a level. Returns the strength of the mobs that follow.
Strength ReadSettings(int line, std::string_view content, QuestInfo& level) {
    Strength strength;
    std::optional<int32_t> heroesLimit;
    std::set<std::string_view> seen;
    while (!content.empty()) {
        std::string_view value = Trim(Cut(content, ','));
        const std::string_view key = NextWord(value);
        CheckNew(line, key, seen);
        if (key == "gold") {
            level.condition3Stars = Number<int32_t>(line, Trim(value));
        } else if (key == "level") {
            strength.level = Number<int32_t>(line, Trim(value));
        } else if (key == "health") {
            strength.health = Health(line, Trim(value));
        } else if (key == "heroesLimit") {
            heroesLimit = Number<int32_t>(line, Trim(value));
        } else if (key == "energy") {
            level.energyMultiplier = Number<int32_t>(line, Trim(value));
        } else if (key == "heroes") {
            LetOnlyFight(line, Trim(value), level);
        } else if (key == "answer") {
            CheckAnswer(line, Trim(value));
        } else {
            throw TableError(line, "Unknown setting of a level: " + std::string(key));
        }
    }
    // "heroes" also sets the limit, wherever it stands.
    if (heroesLimit) level.heroesLimit = *heroesLimit;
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
    return writer.ToString();
}

void ReadTable(std::string_view text, Levels& levels) {
    std::vector<QuestInfo*> made;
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
        made.push_back(level);
        strength = ReadSettings(line, content, *level);
    });
    for (QuestInfo* const each : made) AnnounceBosses(*each);
}

}  // namespace levels
