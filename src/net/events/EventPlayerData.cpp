/*
 * Resolves the player of a ranking row to a profile, either built from a full object or looked up
 * by id in the current account.
 */
#include "net/events/EventPlayerData.h"

#include "base/json/JsonExtensions.h"
#include "net/account/Account.h"
#include "net/account/Profile.h"

namespace net {
namespace {

std::shared_ptr<Profile> FindProfile(std::string_view id) {
    const auto& account = Account::Instance;
    if (!account) return nullptr;
    // The account's own id is compared first, since that profile is held apart from the shared
    // ones.
    return id == account->id ? account->profile : account->sharedProfiles->GetProfileByID(id);
}

}  // namespace

std::string EventPlayerData::GetID() const { return Profile ? Profile->id : std::string(); }

void EventPlayerData::UpdateData(const base::JsonValue& data) {
    const auto profile = data.Find("profile");
    if (!profile) return;
    if (profile->Type() == base::JsonType::Object) {
        Profile = std::make_shared<net::Profile>(*profile);
    } else if (profile->Type() == base::JsonType::String) {
        // Assigned only after a successful lookup, since a null result would wipe the current
        // profile.
        if (auto known = FindProfile(profile->AsString())) Profile = std::move(known);
    }
}

}  // namespace net
