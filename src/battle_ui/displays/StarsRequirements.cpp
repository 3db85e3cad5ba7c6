#include "battle_ui/displays/StarsRequirements.h"

#include <fmt/format.h>

#include "battle_ui/displays/TextHint.h"
#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(StarsRequirements);
ENGINE_TYPE(TextHint);

std::string StarsRequirements::GetShare() const {
    return fmt::format("{}%", game->QuestInfo->condition3Stars);
}

void StarsRequirements::OnEnabled() { percentText->SetText(GetShare()); }

void StarsRequirements::OnClick() {
    auto explanation = engine::Engine::Get().localization.Translate("HINTS/STARS_3_REQIREMENTS");
    if (!explanation) return;
    constexpr std::string_view place = "{percent}";
    if (const size_t at = explanation->find(place); at != std::string::npos)
        explanation->replace(at, place.size(), GetShare());

    ui::BubbleBase::Settings settings;
    settings.target = target;
    settings.area = owner;
    settings.isAttachToCenterTarget = false;
    settings.preferEdgeAttach = ui::BubbleBase::Edge::Top;
    settings.targetPadding = {.top = 13, .bottom = -13};
    settings.isTryAligmentBubbleByCenterView = true;
    settings.arrowOffset = 80;
    auto& hint = ui::BubbleBase::Create<TextHint>(settings);
    hint.Set(*explanation);
    hint.SetSize();
    hint.SetBubble();
    hint.Show();
}

}  // namespace battle_ui
