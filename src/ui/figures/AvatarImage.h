#pragma once

#include <optional>
#include <string>

#include "engine/canvas/Image.h"
#include "foundation/tables/UnitItemSprites.h"

namespace ui {

// Shows that of its children which has the player's avatar for its name, the card of the hero whose name it
// is, or else the first.
class AvatarImage : public engine::Component {
public:
    void SetAvatar(const std::string& avatar);

private:
    // The child that shows any hero. None where only children are shown.
    engine::Ref<engine::Image> heroImage;
    engine::Ref<foundation::UnitItemSprites> heroSprites;
    std::optional<std::string> selected;

    ENGINE_CLASS(AvatarImage, (engine::Component), (heroImage, heroSprites, SetAvatar))
};

}  // namespace ui
