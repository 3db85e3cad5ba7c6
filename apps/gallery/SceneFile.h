#pragma once

#include <string>

// A scene as it is written: a template, and among its members what the scene changes in the account, what the
// server replies to its screens, and in which mode the game opens them over the main screen.
//     { "account": { "profile": { "clan": null } }, "replies": { "ClanGetOpen": { "list": [] } },
//       "mode": "Popup", "children": ... }
struct SceneFile {
    // A text that isn't JSON is all template, whose reader tells the mistake.
    explicit SceneFile(std::string text);

    // Each line stands where it stood.
    std::string scene;
    std::string account = "{}";
    std::string replies = "{}";
    std::string mode = "null";
    std::string seconds = "1";
};
