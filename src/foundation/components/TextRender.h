#pragma once

#include <memory>

#include "engine/canvas/Canvas.h"
#include "engine/scene/Camera.h"
#include "engine/text/Text.h"

namespace foundation {

// Draws a text into a texture, for whatever wears it in the world or on a banner. It is drawn once for each
// text.
class TextRender : public engine::Component {
public:
    void SetText(std::string text);
    // Always the same one.
    engine::RenderTexture& GetSrcTexture();

    void OnCreated() override;

protected:
    // The one of its kind, made of a template when it is first asked for.
    template <class T>
    static T& GetOrMake(engine::Ref<T>& instance) {
        if (!instance) instance = static_cast<T*>(&Make(T::StaticType().name));
        return *instance;
    }

private:
    static TextRender& Make(std::string_view name);

    engine::Ref<engine::Camera> uiCamera;
    engine::Ref<engine::Canvas> canvas;
    engine::Ref<engine::Text> textControl;
    std::unique_ptr<engine::RenderTexture> texture;

    ENGINE_CLASS(TextRender, (engine::Component), (uiCamera, canvas, textControl))
};

// How far the squad has come.
class DistanceRender : public TextRender {
public:
    static DistanceRender& Instance() { return GetOrMake(instance); }

private:
    static inline engine::Ref<DistanceRender> instance;

    ENGINE_CLASS(DistanceRender, (TextRender))
};

// The player's place among others.
class PlaceRender : public TextRender {
public:
    static PlaceRender& Instance() { return GetOrMake(instance); }

private:
    static inline engine::Ref<PlaceRender> instance;

    ENGINE_CLASS(PlaceRender, (TextRender))
};

}  // namespace foundation
