/*
 * Decides what the slots of a figure show. The setup pose looks up each slot's attachment in the
 * current skin and copies its picture to the slot's image, so a changed attachment appears only
 * when SetToSetupPose() runs again.
 */
#include "ui/figures/Skeleton.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(Skeleton);

namespace {

// Returns the first match or null. The pointer goes into the vector, so it is valid only until
// that reallocates.
template <class T>
T* Find(std::vector<T>& things, std::string_view name) {
    const auto found = std::ranges::find(things, name, &T::name);
    return found == things.end() ? nullptr : &*found;
}

void Show(engine::RawImage& image, const Skeleton::Attachment& attachment) {
    if (attachment.texture) {
        image.SetTexture(attachment.texture.Get());
        image.SetUvRect({0, 0, 1, 1});
    } else if (attachment.sprite) {
        const glm::vec4 uv = attachment.sprite->GetOuterUv();
        image.SetTexture(attachment.sprite->texture.Get());
        // The sprite gives two corners, but the image takes a corner and a size: (0.25, 0.5, 0.75,
        // 1) becomes (0.25, 0.5, 0.5, 0.5).
        image.SetUvRect({uv.x, uv.y, uv.z - uv.x, uv.w - uv.y});
    }
}

}  // namespace

Skeleton::Attachment& Skeleton::GetAttachment(std::string_view skin, std::string_view slot,
                                              std::string_view name) {
    if (Skin* found = Find(skins, skin))
        for (Attachment& attachment : found->attachments)
            if (attachment.slot == slot && attachment.name == name) return attachment;
    throw std::out_of_range(fmt::format("The skin {} has no {} for {}", skin, name, slot));
}

void Skeleton::SetToSetupPose() {
    Skin* skin = Find(skins, skinName);
    for (const Slot& slot : slots) {
        const auto fits = [&](const Attachment& one) {
            return one.slot == slot.name && one.name == slot.attachment;
        };
        const auto* found = skin ? &skin->attachments : nullptr;
        const auto shown =
            found ? std::ranges::find_if(*found, fits) : std::vector<Attachment>::const_iterator();
        // Tests the skin first, because without one there is no valid iterator to compare. All
        // slots are hidden then.
        const bool isShown = found && shown != found->end();
        slot.image->GetSceneObject().SetActive(isShown);
        if (isShown) Show(*slot.image, *shown);
    }
}

void Skeleton::SetColor(const engine::Color& color) {
    for (const Slot& slot : slots) slot.image->SetColor(color);
}

}  // namespace ui
