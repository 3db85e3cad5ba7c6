#pragma once

#include <memory>
#include <string_view>

namespace engine {
class Component;
}

namespace net {
class ProfileFullInfo;
}

namespace meta {

// Where a profile was opened from.
enum class TypeOpen { None, Chat, ChatPrivate };

// Requests a player's profile, and shows it if the tapped "row" is still active when the reply arrives. Does
// nothing while any other request is pending.
void OpenProfile(std::string_view id, engine::Component& row, TypeOpen from = TypeOpen::None);
void ShowProfile(const std::shared_ptr<net::ProfileFullInfo>& info, TypeOpen from = TypeOpen::None);
void ShowOwnProfile();

}  // namespace meta
