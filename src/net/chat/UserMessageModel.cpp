/*
 * Looks up the author of a chat message and composes the texts of messages about abilities and
 * cups. Profile and rank are looked up through the account on each call, so a message shown for
 * long follows their changes; without an account, the profile given at construction and the rank
 * NOOB are used. Ability and cup messages store no text of their own: MakeText() builds it from
 * the terms of the player's language.
 */
#include "net/chat/UserMessageModel.h"

#include <fmt/format.h>

#include "base/text/Words.h"
#include "battle/modes/Constants.h"
#include "net/account/Account.h"
#include "net/account/Profile.h"
#include "net/chat/Extensions.h"
#include "net/clans/Clan.h"

namespace net {

// The profile must not be null. ProfileID is declared before profileCached and so is initialized
// first, while "profile" still holds its pointer.
UserMessageModel::UserMessageModel(std::string_view id, base::DateTime dateTime, EnumTypeChannel typeChannel,
                                   std::shared_ptr<Profile> profile, std::string message,
                                   std::string localeCode)
    : BaseChatMessageModel(id, dateTime, typeChannel),
      ProfileID(profile->id),
      LocaleCode(std::move(localeCode)),
      profileCached(std::move(profile)) {
    IsMy = profileCached->IsMy();
    // During construction, virtual calls don't reach derived classes, so their overrides of
    // BreakRichTextTags() don't apply to this text.
    UserMessageModel::SetOriginalMessage(std::move(message));
}

std::shared_ptr<Profile> UserMessageModel::GetProfile() {
    const auto account = Account::Instance;
    if (!account) return profileCached;
    if (ProfileID == account->id) return account->profile;
    // Remembers the latest profile found, to have it if a later search finds none.
    if (auto known = account->sharedProfiles->GetProfileByID(ProfileID)) profileCached = std::move(known);
    return profileCached;
}

ClanRankEnum UserMessageModel::GetRank() const {
    const auto clan = Account::Instance ? Account::Instance->clan : nullptr;
    const Member* const member = clan ? clan->GetMember(ProfileID) : nullptr;
    return member ? member->rank : ClanRankEnum::NOOB;
}

NewAbilityUserMessageModel::NewAbilityUserMessageModel(std::string_view id, base::DateTime dateTime,
                                                       EnumTypeChannel typeChannel,
                                                       std::shared_ptr<Profile> profile, bool isByBoss)
    : UserMessageModel(id, dateTime, typeChannel, std::move(profile)), isByBoss(isByBoss) {}

std::string NewAbilityUserMessageModel::MakeText() const {
    std::string text = Extensions::GetMessage(isByBoss ? "CHAT/CBOSSNEWABILITY" : "CHAT/CNEWABILITY");
    const int32_t quality = battle::Constants::GetAbilityIndex(Power);
    if (!isByBoss)
        base::ReplaceAll(text, "{ability}", Extensions::GetMessage(fmt::format("ABILITY_{}", quality)));
    text += fmt::format("\n<size=60><b>{}%</b></size>", Power);
    // A power of 165 with a delta of 15 ends in "165%" and "(+15%)". Without a gain, only the
    // power is shown.
    if (Delta > 0) text += fmt::format(" <size=60><b><color=#32A400FF>(+{}%)</color></b></size>", Delta);
    return text;
}

NewCupUserMessageModel::NewCupUserMessageModel(std::string_view id, base::DateTime dateTime,
                                               EnumTypeChannel typeChannel, std::shared_ptr<Profile> profile,
                                               std::string cup)
    : UserMessageModel(id, dateTime, typeChannel, std::move(profile)), Cup(std::move(cup)) {}

std::string NewCupUserMessageModel::MakeText() const {
    // Lower case first, then one capital: "GOLDEN CUP" becomes "Golden cup".
    const std::string name = Extensions::ToLower(Extensions::GetMessage("CHAT/NEW_CUP_" + Cup));
    std::string text = Extensions::GetMessage("CHAT/CNEWCUP_V2");
    base::ReplaceAll(text, "{cup}", "\n<b>" + Extensions::FirstLetterToUpper(name) + "</b>");
    return text;
}

// The member Clan hides the class of that name here, so the parameter's type needs "net::".
InviteClanMessageModel::InviteClanMessageModel(std::string_view id, base::DateTime dateTime,
                                               EnumTypeChannel typeChannel, std::shared_ptr<Profile> profile,
                                               std::string message, std::shared_ptr<net::Clan> clan)
    : UserMessageModel(id, dateTime, typeChannel, std::move(profile), std::move(message)),
      Clan(std::move(clan)) {}

}  // namespace net
