#pragma once

#include "meta/rankings/LeaderboardView.h"
#include "ui/controls/UIToggleSlider.h"

namespace meta {

// The best players, by all that can be won.
class LeaderboardDialog : public ui::UIControl {
public:
    // Those of its tabs that others open.
    static constexpr int stars = 0, duels = 1, power = 2;

    // A tab past the last one is the last.
    void SetViewMode(int mode, bool animate);

    void OnStart() override;

private:
    void Switch(int mode);

    engine::Ref<ui::UIToggleSlider> tabs;
    std::vector<engine::Ref<LeaderboardView>> views;  // one a tab
    int currentMode = -1;                             // until one was chosen

    ENGINE_CLASS(LeaderboardDialog, (ui::UIControl), (tabs, views))
};

}  // namespace meta
