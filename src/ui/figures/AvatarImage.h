#pragma once

#include <optional>
#include <string>

#include "engine/scene/Component.h"

namespace ui {

// Shows that of its children which has the player's avatar for its name, or else the first.
class AvatarImage : public engine::Component {
public:
    void SetAvatar(const std::string& avatar);

private:
    std::optional<std::string> selected;

    ENGINE_CLASS(AvatarImage, (engine::Component), (SetAvatar))
};

}  // namespace ui
