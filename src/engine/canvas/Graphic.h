#pragma once

#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasUpdates.h"
#include "engine/canvas/GraphicRenderer.h"

namespace engine {

// A component that can change the material of the graphic on the same object, by returning a changed copy.
class IMaterialModifier {
public:
    virtual ~IMaterialModifier() = default;
    virtual Material* ModifyMaterial(Material* material) = 0;
};

// A visible part of an interface, which fills a mesh over its rectangle. The Mark functions request an
// update, which happens once before the next frame is drawn.
class Graphic : public RectComponent, public ICanvasElement {
public:
    const Color& GetColor() const { return color; }
    void SetColor(const Color& value);
    void SetAlpha(float value);
    // Null for the default material of interfaces.
    Material* GetMaterial() const { return material.Get(); }
    void SetMaterial(Material* value);
    // The material that was set, or the default one for this kind of graphic.
    virtual Material& GetUsedMaterial() const;
    virtual Texture* GetMainTexture() const { return &GetWhiteTexture(); }

    // The nearest canvas above, or null.
    Canvas* GetCanvas() const;
    // The rectangle, rounded to whole pixels if the root canvas is pixelPerfect.
    Rect GetPixelAdjustedRect() const;
    GraphicRenderer& GetRenderer() { return renderer; }

    // Whether touches can hit the graphic, visible or not.
    bool takesHits = true;
    // Whether a touch at this point, which is inside the rectangle, hits the graphic.
    virtual bool IsHit(const glm::vec2& /*localPoint*/) const { return true; }
    // Whether the masks around the graphic clip it.
    virtual bool IsMaskable() const { return false; }

    void MarkVertices();
    void MarkMaterial();
    // Requests a new layout from the layout groups that contain the graphic.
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
    // Replaces the content of the mesh, by default with a quad over the rectangle in the graphic's color.
    virtual void FillMesh(Mesh& mesh);
    virtual void UpdateGeometry() { FillMesh(renderer.mesh); }
    virtual void UpdateMaterial();
    // Passes a material through the IMaterialModifiers on the object.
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

// A graphic that is clipped by the masks around it.
class MaskableGraphic : public Graphic {
public:
    bool maskable = true;
    bool IsMaskable() const override { return maskable; }

private:
    ENGINE_CLASS(MaskableGraphic, (Graphic), (maskable))
};

// The material of graphics that don't set their own.
Material& GetDefaultMaterial();

}  // namespace engine
