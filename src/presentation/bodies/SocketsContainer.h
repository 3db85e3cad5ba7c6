#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Transform.h"

namespace presentation {

// The sockets of a body: the places where shots start and hit effects appear.
class SocketsContainer : public engine::Component {
public:
    // Null if there is no socket of this name.
    engine::Transform* GetSocket(std::string_view name) const;
    // These two return the body's own transform if it has no such socket.
    engine::Transform& GetHitSocket() const;
    engine::Transform& GetBulletSocket() const;
    // Lets each socket refer to the object of the same name below this body.
    void FindSockets();

private:
    std::string weaponSocketName;
    std::vector<engine::Ref<engine::Transform>> sockets;

    ENGINE_CLASS(SocketsContainer, (engine::Component), (weaponSocketName, sockets, FindSockets))
};

}  // namespace presentation
