#include "engine/text/LocalizedText.h"

#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(LocalizedText);

void LocalizedText::SetTerm(std::string value) {
    term = std::move(value);
    Show();
}

void LocalizedText::Show() {
    auto* const text = GetSceneObject().FindComponent<Text>();
    if (!text) return;
    const Localization& localization = Engine::Get().localization;
    const auto translated = localization.Translate(term);
    if (!translated && !term.empty() && !localization.GetLanguage().empty())
        LogWarning(fmt::format("There is no term \"{}\"", term));
    text->SetText(translated.value_or(term));
}

void LocalizedText::OnFieldsLoaded() {
    if (IsCreated()) Show();
}

}  // namespace engine
