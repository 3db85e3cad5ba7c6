#pragma once

#include "engine/text/Text.h"

namespace ui {

// Lets the text on its object show emoji.
class EmojiSupport : public engine::Component, public engine::ITextPreprocessor {
public:
    std::string PreprocessText(const std::string& text) override;

    void OnCreated() override;

private:
    // Whether this component processes the text. If not, EmojiAssetManager has to process it first.
    bool autoUpdate = false;
    engine::Ref<engine::Text> textComponent;

    ENGINE_CLASS(EmojiSupport, (engine::Component, engine::ITextPreprocessor), (autoUpdate))
};

}  // namespace ui
