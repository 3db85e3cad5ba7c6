/*
 * Turns JSON objects into rewards. ParseReward() finds the kind by the key that is present, then
 * Read() checks the value's form for that kind, and a value of the wrong form gives no reward.
 * ParseRewards() applies this to an array.
 */
#include "net/clans/EventRewards.h"

#include "base/json/JsonExtensions.h"

namespace net::EventRewards {
namespace {

// Links a kind of reward to its JSON key and its display name.
struct Form {
    Reward::Kind kind;
    std::string_view key;
    std::string_view name;
};

// If the data has several of these keys, the first one in this table counts.
constexpr Form forms[] = {
    {Reward::Kind::Chest, "chest", "Chest"}, {Reward::Kind::Stars, "stars", "Stars"},
    {Reward::Kind::Gold, "gold", "Gold"},    {Reward::Kind::Gems, "gems", "Gems"},
    {Reward::Kind::Exp, "exp", "Exp"},       {Reward::Kind::Card, "ability", "Card"},
};

using base::JsonType;

// Leaves the number untouched and returns false if the key is missing or its value isn't an
// integer.
bool ReadNumber(const base::JsonValue& data, const char* key, int32_t& number) {
    const auto value = data.Find(key, JsonType::Int);
    if (value) number = value->AsInt();
    return value.has_value();
}

bool ReadChest(const base::JsonValue& data, Reward& reward) {
    int32_t type = 0;
    const bool isWhole = ReadNumber(data, "type", type) && ReadNumber(data, "value", reward.Count);
    reward.ChestType = static_cast<foundation::ChestTypeEnum>(type);
    return isWhole;
}

bool ReadCard(const base::JsonValue& data, Reward& reward) {
    const auto hero = data.Find("hero", JsonType::String);
    // The level must be present, but may be null, which leaves Count at its default.
    if (!hero || !(data.Find("level", JsonType::Null) || ReadNumber(data, "level", reward.Count)))
        return false;
    reward.HeroName = hero->AsString();
    GetIntValue(data, "chest",
                [&](int32_t type) { reward.ChestType = static_cast<foundation::ChestTypeEnum>(type); });
    return true;
}

// Chests and cards are objects, while the other kinds are plain integers that give the count.
bool Read(const base::JsonValue& value, Reward& reward) {
    if (reward.kind == Reward::Kind::Chest)
        return value.Type() == JsonType::Object && ReadChest(value, reward);
    if (reward.kind == Reward::Kind::Card) return value.Type() == JsonType::Object && ReadCard(value, reward);
    if (value.Type() != JsonType::Int) return false;
    reward.Count = value.AsInt();
    return true;
}

}  // namespace

// Uses the kind as an index, so the rows of the table must stay in the order of Reward::Kind.
std::string_view Reward::Name() const { return forms[static_cast<size_t>(kind)].name; }

std::optional<Reward> Reward::ParseReward(const base::JsonValue& data) {
    for (const Form& form : forms) {
        const auto value = data.Find(form.key);
        if (!value) continue;
        Reward reward;
        reward.kind = form.kind;
        // The first key found decides, even if its value is bad. With "chest": 5 and "gold": 10
        // the result is empty, as a chest must be an object.
        return Read(*value, reward) ? std::optional(reward) : std::nullopt;
    }
    return std::nullopt;
}

void Reward::ParseRewards(const base::JsonValue& data, std::vector<Reward>& rewards, std::string_view key) {
    // Without an array the old rewards stay, whereas an empty array clears them.
    if (!data.Find(key, base::JsonType::Array)) return;
    rewards.clear();
    GetArray(data, key, [&](base::JsonValue entry) {
        // Unreadable entries are left out, so positions may differ from those in the data.
        if (auto reward = ParseReward(entry)) rewards.push_back(*std::move(reward));
    });
}

}  // namespace net::EventRewards
