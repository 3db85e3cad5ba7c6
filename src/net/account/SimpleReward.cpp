/*
 * Handles the amounts of a reward through one table that every method here walks, so an amount
 * added to the table is read, written, merged and tested without further changes. Damage and
 * Medals aren't in it, so a reward that holds only those counts as empty.
 */
#include "net/account/SimpleReward.h"

#include <algorithm>

#include "base/json/JsonExtensions.h"

namespace net {
namespace {

// The key names the amount in JSON, and earned names it in the map that GetEarned fills.
struct Amount {
    int32_t SimpleReward::*value;
    const char* key;
    const char* earned;
};

constexpr Amount amounts[] = {
    {&SimpleReward::Gems, "gems", "Gems"},
    {&SimpleReward::Exp, "exp", "exp"},
    {&SimpleReward::Gold, "gold", "Gold"},
    {&SimpleReward::Stars, "stars", "Stars"},
    {&SimpleReward::Rating, "rating", "ArenaPointsRating"},
    {&SimpleReward::Crown, "crow", "ArenaPointsCrown"},
    {&SimpleReward::ChestKey, "chestKeys", "ChestKey"},
    {&SimpleReward::NY, "ny", "NY"},
    {&SimpleReward::SV, "sv", "SV"},
};

}  // namespace

void SimpleReward::Deserialize(const base::JsonValue& data) {
    for (const Amount& amount : amounts) GetInt(data, amount.key, this->*amount.value);
}

void SimpleReward::Serialize(base::JsonWriter& writer) const {
    for (const Amount& amount : amounts) WriteProperty(writer, amount.key, this->*amount.value);
}

void SimpleReward::GetEarned(std::map<std::string, int64_t>& earned) const {
    for (const Amount& amount : amounts) {
        // Assigns instead of adding: if the map already holds 10 for Gold and this reward has 5,
        // the entry becomes 5.
        if (this->*amount.value != 0) earned[amount.earned] = this->*amount.value;
    }
}

void SimpleReward::Merge(const SimpleReward& other) {
    for (const Amount& amount : amounts) this->*amount.value += other.*amount.value;
}

bool SimpleReward::IsEmpty() const {
    return std::ranges::all_of(amounts, [&](const Amount& amount) { return this->*amount.value == 0; });
}

}  // namespace net
