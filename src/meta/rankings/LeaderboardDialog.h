#pragma once

#include "meta/rankings/LeaderboardView.h"
#include "ui/controls/UIToggleSlider.h"

namespace meta {

// The rankings of the best players, each behind a tab.
class LeaderboardDialog : public ui::UIControl {
public:
    // The tabs that other screens open.
    static constexpr int stars = 0, duels = 1, power = 2;

    // Opens the tab with this index, or the last tab if the index is too high.
    void SetViewMode(int mode, bool animate);

    void OnStart() override;

private:
    void Switch(int mode);

    engine::Ref<ui::UIToggleSlider> tabs;
    std::vector<engine::Ref<LeaderboardView>> views;  // one per tab
    int currentMode = -1;                             // -1 until a tab has been opened

    ENGINE_CLASS(LeaderboardDialog, (ui::UIControl), (tabs, views))
};

}  // namespace meta
