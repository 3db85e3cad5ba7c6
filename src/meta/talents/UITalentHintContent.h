/*
 * Declares the content of a talent's hint bubble. Init takes the talent to be explained, and the
 * public setters then allow the caption and the two description lines to be replaced one at a
 * time.
 */
#pragma once

#include <optional>

#include "engine/text/Text.h"
#include "net/talents/Talent.h"
#include "ui/graphics/TextShineEffect.h"

namespace meta {

// The content of the bubble that explains a talent.
class UITalentHintContent : public engine::RectComponent {
public:
    void Init(const net::Talent& talent);
    void SetCaption(engine::Material* material, const engine::Color& color, bool isShining,
                    const std::optional<std::string>& text);
    // A line without text is hidden.
    void SetDescription(const std::optional<std::string>& text) { SetLine(*description, text); }
    void SetDescriptionForNext(const std::optional<std::string>& text) { SetLine(*descriptionForNext, text); }

private:
    // Static, because it works only on the line it is given; both description setters go through
    // it and so treat a missing text alike.
    static void SetLine(engine::Text& line, const std::optional<std::string>& text);

    engine::Ref<engine::Text> caption, description, descriptionForNext, amountText, resettableText;
    engine::Ref<ui::TextShineEffect> captionShineEffect;

    ENGINE_CLASS(UITalentHintContent, (engine::RectComponent),
                 (caption, description, descriptionForNext, amountText, resettableText, captionShineEffect))
};

}  // namespace meta
