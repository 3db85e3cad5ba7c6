#include "ui/emoji/EmojiSupport.h"

#include "engine/types/DefineType.h"
#include "ui/emoji/EmojiAssetManager.h"

namespace ui {

ENGINE_TYPE(EmojiSupport);

void EmojiSupport::OnCreated() {
    auto* const text = GetSceneObject().FindComponent<engine::Text>();
    if (!text) return;
    EmojiAssetManager::Instance().HookText(*text);
    if (autoUpdate) text->SetPreprocessor(this);
}

std::string EmojiSupport::PreprocessText(const std::string& text) {
    return EmojiAssetManager::Instance().Process(text).text;
}

}  // namespace ui
