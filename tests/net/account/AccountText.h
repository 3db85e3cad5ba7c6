#pragma once

#include <map>
#include <string>

namespace net {

class Account;

// Everything that an account has read from the server's documents.
struct AccountText {
    // The values of each part of the account, like "campaign" or "heroes", one per line.
    std::map<std::string, std::string> families;
    // Whether a member like "net::Quest.state" has a value anywhere.
    std::map<std::string, bool> members;
};

AccountText WriteAccount(const Account& account);

}  // namespace net
