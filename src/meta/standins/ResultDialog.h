#pragma once

#include "battle_host/shell/BattleResult.h"
#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "ui/controls/UIControl.h"

namespace meta {

// Stands in for the screen that follows a survival run.
class ResultDialog : public ui::UIControl {
public:
    void Init(const battle_host::SurvivalResult& result);

    void OnHide(bool animated) override;

private:
    void Show(std::string_view outcome, std::string_view whatHappened, const net::SimpleReward& reward);

    engine::Ref<engine::Text> title, facts;
    // Dark as long as nobody earned them.
    std::vector<engine::Ref<engine::Image>> stars;
    // One for each thing that can be earned, by the names of the rewards.
    engine::Ref<engine::SceneObject> rewards;

    ENGINE_CLASS(ResultDialog, (ui::UIControl), (title, facts, stars, rewards))
};

}  // namespace meta
