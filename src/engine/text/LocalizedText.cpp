/*
 * Passes the term through Localization::Say to the Text on the same object.
 */
#include "engine/text/LocalizedText.h"

#include "engine/Engine.h"
#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(LocalizedText);

void LocalizedText::SetTerm(std::string value) {
    term = std::move(value);
    Show();
}

void LocalizedText::Show() {
    // Without a Text on the object, the term is just kept.
    if (auto* const text = GetSceneObject().FindComponent<Text>())
        text->SetText(Engine::Get().localization.Say(term));
}

void LocalizedText::OnFieldsLoaded() {
    if (IsCreated()) Show();
}

}  // namespace engine
