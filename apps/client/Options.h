#pragma once

#include "../shared/ShowOptions.h"

// The command line options of the client.
struct ClientOptions : ShowOptions {
    // host:port; if empty, the production preset is used.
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

// Returns the help text.
std::string ClientUsage();
