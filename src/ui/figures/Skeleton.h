#pragma once

#include <boost/describe/class.hpp>
#include <string>
#include <vector>

#include "engine/canvas/RawImage.h"
#include "engine/graphics/Sprite.h"

namespace ui {

// A figure that consists of several pictures. Its bones are the objects below it, which an animator moves.
// Some of them are slots, and the skin determines what each slot shows.
class Skeleton : public engine::RectComponent {
public:
    struct Slot {
        std::string name;
        engine::Ref<engine::RawImage> image;
        std::string attachment;  // shown by SetToSetupPose()
    };
    struct Attachment {
        std::string slot;
        std::string name;
        engine::Ref<engine::Sprite> sprite;
        engine::Ref<engine::Texture> texture;  // used instead of the sprite
    };
    struct Skin {
        std::string name;
        std::vector<Attachment> attachments;
    };

    // Throws std::out_of_range for names that aren't there.
    Attachment& GetAttachment(std::string_view skin, std::string_view slot, std::string_view name);

    // Resets all slots to their attachments in the current skin.
    void SetToSetupPose();
    void SetColor(const engine::Color& color);

    void OnCreated() override { SetToSetupPose(); }

private:
    std::vector<Slot> slots;
    std::vector<Skin> skins;
    std::string skinName = "base";

    ENGINE_CLASS(Skeleton, (engine::RectComponent), (slots, skins, skinName, SetToSetupPose))
};

BOOST_DESCRIBE_STRUCT(Skeleton::Slot, (), (name, image, attachment))
BOOST_DESCRIBE_STRUCT(Skeleton::Attachment, (), (slot, name, sprite, texture))
BOOST_DESCRIBE_STRUCT(Skeleton::Skin, (), (name, attachments))

}  // namespace ui
