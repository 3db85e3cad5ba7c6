/*
 * Turns one chat message of the server's JSON into a row. Parse() first collects what the parsers
 * share, such as the id, the time and the id of the player concerned, in a Source. It then looks
 * up the type in a table and calls the parser found there, which reads the remaining fields
 * through that Source and builds its own kind of row. A parser gives up by returning null, and
 * Parse() then falls back to a plain row, as it does for a type that isn't in the table.
 */
#include "net/chat/ChatData.h"

#include <fmt/format.h>

#include "foundation/injection/IoCContainer.h"
#include "net/account/AccountHelper.h"
#include "net/account/Profile.h"
#include "net/chat/EventMessageModel.h"
#include "net/chat/Extensions.h"
#include "net/chat/UserMessageModel.h"
#include "net/clans/Clan.h"
#include "net/shell/IRewardScreens.h"

namespace net::ChatData {
namespace {

using base::JsonValue;

// The parts of a message that the parsers share. It refers to the JSON instead of copying it, so
// it must not outlive the call of Parse() that created it.
struct Source {
    const JsonValue& data;
    std::string id;
    std::string profileId;
    base::DateTime time;
    BaseChatMessageModel::EnumTypeChannel channel;
    bool isNewMessage = false;

    std::shared_ptr<Profile> Actor() const { return Profile::TryGetProfile(profileId, data, {"actor"}); }
    int32_t Number(std::string_view key) const { return GetInt(data, key, int32_t{0}); }
    std::string Text(std::string_view key) const {
        std::string text;
        GetString(data, key, text);
        return text;
    }
    // Puts id, time and channel before the other arguments, so the constructor of a model must
    // begin with these three.
    template <class Model, class... Arguments>
    std::shared_ptr<Model> Make(Arguments&&... arguments) const {
        return std::make_shared<Model>(id, time, channel, std::forward<Arguments>(arguments)...);
    }
};

using Value = EventMessageModel::Value;

MessageRow ParseText(const Source& source) {
    auto author = Profile::TryGetProfile(source.profileId, source.data, {"profile"});
    if (!author) return nullptr;
    return source.Make<UserMessageModel>(std::move(author), source.Text("text"), source.Text("loc"));
}

// Creates a row about an action of a player, such as joining the clan. A tap on it opens the player's menu.
template <class Model = EventMessageModel>
MessageRow MakeDeed(const Source& source, const char* term, std::vector<Value> values = {}) {
    const auto actor = source.Actor();
    if (!actor) return nullptr;
    values.insert(values.begin(), {"{actor}", actor->name});
    auto row = source.Make<Model>(term, std::move(values));
    row->actorID = actor->id;
    return row;
}

// The text names two players, so both must be known. actorID stays empty, and taps on this row do
// nothing.
MessageRow ParseKick(const Source& source) {
    std::string id;
    GetStringAnyway(source.data, "targetProfileId", id);
    const auto actor = source.Actor();
    const auto target = Profile::TryGetProfile(id, source.data, {"target"});
    if (!actor || !target) return nullptr;
    return source.Make<EventMessageModel>(
        "CHAT/CKICK", std::vector<Value>{{"{actor}", actor->name}, {"{target}", target->name}});
}

// Levels are shown one higher than they are sent: 4 becomes 5. Without a level the row says 1.
MessageRow ParseLevelUp(const Source& source) {
    const int32_t level = source.data.Find("level") ? source.Number("level") + 1 : 1;
    return source.Make<EventMessageModel>("CHAT/CLEVELUP",
                                          std::vector<Value>{{"{level}", std::to_string(level)}});
}

// The cup is named by "avatar" or, if that is empty, by "cup". With neither there is nothing to
// show, and the result is null.
MessageRow ParseCup(const Source& source) {
    auto actor = source.Actor();
    std::string cup = source.Text("avatar");
    if (cup.empty()) cup = source.Text("cup");
    if (!actor || cup.empty()) return nullptr;
    return source.Make<NewCupUserMessageModel>(std::move(actor), std::move(cup));
}

MessageRow ParseRank(const Source& source) {
    ClanRankEnum rank = ClanRankEnum::SOLDIER;
    GetEnum(source.data, "rank", rank);
    const auto actor = source.Actor();
    bool isLower = false;
    GetBool(source.data, "isLower", isLower);
    // The screen opens for the player's own promotion, and just for a message above lastRead, so
    // that loading the history doesn't open it for ranks gained earlier.
    if (actor && actor->IsMy() && source.isNewMessage && !isLower) {
        if (const auto screens = foundation::ObjectExtensions::Find<IRewardScreens>())
            screens->ShowNewRank(rank);
    }
    return MakeDeed(source, "CHAT/CRANK",
                    {{"{rank}", fmt::format("RANK/{}", base::EnumName(rank)), /*isTerm=*/true}});
}

// Parses an invitation to a clan. Hides it if the clan or the text is missing, unless the player sent it.
MessageRow ParseInvitation(const Source& source) {
    auto actor = source.Actor();
    if (!actor) return nullptr;
    const auto data = source.data.Find("clan");
    const bool isHidden = !actor->IsMy() && (!data || !source.data.Find("text"));
    // The clan is read just when the row is neither hidden nor the player's own. In that case
    // isHidden has already shown that data exists, so it may be dereferenced.
    auto clan = isHidden || actor->IsMy() ? nullptr : std::make_shared<Clan>(*data);
    return source.Make<InviteClanMessageModel>(
        std::move(actor), isHidden ? std::string() : source.Text("text"), std::move(clan));
}

// The table holds plain function pointers that take a Source and nothing else, so the difference
// between its two ability types is a template argument.
template <bool IsByBoss>
MessageRow ParseAbility(const Source& source) {
    auto actor = source.Actor();
    if (!actor) return nullptr;
    auto row = source.Make<NewAbilityUserMessageModel>(std::move(actor), IsByBoss);
    GetString(source.data, "heroName", row->HeroName);
    GetInt(source.data, "abilityPower", row->Power);
    GetInt(source.data, "delta", row->Delta);
    return row;
}

MessageRow ParseBan(const Source& source) {
    // The end of the ban becomes text now, in the current language, while the sentence around it
    // is translated when MakeText() runs.
    const auto end = AccountHelper::GetLocalTime(source.data, "banTime");
    return MakeDeed<BanUserEventMessageModel>(source, "CHAT/BANUSER",
                                              {{"{time}", Extensions::GetDateAndTimeText(end)}});
}

MessageRow ParseStars(const Source& source) {
    return source.Make<EventMessageModel>(
        "CHAT/CLSTARS", std::vector<Value>{{"{0}", std::to_string(source.Number("level"))},
                                           {"{1}", std::to_string(source.Number("stars"))}});
}

// The parser for each type of message. Returns null if the message mentions an unknown player.
constexpr struct {
    std::string_view type;
    MessageRow (*parse)(const Source& source);
} types[] = {
    {"Msg", ParseText},
    {"CJoin", [](const Source& source) { return MakeDeed(source, "CHAT/CJOIN"); }},
    {"CLeave", [](const Source& source) { return MakeDeed(source, "CHAT/CLEAVE"); }},
    {"CKick", ParseKick},
    {"CLevelUp", ParseLevelUp},
    {"CNewCup", ParseCup},
    {"CRank", ParseRank},
    {"CInvite", ParseInvitation},
    {"CSTResult",
     [](const Source& source) -> MessageRow {
         return source.Make<TournamentEventMessageModel>(
             "CHAT/CLAN_TOURNAMENT_COMPLETE",
             std::vector<Value>{{"{place}", std::to_string(source.Number("place"))}});
     }},
    {"CSTStart",
     [](const Source& source) -> MessageRow {
         return source.Make<TournamentEventMessageModel>("CHAT/CLAN_TOURNAMENT_START");
     }},
    {"CNewAbility", ParseAbility<false>},
    {"CBossNewAbility", ParseAbility<true>},
    {"BanUser", ParseBan},
    {"CLStars", ParseStars},
};

}  // namespace

MessageRow Parse(const JsonValue& data, BaseChatMessageModel::EnumTypeChannel channel, int64_t lastRead) {
    Source source{data, {}, {}, AccountHelper::GetLocalTime(data, "ct"), channel};
    GetStringAnyway(data, "id", source.id);
    // Needs the id read above. With lastRead 100, id 105 is new and 100 isn't. An id that isn't a
    // number counts as 0.
    source.isNewMessage = ToIndexNumber(source.id) > lastRead;
    GetStringAnyway(data, "profileId", source.profileId);
    std::string type = "Msg";
    GetString(data, "type", type);
    const auto known = std::ranges::find(types, type, [](const auto& entry) { return entry.type; });
    MessageRow row = known == std::end(types) ? nullptr : known->parse(source);
    // The plain row keeps the id and time, but its channel stays None.
    return row ? row : std::make_shared<BaseChatMessageModel>(source.id, source.time);
}

}  // namespace net::ChatData
