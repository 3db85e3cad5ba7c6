/*
 * Fills player profiles from JSON and finds them by id. UpdateOtherProfiles changes a known
 * profile in place, so holders of its shared pointer see the new values, and enters an unknown one
 * in both the list and the id map. There, the observers of a known profile are notified first, and
 * the shared profileUpdated event follows.
 */
#include "net/account/Profile.h"

#include "base/json/JsonExtensions.h"
#include "foundation/time/Clock.h"
#include "net/account/Account.h"
#include "net/account/AccountHelper.h"

namespace net {

void Profile::UpdateData(const base::JsonValue& data) {
    GetString(data, "id", id);
    GetString(data, "avatarFB", avatarFB);
    GetString(data, "name", name);
    AccountHelper::GetLocalTime(data, "lastActionTime", lastActionTime);
    AccountHelper::GetLocalTime(data, "banTime", banTime);
    GetBool(data, "online", online);
    GetInt(data, "level", level);
    GetString(data, "avatar", avatar);
    GetInt(data, "power", power);
    GetInt(data, "color", nameColorIndex);
    GetInt(data, "roles", role);
    GetString(data, "clan", clanName);
    // Comes last so that observers find all the new values. A profile under construction has no
    // observers yet.
    observable.NotifyObservers(*this);
}

bool Profile::IsMy() const { return Account::Instance && Account::Instance->id == id; }

bool Profile::IsBan() const { return banTime > foundation::Now(); }

std::shared_ptr<Profile> Profile::TryGetProfile(std::string_view playerId, const base::JsonValue& data,
                                                std::initializer_list<std::string_view> keys) {
    const Account& account = *Account::Instance;
    for (const std::string_view key : keys) {
        if (playerId == account.id) return account.profile;
        // This is a new object that isn't entered in SharedProfiles, so later updates there don't
        // reach it.
        if (const auto found = data.Find(key)) return std::make_shared<Profile>(*found);
        if (auto known = account.sharedProfiles->GetProfileByID(playerId)) return known;
    }
    return nullptr;
}

std::shared_ptr<Profile> SharedProfiles::GetProfileByID(std::string_view id) const {
    const auto found = byId.find(id);
    return found == byId.end() ? nullptr : found->second;
}

void SharedProfiles::UpdateOtherProfiles(const base::JsonValue& data) {
    GetArray(data, [&](base::JsonValue entry) {
        auto profile = GetProfileByID(entry["id"].AsString());
        if (profile) {
            profile->UpdateData(entry);
        } else {
            profile = listProfiles.emplace_back(std::make_shared<Profile>(entry));
            // If the same id occurs again later in the array, the lookup above finds this object
            // and updates it.
            byId.emplace(profile->id, profile);
        }
        profileUpdated(*profile);
    });
}

}  // namespace net
