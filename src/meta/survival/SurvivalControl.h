#pragma once

#include "meta/cups/CupButton.h"
#include "meta/survival/SurvivalBase.h"
#include "net/events/Tournament.h"
#include "ui/controls/IntAnimatedCounter.h"
#include "ui/controls/UITween.h"
#include "widgets/hints/MedalHint.h"
#include "widgets/progress/AnimatedProgressControl.h"

namespace meta {

// The survival page during a season, with the distance so far or the place in the tournament.
class SurvivalControl : public SurvivalBase {
public:
    // These two open the ranking, or that of the tournament while there is one.
    void ClickLogo() { ClickLeaderboard(); }
    void ClickLeaderboard();
    // Explains the tournament, or opens its ranking while there is one.
    void ClickOnTopProgressBar();
    // Opens the chest if the player has earned it, otherwise the list of all chests.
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
    // True if a run has ended since the distance was last shown.
    bool animateProgress = false;
    // Won medals are presented once per visit of the page. isAnimatingMedals is true until they have arrived.
    bool isAnimatingMedals = false, areMedalsOffered = false;
    // The tournament for which an invitation or a reward was last opened automatically.
    std::pair<int64_t, net::TournamentEventState> offered;

    ENGINE_CLASS(SurvivalControl, (SurvivalBase),
                 (normalLogo, tournamentLogo, progressControl, seasonTime, medalValue, medalValueObject,
                  hintPrefab, medalHintPrefab, medalHintTransform, resetTimerHintTransform, medalIconRect,
                  medalAnimatedCounter, medalTween, championCupButton, ClickLogo, ClickLeaderboard,
                  ClickOnTopProgressBar, ClickResetTimer, ClickMedal))
};

}  // namespace meta
