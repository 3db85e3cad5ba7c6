#pragma once

#include "meta/rankings/LeaderboardView.h"
#include "ui/controls/UIControl.h"

namespace meta {

// Who has hurt his clan's boss most, in all clans.
class LeaderboardClanBossDialog : public ui::UIControl {
public:
    void OnEnabled() override;

private:
    engine::Ref<LeaderboardView> view;

    ENGINE_CLASS(LeaderboardClanBossDialog, (ui::UIControl), (view))
};

}  // namespace meta
