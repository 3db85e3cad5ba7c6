#pragma once

#include <optional>
#include <string>

#include "engine/canvas/Image.h"
#include "foundation/tables/UnitItemSprites.h"

namespace ui {

// Shows an avatar: the child with its name, else the card of the hero with its name, else the first child.
class AvatarImage : public engine::Component {
public:
    void SetAvatar(const std::string& avatar);

private:
    // The child that shows heroes' cards. Null if only the other children are used.
    engine::Ref<engine::Image> heroImage;
    engine::Ref<foundation::UnitItemSprites> heroSprites;
    std::optional<std::string> selected;

    ENGINE_CLASS(AvatarImage, (engine::Component), (heroImage, heroSprites, SetAvatar))
};

}  // namespace ui
