#pragma once

#include <map>
#include <string>

namespace net {

class Account;

// All that an account holds of what the server told.
struct AccountText {
    // For each part of the game a line a value.
    std::map<std::string, std::string> families;
    // "net::Quest.state", and whether it is something anywhere.
    std::map<std::string, bool> members;
};

AccountText WriteAccount(const Account& account);

}  // namespace net
