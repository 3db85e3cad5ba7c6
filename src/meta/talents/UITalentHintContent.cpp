/*
 * Fills the hint for a talent with its caption, descriptions, points and remaining time. Init
 * gathers the values and passes optional texts on, and SetLine hides a line that has nothing to
 * say. The layout is finished last, once all texts are set.
 */
#include "meta/talents/UITalentHintContent.h"

#include <fmt/format.h>

#include "engine/layout/LayoutRebuilder.h"
#include "engine/types/DefineType.h"
#include "foundation/CommonConstants.h"
#include "foundation/FontLoader.h"
#include "foundation/formatting/Terms.h"
#include "foundation/formatting/Utils.h"

namespace meta {

ENGINE_TYPE(UITalentHintContent);

void UITalentHintContent::Init(const net::Talent& talent) {
    // Talents have the same colors as heroes' qualities, but without the first one.
    const int32_t look = talent.Quality() + 1;
    const auto* const fonts = foundation::FontLoader::Instance();
    // Quality 1 gets the material and color of look 2. From quality 3 on the color is white, and
    // the highest quality also shines. Without a font loader the caption keeps its present
    // material.
    SetCaption(fonts ? fonts->GetMaterialForList(look) : nullptr,
               talent.Quality() >= 3 ? engine::white : foundation::CommonConstants::GetAbilityColor(look),
               talent.Quality() == net::Talent::MaxQuality, talent.GetCaption());
    SetDescription(talent.GetDescription());
    SetDescriptionForNext(talent.IsMaxLevel() ? std::nullopt : talent.GetDescriptionForNext());
    // A locked talent that requires 5 shows "0/5", whatever Current returns.
    amountText->SetText(talent.IsMaxLevel() ? foundation::Terms::Say("MAX_CARD")
                                            : fmt::format("{}/{}", talent.IsLocked() ? 0 : talent.Current(),
                                                          talent.Required()));
    SetLine(*resettableText, talent.HasActiveTime()
                                 ? foundation::Terms::Translate(
                                       "TALENTS/RESETTABLE_TALENT", "{0}",
                                       foundation::Utils::FormatTimeRemaining(
                                           talent.ActiveTime(), foundation::Utils::TimeFormat::DayTimeShort))
                                 : std::nullopt);
    // Finish the layout now, because the bubble measures the content next.
    engine::FinishLayout(GetRect());
}

void UITalentHintContent::SetCaption(engine::Material* material, const engine::Color& color, bool isShining,
                                     const std::optional<std::string>& text) {
    if (material) caption->SetMaterial(material);
    caption->SetColor(color);
    captionShineEffect->SetEnabled(isShining);
    SetLine(*caption, text);
}

// The text is cleared as well as hidden, so nothing remains of a talent shown before.
void UITalentHintContent::SetLine(engine::Text& line, const std::optional<std::string>& text) {
    line.GetSceneObject().SetActive(text && !text->empty());
    line.SetText(text.value_or(""));
}

}  // namespace meta
