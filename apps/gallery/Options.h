#pragma once

#include "../shared/ShowOptions.h"

// What the command line of the gallery asks for.
struct GalleryOptions : ShowOptions {
    std::string scene;
    std::optional<std::string> home;
    std::string language = "en";
    bool isLookedOver = false;
    bool isTest = false;
};

// Throws std::invalid_argument with one line that says what is wrong.
GalleryOptions ParseGalleryOptions(int argc, char** argv);

// How the program is called.
std::string GalleryUsage();
