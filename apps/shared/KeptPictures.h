#pragma once

#include <set>
#include <string>

#include "engine/core/Object.h"
#include "engine/graphics/Picture.h"

// The pictures that somebody has looked at, in tests/pictures, small ones: each moment must still look as it
// did then. With ZELVAN_KEEP_PICTURES set in the environment another one takes the place of the kept one.
class KeptPictures : public engine::Object {
public:
    // The names of the files begin so. For one that differs old, new and difference are written to the
    // folder.
    KeptPictures(std::string name, std::string folder) : name(std::move(name)), folder(std::move(folder)) {}

    // The difference is told on standard error.
    void Compare(const std::string& moment, const engine::Picture& picture);
    // To be called after the last one: nothing is kept that isn't taken any more.
    void Finish();

    bool AreSame() const { return areSame; }

private:
    void Fail(const std::string& file, const std::string& why);

    std::string name, folder;
    std::set<std::string> taken;
    bool areSame = true;
};
