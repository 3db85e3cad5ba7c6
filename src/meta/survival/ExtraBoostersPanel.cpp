/*
 * Assigns the available tournament boosters to a fixed set of buttons and hides the buttons left
 * over. Each button remembers its booster, and a tap turns that into a hint with the numbers from
 * the booster's config.
 */
#include "meta/survival/ExtraBoostersPanel.h"

#include <fmt/format.h>

#include <cmath>

#include "base/text/EnumNames.h"
#include "base/text/Words.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "net/account/Account.h"
#include "net/boosters/BoostersManager.h"
#include "ui/controls/RectTransformExtension.h"

using battle::BoosterConfig;

namespace meta {

ENGINE_TYPE(ExtraBoosterButton);
ENGINE_TYPE(ExtraBoostersPanel);

// The name of the enum value is the key of the sprite here and of the text in OnClick, so renaming
// a value means renaming both.
void ExtraBoosterButton::UpdateData(battle::GlobalAbilityEnum booster) {
    ability = booster;
    image->SetSprite(boosterSprites->GetSprite(base::EnumName(booster)));
}

void ExtraBoosterButton::OnClick() {
    const auto term = fmt::format("EFFECT/DESC_{}", base::EnumName(ability));
    std::string message = foundation::Terms::Say(term);
    // Without a config the hint still opens, with its placeholders left as they are.
    if (const BoosterConfig* const config = net::Account::Instance->boostersManager->Configs.Find(ability)) {
        base::ReplaceAll(message, "{power}", fmt::format("{}%", config->PowerValue));
        // Rounded to whole seconds: 7.4 becomes 7, and 7.5 becomes 8.
        base::ReplaceAll(message, "{duration}", std::to_string(std::lround(config->DurationSeconds())));
    }
    engine::Instantiate(hintTemplate)
        .Initialize(message, ui::RectTransformExtension::GetScreenRectWithPadding(*hintContainer), false);
}

void ExtraBoostersPanel::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    constexpr int32_t ofTournament = 1;
    // The next button to fill. With three buttons and two matching boosters, the third is hidden
    // by the last loop; with five boosters, the last two in the order of Configs are left out.
    auto free = boosters.begin();
    for (const auto& [booster, config] : net::Account::Instance->boostersManager->Configs) {
        if (free == boosters.end()) break;
        if (!config.IsAvailable || config.Type != ofTournament) continue;
        (*free)->GetSceneObject().SetActive(true);
        (*free++)->UpdateData(booster);
    }
    for (; free != boosters.end(); ++free) (*free)->GetSceneObject().SetActive(false);
}

}  // namespace meta
