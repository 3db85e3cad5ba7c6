#pragma once

#include <optional>

#include "engine/text/Text.h"
#include "shell/main/ButtonsSlider.h"
#include "ui/controls/UIProgressBar.h"
#include "ui/controls/UITween.h"
#include "widgets/BaseView.h"

namespace meta {
class MapControl;
class SurvivalBase;
}  // namespace meta

namespace shell {

// The play tab: the list of game modes, or the page of one of them.
class ModeWindow : public widgets::BaseView {
public:
    enum class ScreenMode { MAIN, DUELS, CAMPAIGN, SURVIVAL };

    // Until SetMode() is called, this is the mode stored by the last run.
    ScreenMode GetMode();
    void SetMode(ScreenMode mode);

    void ShowMain() { SetMode(ScreenMode::MAIN); }
    // Opens the map at the next tower. If none can be won now, the map stays where it was.
    void ShowCampaign();
    // If the mode is locked, these three show the level that unlocks it.
    void ShowDuels();
    void ShowSurvival();
    void ShowClanBoss();
    // These two do nothing if there is no tournament.
    void ShowStarsTournament();
    void ShowClanStarsTournament();

    engine::SceneObject& CampaignButton() const { return campaignButton->GetSceneObject(); }
    // The mage who explains things to new players.
    engine::SceneObject& Mage() const { return *mageObject; }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    void OnUpdateData(bool animated) override;

private:
    meta::MapControl& FindMapControl() const;
    void HandleEscape();
    void SetCards(bool areShown);
    void SetSurvivalPage();
    void SetTitle();
    void SetCampaignStuff();
    void SortEvents();

    engine::Ref<engine::RectTransform> campaignButton;
    engine::Ref<engine::SceneObject> mageObject;
    // The container of all cards except the campaign's, and two of these cards.
    engine::Ref<engine::RectTransform> cards;
    engine::Ref<engine::SceneObject> duelsModeItem, survivalModeItem;
    // The list of modes, and the pages of the campaign and the duels.
    engine::Ref<engine::SceneObject> playModeControl, mapControl, duelsControl;
    // The survival page for the stages, and the one for the seasons.
    engine::Ref<meta::SurvivalBase> survivalNewControl, survivalControl;
    engine::Ref<ui::UIProgressBar> campaginProgress;
    engine::Ref<engine::Text> campaignTitle, mainTitle;
    engine::Ref<engine::SceneObject> pageHead;  // contains the title and the back button
    engine::Ref<ui::UITween> closeButtonTween;  // the back button appears a moment after its page
    // The background of all pages except the campaign, whose map is visible through the canvas.
    engine::Ref<engine::SceneObject> ground;
    engine::Ref<engine::SceneObject> campaignBackContainer;
    engine::Ref<engine::SceneObject> bossEvent, starsEvent, clanStarsEvent;
    engine::Ref<ButtonsSlider> buttonsSlider;

    ScreenMode activeMode = ScreenMode::MAIN;
    std::optional<ScreenMode> mode;
    engine::Ref<engine::SceneObject> lastCampaignBack;  // named after its biome

    ENGINE_CLASS(ModeWindow, (widgets::BaseView),
                 (campaignButton, mageObject, cards, duelsModeItem, survivalModeItem, playModeControl,
                  mapControl, duelsControl, survivalNewControl, survivalControl, campaginProgress,
                  campaignTitle, mainTitle, pageHead, closeButtonTween, ground, campaignBackContainer,
                  bossEvent, starsEvent, clanStarsEvent, buttonsSlider, ShowMain, ShowCampaign, ShowDuels,
                  ShowSurvival, ShowClanBoss, ShowStarsTournament, ShowClanStarsTournament))
};

}  // namespace shell
