#pragma once

#include "engine/text/Text.h"

namespace ui {

// Lets the text on its object show emoji.
class EmojiSupport : public engine::Component, public engine::ITextPreprocessor {
public:
    std::string PreprocessText(const std::string& text) override;

    void OnCreated() override;

private:
    // Whether the text is processed here. Otherwise it has to be processed by EmojiAssetManager before.
    bool autoUpdate = false;
    engine::Ref<engine::Text> textComponent;

    ENGINE_CLASS(EmojiSupport, (engine::Component, engine::ITextPreprocessor), (autoUpdate))
};

}  // namespace ui
