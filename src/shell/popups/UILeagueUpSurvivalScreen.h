#pragma once

#include <vector>

#include "engine/text/LocalizedText.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITween.h"

namespace shell {

// The player's survival runs have come to another stage.
class UILeagueUpSurvivalScreen : public ui::UIControl {
public:
    UILeagueUpSurvivalScreen& Init(int32_t stage);

    void OnStart() override;

private:
    engine::Ref<engine::LocalizedText> text;
    engine::Ref<ui::UITween> topTween, centralTween, botTween;
    // Its children are named by the stages that they are seen at.
    engine::Ref<engine::SceneObject> stageObjects;

    ENGINE_CLASS(UILeagueUpSurvivalScreen, (ui::UIControl),
                 (text, topTween, centralTween, botTween, stageObjects))
};

}  // namespace shell
