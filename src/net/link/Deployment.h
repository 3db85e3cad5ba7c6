#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>

namespace net {

// What differs from one publisher of the game to the next.
struct Deployment {
    // By the names of the server presets. What isn't there is this machine.
    std::map<std::string, std::string, std::less<>> hosts;
    // Where the newest version is, when the server doesn't say.
    std::string updateAddress;
    // The game's pages in social networks, for Russian readers and for all others.
    std::string socialPageRU, socialPageAll;
    // Below it lies the table of all texts, as its writers have it now.
    std::string textsAddress;
    // What translates the players' messages.
    std::string translatorAddress;
    std::string supportDeskURL;
    std::string supportDeskAppID;
    std::string supportDeskClientID;
    int64_t supportDeskIdField = 0;
    // Behind a player's number it makes the address as whom the support desk knows him.
    std::string supportMailDomain;
    // What becomes of the players' data.
    std::string privacyPolicy;
};

// Empty until a program reads one.
const Deployment& GetDeployment();
// Throws for a text that isn't JSON.
void ReadDeployment(std::string_view json);

}  // namespace net
