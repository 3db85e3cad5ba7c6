#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <string>

// What the command line of the client asks for.
struct ClientOptions {
    // host:port; the production preset without it.
    std::string server;
    // Keeps the log-in, the settings, and a battle that was interrupted.
    std::string home;
    std::optional<std::string> script;
    std::string folder = ".";
    glm::ivec2 size{540, 960};
};

// Throws std::invalid_argument with one line that says what is wrong.
ClientOptions ParseClientOptions(int argc, char** argv);

// How the program is called.
extern const char* const clientUsage;
