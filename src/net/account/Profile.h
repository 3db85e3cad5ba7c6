#pragma once

#include <cstdint>
#include <initializer_list>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/json/JsonValue.h"
#include "base/text/DateTime.h"
#include "engine/core/Event.h"
#include "net/account/Observable.h"

namespace ui {
class WrittenText;
}

namespace net {

// The data of a player that everybody can see.
struct Profile {
    std::string id;
    // The address of the player's picture in the social network.
    std::string avatarFB;
    int32_t level = 0;
    std::string name;
    base::DateTime lastActionTime = base::MinDateTime;
    // Until this time, the player can't write in the chat.
    base::DateTime banTime = base::MinDateTime;
    bool online = false;
    std::string avatar;
    int32_t power = 0;
    int32_t nameColorIndex = 0;
    int32_t role = 0;
    std::string clanName;

    // Notifies its observers after each update of the profile.
    Observable<Profile&> observable;

    Profile() = default;
    explicit Profile(const base::JsonValue& data) { UpdateData(data); }

    // Only changes the values that the data contains.
    void UpdateData(const base::JsonValue& data);

    bool IsAdminOrModer() const { return role != 0; }
    bool IsMy() const;
    bool IsBan() const;

    // These two apply the player's name style to a label that already contains the name.
    void AdjustTextForList(const ui::WrittenText& label) const;
    void AdjustTextForChat(const ui::WrittenText& label) const;

    // Returns the account's own profile if the id is the player's, otherwise the one in "data" under one of
    // the keys, or the shared one. Null if none is found. Requires a logged-in account.
    static std::shared_ptr<Profile> TryGetProfile(std::string_view playerId, const base::JsonValue& data,
                                                  std::initializer_list<std::string_view> keys);
};

// The profiles of other players. They are updated in place, so that screens that show them notice changes.
class SharedProfiles {
public:
    const std::vector<std::shared_ptr<Profile>>& ListProfiles() const { return listProfiles; }
    bool IsInProfileCatalog(std::string_view id) const { return GetProfileByID(id) != nullptr; }
    // Returns null if the player's profile isn't known.
    std::shared_ptr<Profile> GetProfileByID(std::string_view id) const;
    void UpdateOtherProfiles(const base::JsonValue& data);

    // Raised for each profile that an update has added or changed.
    static inline engine::GuardedEvent<Profile&> profileUpdated;

private:
    std::vector<std::shared_ptr<Profile>> listProfiles;
    std::map<std::string, std::shared_ptr<Profile>, std::less<>> byId;
};

}  // namespace net
