/*
 * Reads the server's data into a quest and can run again on the same object, where a missing
 * "mode" keeps the old questMode while a missing "type" falls back to 0, QuestType::Quest.
 */
#include "net/campaign/Quest.h"

#include "base/json/JsonExtensions.h"

namespace net {

void Quest::Update(const base::JsonValue& data) {
    id = data["id"].AsString();
    if (const auto mode = data.Find("mode")) questMode = static_cast<QuestMode>(mode->AsInt());
    GetEnum(data, "state", state);
    GetInt(data, "completionStatus", completionStatus);
    GetInt(data, "starsForOpen", starsForOpen);
    type = static_cast<QuestType>(GetInt(data, "type", int32_t{0}));
    GetObject(data, "reward", [&](base::JsonValue value) { reward = SimpleReward(value); });
    GetObject(data, "public", [&](base::JsonValue rules) {
        GetInt(rules, "heroesLimit", heroesLimit);
        // Without this key the old list stays; an empty list in the data clears it.
        if (!rules.Find("requiredHeroes")) return;
        requiredHeroes.clear();
        GetArray(rules, "requiredHeroes",
                 [&](base::JsonValue hero) { requiredHeroes.emplace_back(hero.AsString()); });
    });
    GetString(data, "name", name);
}

}  // namespace net
