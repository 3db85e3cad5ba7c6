/*
 * Gives a label the look that belongs to the profile's nameColorIndex; both methods share one
 * helper and differ only in the FontLoader method that picks the material.
 */
#include "engine/scene/SceneObject.h"
#include "foundation/FontLoader.h"
#include "foundation/SceneHelpers.h"
#include "net/account/Profile.h"
#include "ui/controls/WrittenText.h"
#include "ui/graphics/TextShineEffect.h"

// The style of players' names. The server sends it as nameColorIndex: 4 and 5 have materials of their own.

namespace net {
namespace {

constexpr int32_t legend = 5;

void Adjust(engine::Text& label, int32_t quality,
            engine::Material* (foundation::FontLoader::*materialFor)(int) const) {
    engine::SceneObject& object = label.GetSceneObject();
    if (quality == legend) {
        foundation::GetOrAddComponent<ui::TextShineEffect>(object).SetEnabled(true);
    } else if (auto* shine = object.FindComponent<ui::TextShineEffect>()) {
        // The label may have shown a legend name before, so the effect has to be switched off
        // again. A label that never had the component doesn't get one.
        shine->SetEnabled(false);
    }
    // Without a font loader, the label keeps its material.
    if (const auto* fonts = foundation::FontLoader::Instance())
        label.SetMaterial((fonts->*materialFor)(quality));
}

}  // namespace

void Profile::AdjustTextForList(const ui::WrittenText& label) const {
    Adjust(*label, nameColorIndex, &foundation::FontLoader::GetMaterialForList);
}

void Profile::AdjustTextForChat(const ui::WrittenText& label) const {
    Adjust(*label, nameColorIndex, &foundation::FontLoader::GetMaterialForChat);
}

}  // namespace net
