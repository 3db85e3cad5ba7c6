#include "foundation/formatting/Terms.h"

#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/types/DefineType.h"

namespace foundation {

ENGINE_TYPE(Terms);

bool Terms::SetLanguage(std::string_view code) {
    engine::Engine& engine = engine::Engine::Get();
    const auto* terms = engine.resources.Load<Terms>("Terms/" + std::string(code));
    if (!terms) return false;
    engine.localization.SetLanguage(std::string(code), terms->texts);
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
