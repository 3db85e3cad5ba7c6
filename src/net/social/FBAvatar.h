#pragma once

#include <string>

#include "engine/graphics/Texture.h"
#include "engine/routines/Routine.h"
#include "engine/scene/Component.h"

namespace net {

// Shows the picture that a player has in the social network. An address that doesn't work any more is asked
// for again, once. For developers alone.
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
