#include "ui/emoji/EmojiSupport.h"

#include "engine/types/DefineType.h"
#include "ui/emoji/EmojiAssetManager.h"

namespace ui {

ENGINE_TYPE(EmojiSupport);

void EmojiSupport::OnCreated() {
    textComponent = GetSceneObject().FindComponent<engine::Text>();
    if (!textComponent) return;
    EmojiAssetManager::Instance().HookText(*textComponent);
    if (autoUpdate) textComponent->SetPreprocessor(this);
}

std::string EmojiSupport::PreprocessText(const std::string& text) {
    const EmojiParser::Result result = EmojiAssetManager::Instance().Process(text);
    // Without markup, the text can't contain sprite tags, but it finds the sprites by the emoji characters.
    return textComponent->IsRichText() ? result.text : text;
}

}  // namespace ui
