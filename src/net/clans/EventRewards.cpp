#include "net/clans/EventRewards.h"

#include "base/json/JsonExtensions.h"

namespace net::EventRewards {
namespace {

struct Form {
    Reward::Kind kind;
    std::string_view key;
    std::string_view name;
};

// The first key that the data has counts.
constexpr Form forms[] = {
    {Reward::Kind::Chest, "chest", "Chest"}, {Reward::Kind::Stars, "stars", "Stars"},
    {Reward::Kind::Gold, "gold", "Gold"},    {Reward::Kind::Gems, "gems", "Gems"},
    {Reward::Kind::Exp, "exp", "Exp"},       {Reward::Kind::Card, "ability", "Card"},
};

void ReadChest(const base::JsonValue& data, Reward& reward) {
    reward.ChestType = static_cast<foundation::ChestTypeEnum>(data["type"].AsInt());
    reward.Count = data["value"].AsInt();
}

void ReadCard(const base::JsonValue& data, Reward& reward) {
    const base::JsonValue level = data["level"];
    reward.Count = level.Type() == base::JsonType::Null ? 0 : level.AsInt();
    reward.HeroName = data["hero"].AsString();
    if (const auto chest = data.Find("chest"))
        reward.ChestType = static_cast<foundation::ChestTypeEnum>(chest->AsInt());
}

}  // namespace

std::string_view Reward::Name() const { return forms[static_cast<size_t>(kind)].name; }

std::optional<Reward> Reward::ParseReward(const base::JsonValue& data) {
    for (const Form& form : forms) {
        const auto value = data.Find(form.key);
        if (!value) continue;
        Reward reward;
        reward.kind = form.kind;
        switch (form.kind) {
            case Kind::Chest:
                ReadChest(*value, reward);
                break;
            case Kind::Card:
                ReadCard(*value, reward);
                break;
            default:
                reward.Count = value->AsInt();
        }
        return reward;
    }
    return std::nullopt;
}

void Reward::ParseRewards(const base::JsonValue& data, std::vector<Reward>& rewards, std::string_view key) {
    if (!data.Find(key, base::JsonType::Array)) return;
    rewards.clear();
    GetArray(data, key, [&](base::JsonValue entry) {
        if (auto reward = ParseReward(entry)) rewards.push_back(*std::move(reward));
    });
}

}  // namespace net::EventRewards
