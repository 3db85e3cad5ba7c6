/*
 * Fills the two talent dialogs from a net::Talent, leaving captions and descriptions empty where
 * the talent has none.
 */
#include "meta/talents/TalentDialogs.h"

#include "base/text/EnumNames.h"
#include "engine/Engine.h"
#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "ui/controls/NameValidators.h"

namespace meta {

ENGINE_TYPE(UITalentNewQualityDialog);
ENGINE_TYPE(UITalentOpenedDialog);

void UITalentNewQualityDialog::Init(const net::Talent& talent) {
    const int32_t quality = talent.Quality();
    // The lowest quality, 0, has no background, so quality 3 shows backgrounds[2].
    for (size_t i = 0; i < backgrounds.size(); i++)
        backgrounds[i]->SetActive(quality == static_cast<int32_t>(i) + 1);
    if (auto* const frame = qualitySprites->GetSprite(std::to_string(quality)))
        qualityImage->SetSprite(frame);
    talentIcon->SetSprite(talentSprites->GetSpriteOrDefault(talent.Id()));
    descriptionText->SetText(talent.GetDescription().value_or(""));
    nameText->SetText(talent.GetCaption().value_or(""));
    // The name of the enumerator is itself the term: quality 2 looks up "ABILITY_EPIC". Renaming
    // or reordering the enumerators would change the text.
    const auto name =
        engine::Engine::Get().localization.Translate(base::EnumName(static_cast<QualityEnum>(quality)));
    if (name && !name->empty()) qualityText->SetText(ui::ToUpperCase(*name));
}

void UITalentOpenedDialog::Init(const net::Talent& talent) {
    caption->SetText(talent.GetCaption().value_or(""));
    std::string text = talent.GetDescription().value_or("");
    const auto next = talent.GetDescriptionForNext();
    // The preview of the next level is added in smaller type, and left out at the highest level.
    if (!talent.IsMaxLevel() && next) text += "\n\n<size=60>" + *next + "</size>";
    description->SetText(text);
    talentIcon->SetSprite(talentSprites->GetSpriteOrDefault(talent.Id()));
}

}  // namespace meta
