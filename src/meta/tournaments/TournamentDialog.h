#pragma once

#include <boost/describe/class.hpp>

#include "meta/rankings/AttachmentHeader.h"
#include "meta/rankings/RewardView.h"
#include "net/events/Tournament.h"
#include "ui/controls/UITween.h"
#include "widgets/BaseView.h"

namespace meta {

// A ranking, its pinned own row, and what turns while it is fetched.
struct TournamentRanking {
    engine::Ref<RecyclingScrollView> list;
    engine::Ref<AttachmentHeader> header;
    engine::Ref<LeaderboardBaseItem> row;
    engine::Ref<engine::SceneObject> pause;

    void Prepare() const;
    void Show(const net::ContainerData& rows) const;
};
BOOST_DESCRIBE_STRUCT(TournamentRanking, (), (list, header, row, pause))

// A tournament's players; or in their place the prize, as long as one waits.
class TournamentDialog : public widgets::BaseView {
public:
    void ClickButtonClaim();

    void OnCreated() override;
    void OnStart() override;

protected:
    // The account's one of this kind, and by what it differs from the next.
    virtual std::shared_ptr<net::Tournament> FindCurrent() const = 0;
    virtual std::string IdOf(const net::Tournament& tournament) const;
    // The one that the dialog was opened for; null once the account holds another, or none.
    std::shared_ptr<net::Tournament> GetTournament() const;
    virtual void ReportOpened(const net::Tournament& /*tournament*/) {}
    // Fetches the ranking, and lets the player join.
    virtual void Begin(net::Tournament& tournament);
    virtual void ShowPlace(const net::Tournament& tournament);
    // 0 for none.
    void WritePlace(int32_t place);
    // From then on the server may tell of the next tournament.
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
    // From the claim until what was won has arrived.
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
