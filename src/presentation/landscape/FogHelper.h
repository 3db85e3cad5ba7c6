#pragma once

#include "engine/graphics/Fog.h"
#include "engine/scene/Component.h"

namespace presentation {

enum class FogMode { Linear, Exponential };
BOOST_DESCRIBE_ENUM(FogMode, Linear, Exponential)

// A setting of the fog. It is only stored for portrait orientation.
struct FogData {
    float portrait = 0;
};
BOOST_DESCRIBE_STRUCT(FogData, (), (portrait))

// The fog of a map. It fades in when the map is activated.
class FogHelper : public engine::Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    bool fog = true;
    engine::Color color = engine::white;
    FogMode fogMode = FogMode::Linear;
    FogData start, end, density;

    ENGINE_CLASS(FogHelper, (engine::Component), (fog, color, fogMode, start, end, density))
};

}  // namespace presentation
