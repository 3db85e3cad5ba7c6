/*
 * Declares a screen that keeps a league event and turns it into reward amounts, a league display
 * and tweens when it starts.
 */
#pragma once

#include "engine/text/LocalizedText.h"
#include "engine/text/Text.h"
#include "net/account/AppEvents.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITween.h"
#include "widgets/LeagueControl.h"

namespace shell {

// Celebrates the player's new league in the duels.
class UILeagueUpScreen : public ui::UIControl {
public:
    // Returns the screen itself, so that calls can be chained. Call it before OnStart(), which
    // reads Data.
    UILeagueUpScreen& Init(const net::LeagueUpEvent& event);

    void OnStart() override;

private:
    engine::Ref<engine::Text> goldCount, gemCount;
    engine::Ref<engine::SceneObject> goldObject, gemObject;  // contain goldCount and gemCount
    engine::Ref<engine::LocalizedText> leagueText;
    engine::Ref<widgets::LeagueControl> leagueControl;
    engine::Ref<ui::UITween> topTween2, centralTween, botTween;
    // A copy, so the event passed to Init() need not outlive the call.
    net::LeagueUpEvent Data;

    ENGINE_CLASS(UILeagueUpScreen, (ui::UIControl),
                 (goldCount, gemCount, goldObject, gemObject, leagueText, leagueControl, topTween2,
                  centralTween, botTween))
};

}  // namespace shell
