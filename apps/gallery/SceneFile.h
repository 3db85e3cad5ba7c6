#pragma once

#include <string>

// A scene as it is written: a template, and among its members what the scene changes in the account, and what
// the server replies to its screens.
//     { "account": { "profile": { "clan": null } }, "replies": { "ClanGetOpen": { "list": [] } }, "children":
//     ... }
struct SceneFile {
    // A text that isn't JSON is all template, whose reader tells the mistake.
    explicit SceneFile(std::string text);

    // Each line stands where it stood.
    std::string scene;
    std::string account = "{}";
    std::string replies = "{}";
};
