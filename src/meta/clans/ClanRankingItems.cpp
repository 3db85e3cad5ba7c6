/*
 * Fills the rows of two clan rankings from the models of their lists. UpdateData() casts the model
 * to the type that its row expects, picks the place and the value, and hands them to ShowClan(),
 * which writes what both kinds of row share. The clan stored there is the one that a later tap
 * opens.
 */
#include "meta/clans/ClanRankingItems.h"

#include "engine/types/DefineType.h"
#include "meta/clans/ClanTexts.h"
#include "meta/clans/OpenClansView.h"
#include "net/account/Account.h"
#include "net/clans/Clan.h"
#include "net/events/ClanData.h"
#include "net/events/Tournament.h"

using net::Account;

namespace meta {

ENGINE_TYPE(ClanRankingItem);
ENGINE_TYPE(LeaderboardClansItem);
ENGINE_TYPE(ClanTournamentItem);

void ClanRankingItem::ShowClan(const std::shared_ptr<net::Clan>& shown, int32_t place, int32_t value) {
    clan = shown;
    ClanTexts::WriteName(clanName, *clan);
    membersText->SetText(ClanTexts::Members(*clan));
    emblem->SetEmblem(clan->emblem);
    valueText->SetText(std::to_string(value));
    // UpdatePlace() is given a place that counts from 0, so the first clan passes 0.
    UpdatePlace(place - 1);
    const auto& account = Account::Instance;
    // Compares ids, so the player's clan is recognised even if the ranking holds a separate object
    // for it.
    UpdateBackground(account && account->clan && account->clan->id == clan->id);
}

void ClanRankingItem::UIClick() { OpenClan(clan, *this); }

std::string RankedClan::GetID() const { return clan->id; }

void LeaderboardClansItem::UpdateData(const net::ModelItem& model) {
    const auto* const row = dynamic_cast<const RankedClan*>(model.data.get());
    if (row) ShowClan(row->clan, row->clan->place, row->clan->level + 1);
}

void ClanTournamentItem::UpdateData(const net::ModelItem& model) {
    const auto* const row = dynamic_cast<const net::ClanData*>(model.data.get());
    if (!row || !row->Clan) return;
    ShowClan(row->Clan, row->Place, row->Stars);
    const auto& tournament = Account::Instance->clanStarsTournament;
    if (!tournament) return;
    // Rewards are also looked up by a place from 0. A place without a reward gives null, which
    // hides the panel.
    const auto* const reward = static_cast<const net::GameEvent&>(*tournament).GetReward(row->Place - 1);
    rewardPanel->GetSceneObject().SetActive(reward != nullptr);
    if (reward) rewardPanel->SetReward(reward);
}

}  // namespace meta
