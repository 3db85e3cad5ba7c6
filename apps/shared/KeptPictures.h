#pragma once

#include <set>
#include <string>

#include "engine/core/Object.h"
#include "engine/graphics/Picture.h"

// The small pictures in tests/pictures, which somebody has checked, and with which new ones are compared. If
// ZELVAN_KEEP_PICTURES is set in the environment, new pictures replace those that differ.
class KeptPictures : public engine::Object {
public:
    // The names of the kept files begin with "name". For each picture that differs, the old one, the new one
    // and their difference are written to "folder".
    KeptPictures(std::string name, std::string folder) : name(std::move(name)), folder(std::move(folder)) {}

    // Prints to standard error if the picture differs.
    void Compare(const std::string& moment, const engine::Picture& picture);
    // Has to be called after the last picture. Finds kept pictures that are no longer taken.
    void Finish();

    bool AreSame() const { return areSame; }

private:
    void Fail(const std::string& file, const std::string& why);

    std::string name, folder;
    std::set<std::string> taken;
    bool areSame = true;
};
