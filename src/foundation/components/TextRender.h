#pragma once

#include <memory>

#include "engine/canvas/Canvas.h"
#include "engine/scene/Camera.h"
#include "engine/text/Text.h"

namespace foundation {

// Draws a text into a texture for banners and for objects in the world. Renders only when the text is set.
class TextRender : public engine::Component {
public:
    void SetText(std::string text);
    // Returns the texture that SetText() draws into. It is the same one for all texts.
    engine::RenderTexture& GetSrcTexture();

    void OnCreated() override;

protected:
    // Returns the only instance of T, which is instantiated from its template at the first call.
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

// Draws the distance of a survival run.
class DistanceRender : public TextRender {
public:
    static DistanceRender& Instance() { return GetOrMake(instance); }

private:
    static inline engine::Ref<DistanceRender> instance;

    ENGINE_CLASS(DistanceRender, (TextRender))
};

// Draws the player's rank in the survival tournament.
class PlaceRender : public TextRender {
public:
    static PlaceRender& Instance() { return GetOrMake(instance); }

private:
    static inline engine::Ref<PlaceRender> instance;

    ENGINE_CLASS(PlaceRender, (TextRender))
};

}  // namespace foundation
