#pragma once

#include <vector>

#include "engine/scene/WorldRenderer.h"
#include "engine/tweens/Curve.h"

namespace engine {

enum class LineTexture { Stretch, Repeat };
BOOST_DESCRIBE_ENUM(LineTexture, Stretch, Repeat)

// The look of a line or trail.
struct LineLook {
    float width = 0.1f;
    Curve widthAlong;           // factor on the width, from the first point (0) to the last (1)
    std::vector<Color> colors;  // evenly spread along the line
    LineTexture texture = LineTexture::Stretch;
    float repeatLength = 1;  // length of one copy of the texture with LineTexture::Repeat

    // Builds a strip that runs along the points and faces the camera.
    void Build(Mesh& mesh, const std::vector<glm::vec3>& points, const CameraView& view) const;
};
BOOST_DESCRIBE_STRUCT(LineLook, (), (width, widthAlong, colors, texture, repeatLength))

// A line through points in the world.
class LineRenderer : public WorldRenderer {
public:
    // Without points nothing is drawn.
    void SetPoints(std::vector<glm::vec3> value) { points = std::move(value); }
    const std::vector<glm::vec3>& GetPoints() const { return points; }

    LineLook look;
    Ref<Texture> texture;

    Texture* GetTexture() const override { return texture.Get(); }
    void AddTo(const WorldDrawing& drawing) override;
    std::optional<Reach> GetReach() const override;

protected:
    Material& GetKindMaterial() const override;

private:
    std::vector<glm::vec3> points;
    Mesh mesh;

    ENGINE_CLASS(LineRenderer, (WorldRenderer), (look, texture, points))
};

// Draws a trail behind a moving object, along its path of the last seconds.
class TrailRenderer : public WorldRenderer {
public:
    float seconds = 0.5f;
    float leastDistance = 0.05f;  // between two points
    bool isEmitting = true;
    LineLook look;
    Ref<Texture> texture;

    void Clear() { points.clear(); }
    // Builds the mesh of the trail for this camera.
    void BuildMesh(Mesh& built, const CameraView& view) const;

    void OnEnabled() override { Clear(); }
    void OnSimulate() override;
    Texture* GetTexture() const override { return texture.Get(); }
    void AddTo(const WorldDrawing& drawing) override;
    std::optional<Reach> GetReach() const override;

protected:
    Material& GetKindMaterial() const override;

private:
    struct Point {
        glm::vec3 place;
        double time;
    };
    std::vector<glm::vec3> GetPlaces() const;

    std::vector<Point> points;
    Mesh mesh;

    ENGINE_CLASS(TrailRenderer, (WorldRenderer), (seconds, leastDistance, isEmitting, look, texture, Clear))
};

}  // namespace engine
