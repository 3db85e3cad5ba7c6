#pragma once

#include "../shared/ShowOptions.h"

// What the command line of the client asks for.
struct ClientOptions : ShowOptions {
    // host:port; the production preset without it.
    std::string server;
    // Keeps the log-in, the settings, and a battle that was interrupted.
    std::string home;
    // host:port of the phone's store; without one nothing can be bought.
    std::string shop;
    // With which the system opened the program.
    std::string link;
};

// A link is wiped from the arguments, which other programs can read: it may hold a password. Throws
// std::invalid_argument with one line that says what is wrong.
ClientOptions ParseClientOptions(int argc, char** argv);

// How the program is called.
std::string ClientUsage();
