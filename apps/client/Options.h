#pragma once

#include "../shared/ShowOptions.h"

struct ClientOptions : ShowOptions {
    // host:port of the game server; if empty, that of the published game is used.
    std::string server;
    // The folder for the log-in, the settings, and an interrupted battle.
    std::string home;
    // host:port of the phone's store; if empty, nothing can be bought.
    std::string shop;
    // The link with which the system opened the program.
    std::string link;
};

// Erases a link from argv, because it may hold a password and other programs can read the arguments. Throws
// std::invalid_argument with a one-line message.
ClientOptions ParseClientOptions(int argc, char** argv);

std::string ClientUsage();
