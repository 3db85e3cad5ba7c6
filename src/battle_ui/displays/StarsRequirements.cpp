/*
 * Writes the gold percentage for three stars into a label, and on a tap opens a text hint with the
 * same percentage, since both take it from GetShare().
 */
#include "battle_ui/displays/StarsRequirements.h"

#include <fmt/format.h>

#include "battle_ui/displays/TextHint.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "ui/controls/KeyController.h"

namespace battle_ui {

ENGINE_TYPE(StarsRequirements);

std::string StarsRequirements::GetShare() const {
    return fmt::format("{}%", game->QuestInfo->condition3Stars);
}

void StarsRequirements::OnEnabled() {
    // Without a gold runner in the quest there is nothing to require, so the whole object
    // disappears.
    if (!game->QuestInfo->HasGoldRunner()) return GetSceneObject().SetActive(false);
    percentText->SetText(GetShare());
}

void StarsRequirements::OnClick() {
    const auto explanation =
        foundation::Terms::Translate("HINTS/STARS_3_REQIREMENTS", "{percent}", GetShare());
    // Leaves before a hint is created, so a missing translation doesn't open an empty bubble.
    if (!explanation) return;
    TextHint& hint = TextHint::Create(target.Get(), owner.Get());
    // The back key has to close the hint. Without this handler it would leave the battle.
    ui::KeyController::RegisterFirst<&TextHint::CloseHint>(ui::KeyController::escape, &hint);
    hint.Set(*explanation, false);
    hint.Open();
}

}  // namespace battle_ui
