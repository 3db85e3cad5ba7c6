/*
 * Turns the number of a survival stage into its title term and its picture.
 */
#include "meta/survival/SurvivalStages.h"

#include "engine/scene/SceneObject.h"

namespace meta {

std::string StageTerm(int32_t stage) {
    static constexpr const char* lands[] = {"BIOME/FOREST", "BIOME/ELFFOREST", "BIOME/DUST",
                                            "BIOME/SWAMP",  "BIOME/SNOW",      "BIOME/LAVA"};
    // Stage 4 gives "BIOME/SNOW". Any number outside 0 to 5, even a negative one, gives the
    // tournament.
    return stage >= 0 && stage < std::ssize(lands) ? lands[stage] : "ST/SURVIVAL_TOURNAMENT";
}

void ShowStagePicture(engine::SceneObject& pictures, int32_t stage) {
    for (const auto& picture : pictures.GetChildren())
        picture->SetActive(picture->name == std::to_string(stage));
}

}  // namespace meta
