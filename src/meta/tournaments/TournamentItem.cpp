/*
 * Fills one row of a tournament's ranking from a player's data. UpdateData() takes the profile,
 * score and place from the model, looks up the prize in the account's tournament of the row's
 * type, and keeps the player's id, which UIClick() needs to open the profile.
 */
#include "meta/tournaments/TournamentItem.h"

#include "engine/types/DefineType.h"
#include "meta/profile/OpenProfile.h"
#include "meta/tournaments/Tournaments.h"
#include "net/account/Account.h"
#include "net/account/Profile.h"
#include "net/clans/Clan.h"
#include "net/events/Tournament.h"
#include "net/events/TournamentPlayerData.h"

using net::Account;

namespace meta {

ENGINE_TYPE(TournamentItem);

void TournamentItem::UpdateData(const net::ModelItem& model) {
    const auto* const player = dynamic_cast<const net::TournamentPlayerData*>(model.data.get());
    // An item of another type, or one without a profile, leaves the row as it was.
    if (!player || !player->Profile) return;
    const net::Profile& profile = *player->Profile;
    id = profile.id;
    const bool isMine = id == Account::Instance->id;
    cupImage->SetAvatar(profile.avatar);
    playerName->SetText(profile.name);
    profile.AdjustTextForList(playerName);
    if (clanName) {
        const auto& clan = Account::Instance->clan;
        // The player's own clan comes from the account, not from the profile in the ranking;
        // without a clan the text is empty.
        clanName->SetText(isMine ? (clan ? clan->name : "") : profile.clanName);
    }
    valueText->SetText(std::to_string(player->Value));
    // UpdatePlace() is given an index from 0, so the first place is passed as 0.
    UpdatePlace(player->Place - 1);
    UpdateBackground(isMine);

    // In a tournament of clans the prize depends on the clan's place, not on the player's.
    const bool isForClans = tournamentType == net::GameEventType::CLAN_TOURNAMENT;
    const net::Tournament* const tournament = isForClans ? nullptr : FindTournament(tournamentType);
    const auto* const reward = tournament ? tournament->GetReward(*player) : nullptr;
    rewardPanel->GetSceneObject().SetActive(reward != nullptr);
    if (reward) rewardPanel->SetReward(reward);
}

void TournamentItem::UIClick() { OpenProfile(id, *this); }

}  // namespace meta
