/*
 * Extends the shared options by those of the gallery; "home" stays empty unless a folder is given,
 * which differs from an empty path.
 */
#pragma once

#include "../shared/ShowOptions.h"

struct GalleryOptions : ShowOptions {
    std::string scene;
    std::optional<std::string> home;
    std::string language = "en";
    bool isLookedOver = false;
    bool isTest = false;
};

// Throws std::invalid_argument with a one-line message.
GalleryOptions ParseGalleryOptions(int argc, char** argv);

std::string GalleryUsage();
