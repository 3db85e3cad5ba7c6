/*
 * Looks up the places on a body by the name of their object, with the body's own transform as the
 * fallback for hits and shots.
 */
#include "presentation/bodies/SocketsContainer.h"

#include "engine/scene/SceneObject.h"
#include "engine/types/DefineType.h"

namespace presentation {

ENGINE_TYPE(SocketsContainer);

engine::Transform* SocketsContainer::GetSocket(std::string_view name) const {
    for (const auto& socket : sockets)
        if (socket && socket->GetSceneObject().name == name) return socket.Get();
    return nullptr;
}

engine::Transform& SocketsContainer::GetHitSocket() const {
    // The first name that is found wins, and case matters, so "chest" and "Chest" are different
    // sockets.
    for (const char* name : {"Bullet_Damage", "chest", "Gchest", "Chest", "Base HumanPelvis"})
        if (engine::Transform* const socket = GetSocket(name)) return *socket;
    return GetTransform();
}

engine::Transform& SocketsContainer::GetBulletSocket() const {
    engine::Transform* const socket = weaponSocketName.empty() ? nullptr : GetSocket(weaponSocketName);
    return socket ? *socket : GetTransform();
}

void SocketsContainer::FindSockets() {
    for (auto& socket : sockets) {
        if (!socket) continue;
        const auto* found = GetSceneObject().FindDeepChild(socket->GetSceneObject().name);
        // A socket without a namesake becomes null, which GetSocket() passes over.
        socket = found ? &found->GetTransform() : nullptr;
    }
}

}  // namespace presentation
