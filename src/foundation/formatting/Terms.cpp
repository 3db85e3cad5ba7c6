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

}  // namespace foundation
