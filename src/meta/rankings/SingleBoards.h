#pragma once

#include "meta/rankings/LeaderboardView.h"
#include "ui/controls/UIControl.h"

namespace meta {

// A dialog with a single ranking, opened from the mode that it belongs to.
class SingleBoard : public ui::UIControl {
public:
    void OnEnabled() override;

private:
    engine::Ref<LeaderboardView> view;

    ENGINE_CLASS(SingleBoard, (ui::UIControl), (view))
};

class LeaderboardDuelsDialog : public SingleBoard {
public:
    void OnEnabled() override;

private:
    ENGINE_CLASS(LeaderboardDuelsDialog, (SingleBoard))
};

// The ranking by distance in survival runs.
class LeaderboardSurvivalDialog : public SingleBoard {
    ENGINE_CLASS(LeaderboardSurvivalDialog, (SingleBoard))
};

class LeaderboardStarsDialog : public SingleBoard {
    ENGINE_CLASS(LeaderboardStarsDialog, (SingleBoard))
};

// The ranking by damage to the clan boss, with players of all clans.
class LeaderboardClanBossDialog : public SingleBoard {
    ENGINE_CLASS(LeaderboardClanBossDialog, (SingleBoard))
};

}  // namespace meta
