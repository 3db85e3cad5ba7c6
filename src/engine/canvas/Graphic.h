#pragma once

#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasUpdates.h"
#include "engine/canvas/GraphicRenderer.h"

namespace engine {

// A component on a graphic's object that may draw it with a changed copy of its material.
class IMaterialModifier {
public:
    virtual ~IMaterialModifier() = default;
    virtual Material* ModifyMaterial(Material* material) = 0;
};

// Something in an interface that is seen: it fills a mesh over its rectangle. The marks ask for the work to
// be done once before the next picture.
class Graphic : public RectComponent, public ICanvasElement {
public:
    const Color& GetColor() const { return color; }
    void SetColor(const Color& value);
    // Of the color; the rest of it stays.
    void SetAlpha(float value);
    // None is the interface's default material.
    Material* GetMaterial() const { return material.Get(); }
    void SetMaterial(Material* value);
    // The own material, or the default one of this kind of graphic.
    virtual Material& GetUsedMaterial() const;
    virtual Texture* GetMainTexture() const { return &GetWhiteTexture(); }

    // The nearest canvas above; none when there is none.
    Canvas* GetCanvas() const;
    // The rectangle, on whole pixels when the canvas wants that.
    Rect GetPixelAdjustedRect() const;
    GraphicRenderer& GetRenderer() { return renderer; }

    // Whether touches find it, seen or not.
    bool takesHits = true;
    // Whether a touch inside the rectangle counts.
    virtual bool IsHit(const glm::vec2& /*localPoint*/) const { return true; }
    // Whether masks above cut it.
    virtual bool IsMaskable() const { return false; }

    void MarkVertices();
    void MarkMaterial();
    // The layout groups above look at it anew.
    void MarkLayout();
    void MarkAll();

    SceneObject& GetElementObject() const override { return GetSceneObject(); }
    void Rebuild(CanvasStage stage) override;

    void OnEnabled() override { MarkAll(); }
    void OnDisabled() override;
    void OnParentChanged() override { MarkAll(); }
    void OnRectSizeChanged() override { MarkVertices(); }
    void FieldsSet() override;

protected:
    // Replaces what the mesh holds. One tinted quad over the rectangle, unless a subclass knows better.
    virtual void FillMesh(Mesh& mesh);
    virtual void UpdateGeometry() { FillMesh(renderer.mesh); }
    virtual void UpdateMaterial();
    // What the modifiers on the object make of a material.
    Material* ModifyMaterial(Material* used) const;

private:
    void Mark(bool& flag);

    Color color = white;
    Ref<Material> material;
    GraphicRenderer renderer;
    bool isGeometryOld = true;
    bool isMaterialOld = true;

    ENGINE_CLASS(Graphic, (RectComponent), (color, material, takesHits, SetAlpha))
};

// Is cut by the masks above it.
class MaskableGraphic : public Graphic {
public:
    bool maskable = true;
    bool IsMaskable() const override { return maskable; }

private:
    ENGINE_CLASS(MaskableGraphic, (Graphic), (maskable))
};

// The material that graphics without one are drawn with.
Material& GetDefaultMaterial();

}  // namespace engine
