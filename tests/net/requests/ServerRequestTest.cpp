/*
 * Checks the free functions of ServerRequest against a peer that plays the server: the exact JSON
 * they send and the order in which they apply the reply. The first test is a long table of cases
 * run one after another on the same account and the same hero, and the state they leave behind is
 * checked after the loop. The other two follow state over several steps: when a clan's notice
 * counts as new, and how the heroes' positions come from a reply and go back in a request.
 */
#include <fmt/format.h>

#include "base/json/JsonDocument.h"
#include "battle/characters/EntityConfig.h"
#include "battle/characters/Hero.h"
#include "net/CommandFixture.h"
#include "net/account/ProfileFullInfo.h"
#include "net/battles/ProfileReplay.h"
#include "net/battles/ServerGameInfo.h"
#include "net/chests/Chest.h"
#include "net/chests/ChestInfo.h"
#include "net/clans/Clan.h"
#include "net/requests/AdministrativeRequests.h"
#include "net/requests/BattleRequests.h"
#include "net/requests/ChestRequests.h"
#include "net/requests/ClanRequests.h"
#include "net/requests/ProfileRequests.h"

namespace net {
namespace {

using namespace ServerRequest;

using ServerRequestTest = CommandFixture;

TEST_F(ServerRequestTest, ApplyEachReplyInItsOrder) {
    // Both UpgradeHero and UnlockHero use this object, so the level it has after the loop shows
    // what the replies did to it.
    const auto hero = std::make_shared<battle::Hero>("Knight");
    // A chest made by default has an empty ID, hence "id":"" in the requests of CompleteChest.
    const Chest chest;
    const auto chestId = CallWith<const Chest*>([](const Chest* next) { return next ? next->id : "-"; });
    // A missing reward is written as -1, so a reply with 2 gold and no reward for an ad gives
    // "C2,-1".
    const auto twoRewards =
        engine::Event<const Reward&, const Reward&>(nullptr, [this](const Reward& reward, const Reward& ad) {
            done +=
                "C" + std::to_string(reward ? reward->Gold : -1) + "," + std::to_string(ad ? ad->Gold : -1);
        });
    const auto reward =
        CallWith<const Reward&>([](const Reward& value) { return std::to_string(value ? value->Gold : -1); });

    // Each case gives the action, the request, the reply and the expected trace. P stands for the
    // profile, E for the event, C for a callback, L for a new level and R for the offer to rate
    // the game. Where an action takes two callbacks, the last is for a refusal, and an empty first
    // one shows that "C" can't have come from success. Without a refusal callback some commands
    // stay silent, as UpgradeHero does, while others still call the ordinary one, as CompleteCup
    // does. The order differs between commands, so a new case belongs in the group whose order it
    // shares.
    const Case cases[] = {
        // These update the profile, call the callback, and then raise the event.
        {[&] { CancelDelete(C()); }, R"({"cmd":"CancelDelete"})", profile, "PCE"},
        {[&] { CancelDelete(C()); }, R"({"cmd":"CancelDelete"})", "{}", "CE"},
        {[&] { DeleteAccount(C()); }, R"({"cmd":"DeleteAccount"})", profile, "PCE"},
        {[&] { DeleteAccount({}, C()); }, R"({"cmd":"DeleteAccount"})", R"({"error":{"code":3}})", "C"},
        {[&] { GoToTheFuture(1, C()); }, R"({"cmd":"GoToTheFuture","type":-1,"time":1000})", profile, "PCE"},
        {[&] { BuyChestKeys(3, C()); }, R"({"cmd":"BuyChestKeys","count":3})", profile, "PCE"},
        {[&] { ClanGetTaskReward(reward); }, R"({"cmd":"ClanGetTaskReward"})", R"({"reward":{"gold":9}})",
         "C9E"},
        {[&] { ClanUpdateSettings("c", {.title = "T"}, C()); },
         R"({"cmd":"ClanUpdateSettings","id":"c","title":"T"})", profile, "PCE"},
        // These update the profile, raise the event, and then call the callback.
        {[&] { GetVersionReward(C()); }, R"({"cmd":"GetVersionReward"})", profile, "PEC"},
        {[&] { ClanKick("9", C()); }, R"({"cmd":"ClanKick","profileID":"9"})",
         R"({"target":"9","actor":"7","profile":{"gold":6}})", "PEC"},
        {[&] { ClanKick("9", C()); }, R"({"cmd":"ClanKick","profileID":"9"})", profile, ""},
        {[&] { UpgradeHero(hero, {}, 0, 0, C()); }, R"({"cmd":"UpgradeHero","id":"Knight"})",
         R"({"level":3,"exp":1,"profile":{"gold":7}})", "PEC"},
        {[&] { UpgradeHero(hero, {}, 0, 0, C()); }, R"({"cmd":"UpgradeHero","id":"Knight"})", refusal, ""},
        {[&] { CompleteQuestDebug("1", "g", 3, twoRewards, C()); },
         R"({"cmd":"CompleteQuest","questID":"1","gameID":"g","completionStatus":3,"debug":true,"replay":"",)"
         R"("statisticsData":{},"boostersData":{},"heroes":[]})",
         R"({"reward":{"gold":2},"profile":{"gold":8},"rateUs":{"name":"X"}})", "PEC2,-1RX"},
        {[&] { CompleteQuestDebug("1", "g", 3, twoRewards, C()); },
         R"({"cmd":"CompleteQuest","questID":"1","gameID":"g","completionStatus":3,"debug":true,"replay":"",)"
         R"("statisticsData":{},"boostersData":{},"heroes":[]})",
         refusal, "C"},
        // These only raise the event if the reply contains a profile.
        {[&] { ServerRequest::ClanRank("9", true, C()); },
         R"({"cmd":"ClanRank","profileID":"9","type":"up"})", profile, "PEC"},
        {[&] { ServerRequest::ClanRank("9", false, C()); },
         R"({"cmd":"ClanRank","profileID":"9","type":"down"})", "{}", "C"},
        {[&] { UnlockHero(hero, C()); }, R"({"cmd":"UnlockHero","id":"Knight"})", profile, "PEC"},
        {[&] { UnlockHero(hero, {}, C()); }, R"({"cmd":"UnlockHero","id":"Knight"})", refusal, "C"},
        {[&] { CompleteTask("STARS", CallWith<bool>([](bool isClaimed) { return isClaimed ? "1" : "0"; })); },
         R"({"cmd":"CompleteTask","taskID":"STARS"})", profile, "C1PE"},
        {[&] { CompleteChest(chest, chestId); }, R"({"cmd":"CompleteChest","id":""})",
         R"({"NewLevel":{"level":1},"profile":{"gold":6},"reward":{"chest":{"type":0,"id":"n"}}})", "LPECn"},
        {[&] { CompleteChest(chest, chestId, C()); }, R"({"cmd":"CompleteChest","id":""})", refusal, "C"},
        // This one calls the callback before it updates the profile and raises the event.
        {[&] {
             // The trace gets the reward's gold right after the C, so "C4PE" shows that the reward
             // arrives while the profile is still the old one.
             CompleteQuestAD("1",
                             CallWith<const SimpleReward&>([](auto& r) { return std::to_string(r.Gold); }));
         },
         R"({"cmd":"CompleteQuestAD","questID":"1"})", R"({"reward":{"gold":4},"profile":{"gold":6}})",
         "C4PE"},
        // These raise no event.
        {[&] { UpdateTooltipState(4, C()); }, R"({"cmd":"UpdateTooltipState","state":4})", profile, "C"},
        {[&] { BeginQuest("1", {}, CallWith<const std::string&>([](auto& id) { return id; })); },
         R"({"cmd":"BeginQuest","questID":"1","heroes":[]})", R"({"gameID":"g"})", "Cg"},
        {[&] { BeginQuest("1", {}, CallWith<const std::string&>([](auto& id) { return id; }), C()); },
         R"({"cmd":"BeginQuest","questID":"1","heroes":[]})", refusal, "C"},
        // A replay that can't be read counts as missing, and the connection stays open.
        {[&] {
             GetSavedReplay("5", CallWith<std::shared_ptr<battle::ReplayInfo>>(
                                     [](const auto& replay) { return replay ? "found" : "none"; }));
         },
         R"({"cmd":"GetSavedReplay","replayID":"5"})", R"({"replay":{"replay":"*"}})", "Cnone"},
        {[&] {
             // This reply is well formed but describes only the type of the quest, with no
             // recorded battle in it, and that counts as missing too.
             GetSavedReplay("5", CallWith<std::shared_ptr<battle::ReplayInfo>>(
                                     [](const auto& replay) { return replay ? "found" : "none"; }));
         },
         R"({"cmd":"GetSavedReplay","replayID":"5"})", R"({"replay":{"questType":"campaign"}})", "Cnone"},
        {[&] {
             // One of the two entries has a seed that isn't a number and an unknown agent. An
             // entry that can't be read is left out without losing the rest, so the list has 1.
             QuestGetHelpReplays(
                 "1", CallWith<const Replays&>([](auto& list) { return std::to_string(list.size()); }));
         },
         R"({"cmd":"QuestGetHelpReplays","questID":"1"})",
         R"({"list":[{"seed":"x","heroes":[{"agent":"Nobody"}]},{"seed":1}]})", "C1"},
        {[&] {
             // The second entry has no opponent. It is kept with an empty name, so it adds only "7
             // " to the text.
             GetProfileReplays(0, 2, CallWith<const std::vector<ProfileReplay>&>([](auto& list) {
                                   std::string text;
                                   for (const ProfileReplay& replay : list)
                                       text += replay.Id + replay.OpponentProfile.name + " ";
                                   return text;
                               }));
         },
         R"({"cmd":"GetProfileReplays","from":0,"count":2})",
         R"({"list":[{"type":4,"id":"8","opponentProfile":{"name":"Rook"}},{"id":"7"}]})", "C8Rook 7 "},
        {[&] { CompleteBonusQuest("b", C()); }, R"({"cmd":"CompleteBonusQuest","questID":"b"})", "{}", "EC"},
        {[&] { CompleteBonusQuest("b", C()); }, R"({"cmd":"CompleteBonusQuest","questID":"b"})", refusal,
         "C"},
        // The callback receives the code of the refusal.
        {[&] { SetName("Rook", Code()); }, R"({"cmd":"SetName","name":"Rook"})", "{}", "C0E"},
        {[&] { SetName("Bad", Code()); }, R"({"cmd":"SetName","name":"Bad"})", R"({"error":{"code":4}})",
         "C4E"},
        {[&] { SetName("Bad", Code()); }, R"({"cmd":"SetName","name":"Bad"})", R"({"error":1})", "C1E"},
        {[&] { SetName("Bad", Code()); }, R"({"cmd":"SetName","name":"Bad"})", "", ""},
        {[&] { ClanJoin("c", Code()); }, R"({"cmd":"ClanJoin","id":"c"})", refusal, "C3E"},
        {[&] { CompleteCup(CupNameEnum::CUP2, C()); }, R"({"cmd":"CompleteCup","name":"CUP2"})", profile,
         "PCE"},
        {[&] { CompleteCup(CupNameEnum::CUP2, C()); }, R"({"cmd":"CompleteCup","name":"CUP2"})", refusal,
         "CE"},
        {[&] { ClanLeave(C()); }, R"({"cmd":"ClanLeave"})", refusal, "EC"},
    };
    for (const Case& test : cases) Check(test);
    // The level comes from the accepted UpgradeHero. The refused upgrade and the unlocking after
    // it leave it alone.
    EXPECT_EQ(hero->level, 3);
    // Only the accepted name is kept, and none of the attempts with "Bad" replaces it.
    EXPECT_EQ(Account::Instance->profile->name, "Rook");
    // The table ends with a refused ClanLeave, after which the player is still in the clan.
    EXPECT_TRUE(Account::Instance->HasClan());

    // The trace is the same "EC" as for the refusal, so only HasClan tells that the player has
    // left this time.
    Check({[&] { ClanLeave(C()); }, R"({"cmd":"ClanLeave"})", "{}", "EC"});
    EXPECT_FALSE(Account::Instance->HasClan());
    // With no clan to leave, nothing is sent. GetAuthData sends nothing for "12a" either.
    ClanLeave(C());
    GetAuthData("12a", {}, C());
    EXPECT_FALSE(Link().HasAnyRequests());
}

TEST_F(ServerRequestTest, RememberTheClansNotice) {
    Account& account = *Account::Instance;
    // The document has to live until UpdateProfile has read it, so it is a named local and not a
    // temporary.
    const auto update = [&](const std::string& profile) {
        const base::JsonDocument document(profile);
        account.UpdateProfile(document.Root());
    };
    const auto tell = [&](const char* id, int time) {
        // Doubled braces stand for single ones in fmt, so tell("c", 5) gives
        // {"clan":{"id":"c","notice":{"message":"Hello","time":5}}}.
        update(fmt::format(R"({{"clan":{{"id":"{}","notice":{{"message":"Hello","time":{}}}}}}})", id, time)
                   .c_str());
    };
    // A notice with the time 0 counts as no news, although it has a message.
    tell("c", 0);
    EXPECT_FALSE(IsClanNoticeNew());
    tell("c", 5);
    EXPECT_TRUE(IsClanNoticeNew());
    // The time of the notice is stored as a string once the player has read it. A notice with that
    // same time is no longer new.
    account.SetCached(ConfirmedNoticeKey, std::string_view("5"));
    EXPECT_FALSE(IsClanNoticeNew());
    // The key is spelled out here, odd spelling included, because a changed key would no longer
    // find the times already stored.
    EXPECT_EQ(account.GetCachedString("readenClanNoticeTime", ""), "5");

    // Looking at another clan doesn't change which notice has been read.
    const base::JsonDocument other(R"({"id":"d","notice":{"message":"Hi","time":9}})");
    // Constructing the clan is the whole step: it reads a notice with the time 9, and the stored
    // "5" must survive that.
    std::make_shared<Clan>(other.Root());
    EXPECT_EQ(account.GetCachedString("readenClanNoticeTime", ""), "5");
    // A player who changes clans loses the members, the invitations and the notice of the old clan.
    update(R"({"clan":{"id":"c","invites":[{}],"members":[{"id":"2"}]}})");
    update(R"({"clan":{"id":"e","members":[{"id":"3"}]}})");
    // The count would be 2 if the member of the old clan had stayed beside the new one.
    EXPECT_EQ(account.clan->membersCount, 1);
    EXPECT_TRUE(account.clan->invites.empty());
    EXPECT_FALSE(IsClanNoticeNew());
}

TEST_F(ServerRequestTest, TellWhereTheHeroesStand) {
    std::shared_ptr<ServerGameInfo> info;
    const auto take =
        engine::Event<std::shared_ptr<ServerGameInfo>>(nullptr, [&](auto value) { info = value; });
    // The callback only stores the value and writes nothing, so the trace has just the P of the
    // profile.
    Check({[&] { GetGameInfo(battle::GameType::campaign, "1", take, false); },
           R"({"cmd":"GetGameInfo","questID":"1","gameType":"campaign","update":false})",
           R"({"seed":4,"heroes":[{"id":"Knight","x":65536,"y":-65536}],"profile":{"gold":6}})", "P"});
    // The lines below dereference both, so the test has to stop here if either is missing.
    ASSERT_TRUE(info && info->positions);
    EXPECT_EQ(info->seed, 4);

    battle::Configs squad;
    for (const char* name : {"Knight", "GoldRunner", "Archer"})
        squad.Add(std::make_shared<battle::EntityConfig>(name, 0, name));
    // The position from the reply goes into the squad as it is, and BeginQuest must send the same
    // numbers back: 65536 and -65536.
    squad[0]->position = info->positions->at("Knight");
    // The Archer is left out of the request because of this, and the GoldRunner is left out as
    // well, so one hero of three is sent.
    squad[2]->SetInvalidPosition();
    Check({[&] { BeginQuest("1", squad, {}); },
           R"({"cmd":"BeginQuest","questID":"1","heroes":[{"id":"Knight","x":65536,"y":-65536}]})", "{}",
           ""});

    // An empty quest ID is left out of the request, and so is "update" when the argument isn't
    // passed.
    Check({[&] { GetGameInfo(battle::GameType::arena, "", take); },
           R"({"cmd":"GetGameInfo","gameType":"arena"})", refusal, ""});
    // The value was set by the first request, so null here proves that a refusal still calls the
    // callback, with nothing in it.
    EXPECT_EQ(info, nullptr);
}

}  // namespace
}  // namespace net
