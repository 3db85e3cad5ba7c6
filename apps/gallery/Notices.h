#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

// Has the notices below tell what the server says, a frame each.
class Notices : public engine::Component {
public:
    void OnUpdate() override;

private:
    // The name of an event and what it holds.
    std::vector<std::string> events;
    size_t next = 0;

    ENGINE_CLASS(Notices, (engine::Component), (events))
};
