#pragma once

#include <string>

#include "engine/graphics/Texture.h"
#include "engine/routines/Routine.h"
#include "engine/scene/Component.h"

namespace net {

// Shows a player's picture from the social network. If its address has expired, a new one is requested once.
// Only visible in debug mode.
class FBAvatar : public engine::Component {
public:
    void GetAvatar(std::string address, std::string playerId);

    void OnStart() override;

private:
    engine::Routine Load(std::string address);
    void ShowPicture(const std::string& bytes);
    void TryToRefreshLink();

    std::string profileId;
    bool isRefreshing = false;
    std::unique_ptr<engine::Texture> picture;

    ENGINE_CLASS(FBAvatar, (engine::Component))
};

}  // namespace net
