#pragma once

#include <vector>

#include "engine/text/LocalizedText.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITween.h"

namespace shell {

// Celebrates a new stage in the survival mode.
class UILeagueUpSurvivalScreen : public ui::UIControl {
public:
    UILeagueUpSurvivalScreen& Init(int32_t stage);

    void OnStart() override;

private:
    engine::Ref<engine::LocalizedText> text;
    engine::Ref<ui::UITween> topTween, centralTween, botTween;
    // Contains a picture for each stage, named "0", "1" and so on.
    engine::Ref<engine::SceneObject> stageObjects;

    ENGINE_CLASS(UILeagueUpSurvivalScreen, (ui::UIControl),
                 (text, topTween, centralTween, botTween, stageObjects))
};

}  // namespace shell
