#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Transform.h"

namespace presentation {

// The places of a body at which shots start and hits flash up.
class SocketsContainer : public engine::Component {
public:
    // None when there is none of the name.
    engine::Transform* GetSocket(std::string_view name) const;
    // These give the body's own place when it has no such socket.
    engine::Transform& GetHitSocket() const;
    engine::Transform& GetBulletSocket() const;
    // Looks for the sockets below the body, by their names.
    void FindSockets();

private:
    std::string weaponSocketName;
    std::vector<engine::Ref<engine::Transform>> sockets;

    ENGINE_CLASS(SocketsContainer, (engine::Component), (weaponSocketName, sockets, FindSockets))
};

}  // namespace presentation
