#pragma once

#include "engine/routines/Routine.h"
#include "meta/tournaments/TournamentDialog.h"
#include "ui/controls/UIToggleSlider.h"

namespace meta {

// The tournament of clans: one tab with the best clans, one with the best players. Updated every minute.
class ClanTournamentDialog : public TournamentDialog {
public:
    // Does nothing without a tournament.
    static void Open();

    void OnCreated() override;
    void OnDestroyed() override;

private:
    std::shared_ptr<net::Tournament> FindCurrent() const override;
    std::string IdOf(const net::Tournament& tournament) const override;
    void Begin(net::Tournament& tournament) override;
    void ShowPlace(const net::Tournament& tournament) override;
    void OnSliderChanged(int index);
    void OnUpdatePlace();
    engine::Routine Refresh();
    void UpdateListClans(const net::ContainerData& rows);
    void UpdateListUsers(const net::ContainerData& rows);

    TournamentRanking clans;
    engine::Ref<ui::UIToggleSlider> slider;
    engine::Ref<engine::SceneObject> sliderObject, clansTab, usersTab;
    int sliderCursorIndex = 0;
    // 0 until they are known.
    int32_t clanPlace = 0, myPlace = 0;

    ENGINE_CLASS(ClanTournamentDialog, (TournamentDialog), (clans, slider, sliderObject, clansTab, usersTab))
};

// The button that opens the tournament, with the clan's place and stars.
class ClanTournamentButton : public widgets::BaseView {
public:
    void Click() { ClanTournamentDialog::Open(); }

protected:
    void OnUpdateData(bool animated) override;

private:
    engine::Ref<engine::Text> placeText, starsCount;

    ENGINE_CLASS(ClanTournamentButton, (widgets::BaseView), (placeText, starsCount, Click))
};

}  // namespace meta
