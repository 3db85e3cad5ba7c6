#pragma once

#include "meta/cups/CupButton.h"
#include "meta/survival/SurvivalBase.h"
#include "net/events/Tournament.h"
#include "ui/controls/IntAnimatedCounter.h"
#include "ui/controls/UITween.h"
#include "widgets/hints/MedalHint.h"
#include "widgets/progress/AnimatedProgressControl.h"

namespace meta {

// The page of a season: the way so far, or the place in the tournament.
class SurvivalControl : public SurvivalBase {
public:
    // The ranking, or the tournament's.
    void ClickLogo() { ClickLeaderboard(); }
    void ClickLeaderboard();
    // What the tournament is about.
    void ClickOnTopProgressBar();
    // Opens the earned chest, and shows all on the way.
    void ClickChest() override;
    void ClickResetTimer();
    void ClickMedal();

    void OnCreated() override;
    void OnEnabled() override;

protected:
    void OnUpdateData(bool animated) override;

private:
    void FollowBattle();
    void UpdateTournament();
    void OfferTournament(const net::SurvivalTournament& tournament);
    void ShowDistance(int32_t distance, int32_t longest);
    void UpdateMedalsState();
    void OfferMedals();

    engine::Ref<engine::SceneObject> normalLogo, tournamentLogo;
    engine::Ref<widgets::AnimatedProgressControl> progressControl;
    engine::Ref<ui::UITimer> seasonTime;
    engine::Ref<engine::Text> medalValue;
    engine::Ref<engine::SceneObject> medalValueObject;
    engine::Ref<widgets::SimpleHint> hintPrefab;
    engine::Ref<widgets::MedalHint> medalHintPrefab;
    engine::Ref<engine::RectTransform> medalHintTransform, resetTimerHintTransform, medalIconRect;
    engine::Ref<ui::IntAnimatedCounter> medalAnimatedCounter;
    engine::Ref<ui::UITween> medalTween;
    engine::Ref<CupButton> championCupButton;

    bool isTournamentUIActive = false;
    // A run has ended since the way was shown.
    bool animateProgress = false;
    // Medals wait to be taken, or fly; they are offered once each time that the page is shown.
    bool isAnimatingMedals = false, areMedalsOffered = false;
    // The tournament whose invitation or reward has opened by itself.
    std::pair<int64_t, net::TournamentEventState> offered;

    ENGINE_CLASS(SurvivalControl, (SurvivalBase),
                 (normalLogo, tournamentLogo, progressControl, seasonTime, medalValue, medalValueObject,
                  hintPrefab, medalHintPrefab, medalHintTransform, resetTimerHintTransform, medalIconRect,
                  medalAnimatedCounter, medalTween, championCupButton, ClickLogo, ClickLeaderboard,
                  ClickOnTopProgressBar, ClickResetTimer, ClickMedal))
};

}  // namespace meta
