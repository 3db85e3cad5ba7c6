#include "shell/popups/UILeagueUpSurvivalScreen.h"

#include "engine/types/DefineType.h"

namespace shell {

ENGINE_TYPE(UILeagueUpSurvivalScreen);

// The first stages are named after the lands of the campaign.
UILeagueUpSurvivalScreen& UILeagueUpSurvivalScreen::Init(int32_t stage) {
    static constexpr const char* lands[] = {"BIOME/FOREST", "BIOME/ELFFOREST", "BIOME/DUST",
                                            "BIOME/SWAMP",  "BIOME/SNOW",      "BIOME/LAVA"};
    text->SetTerm(stage < std::ssize(lands) ? lands[stage] : "ST/SURVIVAL_TOURNAMENT");
    for (const auto& object : stageObjects->GetChildren())
        object->SetActive(object->name == std::to_string(stage));
    return *this;
}

void UILeagueUpSurvivalScreen::OnStart() {
    for (const auto& tween : {topTween, centralTween, botTween}) tween->Show(true);
}

}  // namespace shell
