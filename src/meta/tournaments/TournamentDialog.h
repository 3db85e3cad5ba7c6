#pragma once

#include <boost/describe/class.hpp>

#include "meta/rankings/AttachmentHeader.h"
#include "meta/rankings/RewardView.h"
#include "net/events/Tournament.h"
#include "ui/controls/UITween.h"
#include "widgets/BaseView.h"

namespace meta {

// A ranking, the player's own row pinned over it, the template of a row, and the loading indicator.
struct TournamentRanking {
    engine::Ref<RecyclingScrollView> list;
    engine::Ref<AttachmentHeader> header;
    engine::Ref<LeaderboardBaseItem> row;
    engine::Ref<engine::SceneObject> pause;

    void Prepare() const;
    void Show(const net::ContainerData& rows) const;
};
BOOST_DESCRIBE_STRUCT(TournamentRanking, (), (list, header, row, pause))

// The ranking of a tournament. As long as the player has a prize to claim, the prize is shown instead.
class TournamentDialog : public widgets::BaseView {
public:
    void ClickButtonClaim();

    void OnCreated() override;
    void OnStart() override;

protected:
    // FindCurrent() returns the account's tournament of this kind, IdOf() an id to tell it from the next one.
    virtual std::shared_ptr<net::Tournament> FindCurrent() const = 0;
    virtual std::string IdOf(const net::Tournament& tournament) const;
    // The tournament for which the dialog was opened. Null if the account has another one by now, or none.
    std::shared_ptr<net::Tournament> GetTournament() const;
    virtual void ReportOpened(const net::Tournament& /*tournament*/) {}
    // Requests the ranking, and joins the tournament if the player hasn't yet.
    virtual void Begin(net::Tournament& tournament);
    virtual void ShowPlace(const net::Tournament& tournament);
    // Place 0 is shown as a dash.
    void WritePlace(int32_t place);
    // Whether the prize has been claimed. From then on the account may already have the next tournament.
    bool IsClaimed() const { return ignoreUpdate || shouldShowLeaderbordAfterReward; }

    void OnUpdateData(bool animated) override;
    void OnHideComplete(bool animated) override;

    TournamentRanking players;

private:
    void ShowPlayers(const net::ContainerData& rows);
    void ShowRewardOrList(const net::GameEvent::Reward* reward, bool animated);
    void TakeReward(const std::optional<net::SimpleReward>& reward);
    void Finish();

    std::string id;
    engine::Ref<engine::Text> placeText;
    engine::Ref<engine::SceneObject> activeMsg, completeMsg;
    engine::Ref<ui::UITween> rewardTween, listTween, closeButtonTween;
    engine::Ref<RewardView> rewardView;
    // True from the claim until the prize has arrived.
    bool ignoreUpdate = false;
    bool shouldShowLeaderbordAfterReward = false;

    ENGINE_CLASS(TournamentDialog, (widgets::BaseView),
                 (players, placeText, activeMsg, completeMsg, rewardTween, listTween, closeButtonTween,
                  rewardView, ClickButtonClaim))
};

class StarsTournamentDialog : public TournamentDialog {
private:
    std::shared_ptr<net::Tournament> FindCurrent() const override;
    void ReportOpened(const net::Tournament& tournament) override;

    ENGINE_CLASS(StarsTournamentDialog, (TournamentDialog))
};

class SurvivalTournamentDialog : public TournamentDialog {
private:
    std::shared_ptr<net::Tournament> FindCurrent() const override;
    void ReportOpened(const net::Tournament& tournament) override;

    ENGINE_CLASS(SurvivalTournamentDialog, (TournamentDialog))
};

}  // namespace meta
