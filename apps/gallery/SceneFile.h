#pragma once

#include <string>

// The file of a scene: a template with additional members. They change the account, define the replies of the
// server, and name the DialogMode in which the scene's screens open over the main screen.
//     { "account": { "profile": { "clan": null } }, "replies": { "ClanGetOpen": { "list": [] } },
//       "mode": "Popup", "children": ... }
struct SceneFile {
    // If the text isn't JSON, all of it becomes the template, so that its reader reports the mistake.
    explicit SceneFile(std::string text);

    // The template, in which each line has kept its number.
    std::string scene;
    std::string account = "{}";
    std::string replies = "{}";
    std::string mode = "null";
    // How long the scene runs before --look-over checks it.
    std::string seconds = "1";
};
