#pragma once

#include <string>

#include "engine/types/Describe.h"

namespace engine {

// Data that is no component: loaded once by name and shared by everything that refers to it.
class Asset : public Object {
public:
    const std::string& GetName() const { return name; }

protected:
    virtual void OnLoaded() {}
    virtual void OnUnloaded() {}

private:
    friend class Resources;

    std::string name;

    ENGINE_CLASS(Asset, (Object))
};

}  // namespace engine
