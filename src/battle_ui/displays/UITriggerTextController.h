/*
 * Declares the announcement types and the component that displays them with red or white artwork.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/canvas/Image.h"
#include "engine/text/Text.h"

namespace battle_ui {

// BossAttack and Danger share one look.
enum class UITriggerType { BossAttack, Checkpoint, NewRecord, Danger, SaveGold };

// Shows announcements across the screen, such as the attack of a boss.
class UITriggerTextController : public engine::Component {
public:
    // Does nothing for UITriggerType::NewRecord.
    void Activate(UITriggerType type, const std::string& text);

private:
    engine::Ref<engine::Animator> animator;
    // A call puts its text in one of these: secondaryText for checkpoints, mainText for the other
    // announcements.
    engine::Ref<engine::Text> mainText, secondaryText;
    engine::Ref<engine::Material> redTextMaterial, whiteTextMaterial;
    // All lines get the same sprite, and so do all glows.
    std::vector<engine::Ref<engine::Image>> lines, glows;
    // Lines and glows change color together, independently of the text: a checkpoint has white
    // lines but red text.
    engine::Ref<engine::Sprite> LineRed, GlowRed, LineWhite, GlowWhite;

    ENGINE_CLASS(UITriggerTextController, (engine::Component),
                 (animator, mainText, secondaryText, redTextMaterial, whiteTextMaterial, lines, glows,
                  LineRed, GlowRed, LineWhite, GlowWhite))
};

}  // namespace battle_ui
