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

// What everybody may see of a player.
struct Profile {
    std::string id;
    // The address of his picture in the social network.
    std::string avatarFB;
    int32_t level = 0;
    std::string name;
    base::DateTime lastActionTime = base::MinDateTime;
    // Until then he can't write in the chat.
    base::DateTime banTime = base::MinDateTime;
    bool online = false;
    std::string avatar;
    int32_t power = 0;
    int32_t nameColorIndex = 0;
    int32_t role = 0;
    std::string clanName;

    // Hears of each update.
    Observable<Profile&> observable;

    Profile() = default;
    explicit Profile(const base::JsonValue& data) { UpdateData(data); }

    // Takes over what the data holds.
    void UpdateData(const base::JsonValue& data);

    bool IsAdminOrModer() const { return role != 0; }
    bool IsMy() const;
    bool IsBan() const;

    // Writes a name, which the text holds already, in the player's style.
    void AdjustTextForList(const ui::WrittenText& label) const;
    void AdjustTextForChat(const ui::WrittenText& label) const;

    // The card of a player: the own one, that in the data under one of the keys, or the one that the account
    // knows. Needs an account.
    static std::shared_ptr<Profile> TryGetProfile(std::string_view playerId, const base::JsonValue& data,
                                                  std::initializer_list<std::string_view> keys);
};

// The cards of other players. They stay, so that whoever shows one sees what changes.
class SharedProfiles {
public:
    const std::vector<std::shared_ptr<Profile>>& ListProfiles() const { return listProfiles; }
    bool IsInProfileCatalog(std::string_view id) const { return GetProfileByID(id) != nullptr; }
    // Null when there is none.
    std::shared_ptr<Profile> GetProfileByID(std::string_view id) const;
    void UpdateOtherProfiles(const base::JsonValue& data);

    // Each card that an update touched.
    static inline engine::Event<Profile&> profileUpdated;

private:
    std::vector<std::shared_ptr<Profile>> listProfiles;
    std::map<std::string, std::shared_ptr<Profile>, std::less<>> byId;
};

}  // namespace net
