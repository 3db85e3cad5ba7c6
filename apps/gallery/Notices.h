#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

// Passes one event per frame to the account, and updates the notifications below its object.
class Notices : public engine::Component {
public:
    void OnUpdate() override;

private:
    // The name of an event, a space, and its payload in JSON.
    std::vector<std::string> events;
    size_t next = 0;

    ENGINE_CLASS(Notices, (engine::Component), (events))
};
