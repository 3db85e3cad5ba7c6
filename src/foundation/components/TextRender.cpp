/*
 * A disabled camera draws a text into a texture on demand. Creation connects the camera to the
 * texture, after which each SetText overwrites the picture, so users of one instance share its
 * latest text.
 */
#include "foundation/components/TextRender.h"

#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/types/DefineType.h"

namespace foundation {

ENGINE_TYPE(TextRender);
ENGINE_TYPE(DistanceRender);
ENGINE_TYPE(PlaceRender);

TextRender& TextRender::Make(std::string_view name) {
    return engine::Instantiate(engine::Engine::Get().resources.Load<TextRender>(name));
}

engine::RenderTexture& TextRender::GetSrcTexture() {
    // Whoever asks first creates the texture, whether that is OnCreated or an outside caller.
    if (!texture) texture = std::make_unique<engine::RenderTexture>(256, 256);
    return *texture;
}

void TextRender::OnCreated() {
    engine::Engine::Get().scenes.Keep(GetSceneObject());
    uiCamera->targetTexture = &GetSrcTexture();
    // The camera and the canvas render only in SetText(), not in every frame.
    uiCamera->SetEnabled(false);
    canvas->SetEnabled(false);
}

void TextRender::SetText(std::string text) {
    textControl->SetText(std::move(text));
    // The canvas is enabled just for this one rendering, and the text must be set before it.
    canvas->SetEnabled(true);
    uiCamera->Render();
    canvas->SetEnabled(false);
}

}  // namespace foundation
