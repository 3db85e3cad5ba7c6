/*
 * Sets the stage's text and picture directly in Init(), while the three tweens wait for OnStart()
 * and are then started together.
 */
#include "shell/popups/UILeagueUpSurvivalScreen.h"

#include "engine/types/DefineType.h"
#include "meta/survival/SurvivalStages.h"

namespace shell {

ENGINE_TYPE(UILeagueUpSurvivalScreen);

UILeagueUpSurvivalScreen& UILeagueUpSurvivalScreen::Init(int32_t stage) {
    text->SetTerm(meta::StageTerm(stage));
    meta::ShowStagePicture(*stageObjects, stage);
    return *this;
}

void UILeagueUpSurvivalScreen::OnStart() {
    for (const auto& tween : {topTween, centralTween, botTween}) tween->Show(true);
}

}  // namespace shell
