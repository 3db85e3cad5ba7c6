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

// What a tap on a player leads to: his profile, unless the row was closed before the server has answered.
// Nothing happens while it owes any answer.
void OpenProfile(std::string_view id, engine::Component& row, TypeOpen from = TypeOpen::None);
void ShowProfile(const std::shared_ptr<net::ProfileFullInfo>& info, TypeOpen from = TypeOpen::None);
void ShowOwnProfile();

}  // namespace meta
