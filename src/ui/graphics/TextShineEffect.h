#pragma once

#include "engine/text/Text.h"

namespace ui {

// Lets a shine sweep over the text on the same object. Tells the material where the text is on the screen.
class TextShineEffect : public engine::RectComponent, public engine::IMaterialModifier {
public:
    engine::Material* ModifyMaterial(engine::Material* material) override;

    void OnCreated() override;
    void OnEnabled() override { MarkText(); }
    void OnLateUpdate() override { UpdateMaterial(); }
    void OnDisabled() override { MarkText(); }

private:
    void MarkText();
    void UpdateMaterial();

    engine::Ref<engine::Text> text;
    engine::Material modifiedMaterial;

    ENGINE_CLASS(TextShineEffect, (engine::RectComponent, engine::IMaterialModifier))
};

}  // namespace ui
