#pragma once

#include <optional>

#include "engine/text/Text.h"
#include "shell/main/ButtonsSlider.h"
#include "ui/controls/UIProgressBar.h"
#include "widgets/BaseView.h"

namespace meta {
class MapControl;
class SurvivalBase;
}  // namespace meta

namespace shell {

// The play tab: the way to each mode, or the page of one of them.
class ModeWindow : public widgets::BaseView {
public:
    enum class ScreenMode { MAIN, DUELS, CAMPAIGN, SURVIVAL };

    // Until the first set, the one of the last run.
    ScreenMode GetMode();
    void SetMode(ScreenMode mode);

    void ShowMain() { SetMode(ScreenMode::MAIN); }
    void ShowCampaign() { SetMode(ScreenMode::CAMPAIGN); }
    // These tell from when on a locked mode is open.
    void ShowDuels();
    void ShowSurvival();
    void ShowClanBoss();
    // While there are such.
    void ShowStarsTournament();
    void ShowClanStarsTournament();

    engine::SceneObject& CampaignButton() const { return campaignButton->GetSceneObject(); }
    // Tells a new player about things.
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
    // All modes but the campaign, and among them these.
    engine::Ref<engine::RectTransform> cards;
    engine::Ref<engine::SceneObject> duelsModeItem, survivalModeItem;
    // The page of each mode.
    engine::Ref<engine::SceneObject> playModeControl, mapControl, duelsControl;
    // That of the stages, and that of the seasons.
    engine::Ref<meta::SurvivalBase> survivalNewControl, survivalControl;
    engine::Ref<ui::UIProgressBar> campaginProgress;
    engine::Ref<engine::Text> campaignTitle, mainTitle;
    engine::Ref<engine::SceneObject> pageHead;  // with the title and the way back
    // Lies behind all pages but the campaign's, whose map is seen through the canvas.
    engine::Ref<engine::SceneObject> ground;
    engine::Ref<engine::SceneObject> campaignBackContainer;
    engine::Ref<engine::SceneObject> bossEvent, starsEvent, clanStarsEvent;
    engine::Ref<ButtonsSlider> buttonsSlider;

    ScreenMode activeMode = ScreenMode::MAIN;
    std::optional<ScreenMode> mode;
    engine::Ref<engine::SceneObject> lastCampaignBack;  // has the name of its biome

    ENGINE_CLASS(ModeWindow, (widgets::BaseView),
                 (campaignButton, mageObject, cards, duelsModeItem, survivalModeItem, playModeControl,
                  mapControl, duelsControl, survivalNewControl, survivalControl, campaginProgress,
                  campaignTitle, mainTitle, pageHead, ground, campaignBackContainer, bossEvent, starsEvent,
                  clanStarsEvent, buttonsSlider, ShowMain, ShowCampaign, ShowDuels, ShowSurvival,
                  ShowClanBoss, ShowStarsTournament, ShowClanStarsTournament))
};

}  // namespace shell
