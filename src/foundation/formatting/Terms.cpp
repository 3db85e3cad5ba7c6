#include "foundation/formatting/Terms.h"

#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/types/DefineType.h"

namespace foundation {

ENGINE_TYPE(Terms);

bool Terms::SetLanguage(std::string_view code) {
    engine::Engine& engine = engine::Engine::Get();
    const std::string language(code);
    engine::Localization::Terms found;
    for (const std::string& name : engine.resources.GetNames("Terms/")) {
        const auto* terms = engine.resources.Load<Terms>(name);
        if (!terms) continue;
        for (const auto& [term, texts] : terms->texts)
            if (const auto text = texts.find(language); text != texts.end())
                found.emplace(term, text->second);
    }
    if (found.empty()) return false;
    engine.localization.SetLanguage(language, std::move(found));
    return true;
}

std::optional<std::string> Terms::Translate(std::string_view term, std::string_view mark,
                                            std::string_view value) {
    auto text = engine::Engine::Get().localization.Translate(term);
    if (const size_t at = text ? text->find(mark) : std::string::npos; at != std::string::npos)
        text->replace(at, mark.size(), value);
    return text;
}

}  // namespace foundation
