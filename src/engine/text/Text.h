#pragma once

#include <deque>

#include "engine/canvas/Graphic.h"
#include "engine/core/Event.h"
#include "engine/layout/LayoutRebuilder.h"
#include "engine/text/FontFamily.h"
#include "engine/text/TextQuads.h"
#include "engine/text/TextSprites.h"

namespace engine {

class Camera;

// May change what a text shows, before it is laid out.
class ITextPreprocessor {
public:
    virtual ~ITextPreprocessor() = default;
    virtual std::string PreprocessText(const std::string& text) = 0;
};

// A text in its rectangle. A change affects all getters immediately, but the mesh only with the next frame.
// Lengths are in the units of the canvas, positions in the space of the rectangle.
class Text : public MaskableGraphic, public ILayoutElement {
public:
    const std::string& GetText() const { return text; }
    void SetText(std::string value);
    bool IsRichText() const { return richText; }
    void SetRichText(bool value) { Set(richText, value); }
    // Null selects the default font in Letters.
    void SetFont(FontFamily* value) { Set(font, Ref(value)); }
    float GetAlpha() const { return GetColor().a; }

    // The current font size: with auto size, the largest one from minSize to maxSize at which the text fits.
    float GetFontSize() const { return Arrange().GetFontSize(); }
    void SetFontSize(float value) { Set(size, value); }
    bool HasAutoSize() const { return autoSize; }
    void SetAutoSize(bool value) { Set(autoSize, value); }
    void SetMinSize(float value) { Set(minSize, value); }
    void SetMaxSize(float value) { Set(maxSize, value); }

    void SetAlignment(TextAlignment value) { Set(alignment, value); }
    void SetAnchor(TextAnchor value) { Set(anchor, value); }
    void SetWrap(bool value) { Set(wrap, value); }
    // Whether a single line that is too long is cut and ends with dots. Has no effect on a text that wraps.
    void SetDots(bool value) { Set(dots, value); }
    // A factor on the font's own line height.
    void SetLineSpacing(float value) { Set(lineSpacing, value); }
    // Left, top, right, bottom.
    const glm::vec4& GetMargins() const { return margins; }
    void SetMargins(const glm::vec4& value) { Set(margins, value); }

    // Limits how much of the text is shown.
    void SetReveal(const TextReveal& value);

    // The text's own sheet of sprites, which is searched before the one in Letters.
    TextSprites* GetSprites() const { return sprites.Get(); }
    void SetSprites(TextSprites* value) { Set(sprites, Ref(value)); }
    void SetPreprocessor(ITextPreprocessor* value) { Set(preprocessor, Ref(value)); }

    // The width without wrapping (axis 0), or the height at the current width (axis 1), each with margins.
    float GetPreferredSize(int axis) const override;
    // The size of the text if it is laid out within this width and height, with the margins.
    glm::vec2 Measure(float width = TextLayout::unlimited, float height = TextLayout::unlimited) const;

    int GetLineCount() const { return static_cast<int>(Arrange().GetLines().size()); }
    // The index of the line's first character in the text as written, tags included.
    int GetFirstCharacter(int line) const;
    // The box around the line's letters.
    Rect GetLineRect(int line) const;
    // The box around all letters.
    Rect GetBounds() const { return Arrange().GetBounds(); }
    // The layout, for the positions of carets and single letters.
    const TextLayout& GetLayout() const { return Arrange(); }

    // The number of the link at a pixel of the screen, or -1; the camera is that of the canvas.
    int FindLink(const glm::vec2& screenPoint, const Camera* camera) const;
    // The name from the link's tag, <link=name>.
    const std::string& GetLink(int number) const;

    // Updates the mesh immediately.
    void UpdateNow();
    // Raised when the mesh shows another text.
    Event<> changed;

    Material& GetUsedMaterial() const override;
    // The text's own copy of its material.
    Material& GetFontMaterial();
    // The parts that are drawn, one for each texture.
    const std::vector<GraphicRenderer::Slot>& GetMeshes() { return GetRenderer().slots; }

    // Called when any sheet of sprites has changed.
    void FollowSprites();

protected:
    void UpdateGeometry() override;
    void UpdateMaterial() override;

private:
    // All that the shaping depends on.
    struct Source {
        std::string text;
        bool isRich = true;
        const Font* font = nullptr;
        Handle sprites, preprocessor;
        uint32_t spritesRevision = 0;

        bool operator==(const Source&) const = default;
    };
    // Triangles with one texture.
    struct Part {
        Ref<Texture> texture;
        bool isSprite;

        bool operator==(const Part&) const = default;
    };

    template <class T>
    void Set(T& field, const T& value) {
        if (field == value) return;
        field = value;
        MarkVertices();
        MarkLayout();
    }

    const std::shared_ptr<const Font>& GetFont() const;
    bool MayHoldSprites() const;
    TextSettings GetSettings() const;
    const TextLayout& Shape() const;
    const TextLayout& Arrange() const;
    ShapedText ShapeRich(RichText rich) const;
    std::unique_ptr<TextLayout> Shorten(const TextSettings& settings, const Rect& rect) const;
    Mesh& FindMesh(const Part& part);
    void FillSlots();

    std::string text;
    Ref<FontFamily> font;
    float size = 36;
    bool autoSize = false;
    float minSize = 18;
    float maxSize = 72;
    TextAlignment alignment = TextAlignment::Left;
    TextAnchor anchor = TextAnchor::Top;
    bool wrap = true;
    bool dots = false;
    bool richText = true;
    float lineSpacing = 1;
    glm::vec4 margins{0};
    Ref<TextSprites> sprites;

    Ref<ITextPreprocessor> preprocessor;
    TextReveal reveal;

    mutable TextLayout layout;
    mutable Source shaped;
    mutable bool isShaped = false;
    mutable bool isChangeUntold = false;
    // The layout of a text that is cut to fit, with dots at its end; null when it isn't cut.
    mutable std::unique_ptr<TextLayout> shortened;
    mutable bool isArranged = false;
    mutable bool arrangedWithDots = false;
    mutable TextSettings arrangedWith;
    mutable Rect arrangedIn;

    std::unique_ptr<Material> ownMaterial;
    Ref<Material> lettersMaterial;
    std::vector<Part> parts;
    // The meshes of the parts after the first one, which uses the mesh of the renderer.
    std::deque<Mesh> furtherMeshes;

    ENGINE_CLASS(Text, (MaskableGraphic, ILayoutElement),
                 (text, font, size, autoSize, minSize, maxSize, alignment, anchor, wrap, dots, richText,
                  lineSpacing, margins, sprites, SetText, SetFontSize))
};

// Shows only the first characters of the Text on its object, counted like CountVisible().
class TextLimiter : public Component {
public:
    void SetVisible(int value);
    // The opacity of the last character that is shown, from 0 to 255.
    void SetLastAlpha(int value);

    void OnEnabled() override { Apply(); }
    void OnDisabled() override;

private:
    void OnFieldsLoaded() override;
    void Apply();

    int visible = 0;
    int lastAlpha = 255;

    ENGINE_CLASS(TextLimiter, (Component), (visible, lastAlpha, SetVisible))
};

// The material of texts without one of their own.
Material& GetDefaultTextMaterial();

}  // namespace engine
