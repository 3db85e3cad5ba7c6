#pragma once

#include "meta/rankings/LeaderboardView.h"
#include "ui/controls/UIControl.h"

namespace meta {

// One ranking alone, for the place that it belongs to.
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

// How far the runs have led.
class LeaderboardSurvivalDialog : public SingleBoard {
    ENGINE_CLASS(LeaderboardSurvivalDialog, (SingleBoard))
};

class LeaderboardStarsDialog : public SingleBoard {
    ENGINE_CLASS(LeaderboardStarsDialog, (SingleBoard))
};

// Who has hurt his clan's boss most, in all clans.
class LeaderboardClanBossDialog : public SingleBoard {
    ENGINE_CLASS(LeaderboardClanBossDialog, (SingleBoard))
};

}  // namespace meta
