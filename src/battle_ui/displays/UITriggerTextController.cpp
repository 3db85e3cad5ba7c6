/*
 * Dresses an announcement by its type and starts its animation. FindLook maps the type to a look,
 * and Activate applies that look to the sprites, the material and the two labels before it fires
 * the trigger.
 */
#include "battle_ui/displays/UITriggerTextController.h"

#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(UITriggerTextController);

namespace {

struct Look {
    bool hasRedLines;
    bool hasRedText;
    bool isSmall;
};

// The looks are static, so the returned pointer stays valid. Null means that the type has no
// announcement.
const Look* FindLook(UITriggerType type) {
    static constexpr Look threat{true, true, false}, checkpoint{false, true, true},
        begin{false, false, false};
    switch (type) {
        case UITriggerType::BossAttack:
        case UITriggerType::Danger:
            return &threat;
        case UITriggerType::Checkpoint:
            return &checkpoint;
        case UITriggerType::SaveGold:
            return &begin;
        default:
            return nullptr;
    }
}

}  // namespace

void UITriggerTextController::Activate(UITriggerType type, const std::string& text) {
    const Look* look = FindLook(type);
    // Leaves before anything is changed, so an earlier announcement keeps its look.
    if (!look) return;
    for (const auto& line : lines) line->SetSprite((look->hasRedLines ? LineRed : LineWhite).Get());
    for (const auto& glow : glows) glow->SetSprite((look->hasRedLines ? GlowRed : GlowWhite).Get());
    mainText->SetMaterial((look->hasRedText ? redTextMaterial : whiteTextMaterial).Get());
    // Both labels are written each time, so that the unused one doesn't keep the text of an
    // earlier call.
    mainText->SetText(look->isSmall ? "" : text);
    secondaryText->SetText(look->isSmall ? text : "");
    animator->FireNamed("trigger");
}

}  // namespace battle_ui
