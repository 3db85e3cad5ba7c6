#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>

namespace net {

// The settings that differ between publishers of the game.
struct Deployment {
    // The host of each server preset. Presets without an entry use localhost.
    std::map<std::string, std::string, std::less<>> hosts;
    // The download page of the newest version, unless the server names another one.
    std::string updateAddress;
    // The game's pages in social networks: for Russian players, and for all others.
    std::string socialPageRU, socialPageAll;
    // The folder from which developers load localization.csv with the latest texts.
    std::string textsAddress;
    // The service that translates chat messages.
    std::string translatorAddress;
    std::string supportDeskURL;
    std::string supportDeskAppID;
    std::string supportDeskClientID;
    int64_t supportDeskIdField = 0;
    // Appended to the account's id, this gives the player's e-mail address at the support desk.
    std::string supportMailDomain;
    // The address of the privacy policy.
    std::string privacyPolicy;
};

// Empty until ReadDeployment() has been called.
const Deployment& GetDeployment();
// Throws if the JSON is invalid.
void ReadDeployment(std::string_view json);

}  // namespace net
