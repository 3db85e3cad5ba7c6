/*
 * Merges the server's talents into the player's list by id: a known talent takes the new values,
 * and an unknown one is added at the end. Talents that the data leaves out stay in the list.
 */
#include "net/talents/TalentsInfo.h"

#include <algorithm>

#include "base/json/JsonExtensions.h"

namespace net {

void TalentsInfo::UpdateData(const base::JsonValue& data) {
    GetArray(data, "talentsArray", [this](base::JsonValue talent) { UpdateTalent(talent); });
    GetInt(data, "power", Power);
}

void TalentsInfo::UpdateTalent(const base::JsonValue& data) {
    GetStringValue(data, "id", [&](std::string_view id) {
        // If an id comes twice in one array, the second entry updates the talent that the first
        // one added.
        if (const auto talent = GetTalent(id))
            talent->UpdateData(data);
        else
            Talents.push_back(std::make_shared<Talent>(profile, data));
    });
}

std::shared_ptr<Talent> TalentsInfo::GetTalent(std::string_view id) const {
    const auto found = std::ranges::find(Talents, id, [](const auto& talent) { return talent->Id(); });
    return found == Talents.end() ? nullptr : *found;
}

}  // namespace net
