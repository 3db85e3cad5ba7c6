/*
 * Drives the game's client by lines of text and prints what comes of them. Do finds the command,
 * whose method typically sends a request or starts a battle and then calls RunUntil, which steps
 * the engine until a callback has changed the awaited state. Callbacks and commands share isLost,
 * which ends waits that check it, hasFailed, which is kept for Finish, and the names of pushed
 * events. Wrong input throws Mistake, and a reply that takes too long throws NoAnswer. LogIn must
 * come before the commands that use the account, because it also loads the battle scene and its
 * services.
 */
#include "Pilot.h"

#include <Paths.h>
#include <fmt/format.h>
#include <malloc.h>

#include <algorithm>
#include <chrono>
#include <thread>

#include "Assets.h"
#include "NoLessons.h"
#include "base/diagnostics/Log.h"
#include "base/files/Files.h"
#include "base/json/JsonDocument.h"
#include "base/json/Secrets.h"
#include "base/text/ParseNumber.h"
#include "battle/characters/EntityConfig.h"
#include "battle/characters/Hero.h"
#include "battle/combat/abilities/SmartSpellCastSystem.h"
#include "battle/modes/campaign/CampaignGameResult.h"
#include "battle/stepping/StateHash.h"
#include "battle_host/GamePlayer.h"
#include "battle_host/GameScreens.h"
#include "battle_host/IoCClientStartup.h"
#include "battle_ui/boosters/BoosterButtonTutor.h"
#include "battle_ui/screens/UILiveGameController.h"
#include "engine/resources/Resources.h"
#include "engine/scene/ComponentLists.h"
#include "engine/scene/Scene.h"
#include "foundation/settings/StoredValues.h"
#include "meta/clans/boss/BossBattles.h"
#include "meta/duels/DuelBattles.h"
#include "meta/map/MapBattles.h"
#include "meta/survival/SurvivalBattles.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/account/Profile.h"
#include "net/account/ProfileFullInfo.h"
#include "net/ads/AdsManager.h"
#include "net/campaign/BonusesManager.h"
#include "net/campaign/Campaign.h"
#include "net/chat/ChatManager.h"
#include "net/duels/DuelsManager.h"
#include "net/events/ClanBossEvent.h"
#include "net/heroes/HeroManager.h"
#include "net/link/Deployment.h"
#include "net/link/ServerPresets.h"
#include "net/requests/BattleRequests.h"
#include "net/requests/ProfileRequests.h"
#include "net/requests/Replies.h"
#include "net/services/ShopPurchases.h"
#include "net/social/SocialManager.h"
#include "net/store/StoreManager.h"
#include "ui/dialogs/ScreenLoad.h"

using battle_host::GamePlayer;
using battle_ui::UIGameControllerBase;
using battle_ui::UILiveGameController;
using net::Account;
using net::TCPConnection;

namespace {

// Formats first and prints the result as an argument, so braces in the text do no harm. The flush
// lets a program that reads the output through a pipe see the line at once.
template <class... Arguments>
void Say(fmt::format_string<Arguments...> text, Arguments&&... arguments) {
    fmt::print("{}\n", fmt::format(text, std::forward<Arguments>(arguments)...));
    std::fflush(stdout);
}

std::string WriteJson(const base::JsonValue& value) {
    base::JsonWriter writer;
    CopyValue(writer, value);
    return writer.ToString();
}

// Splits a line at its spaces, but not inside quotes.
std::vector<std::string> SplitWords(const std::string& line) {
    std::vector<std::string> words;
    // The body moves the position on. A line such as: fight 3 "a b" gives three words, the last
    // without its quotes.
    for (size_t at = 0; (at = line.find_first_not_of(" \t", at)) != line.npos;) {
        const bool isQuoted = line[at] == '"';
        const size_t begin = at + (isQuoted ? 1 : 0);
        // Without a closing quote, the word reaches to the end of the line. A quote counts only at
        // the beginning of a word, and an empty pair gives an empty word.
        const size_t end = std::min(line.find_first_of(isQuoted ? "\"" : " \t", begin), line.size());
        words.push_back(line.substr(begin, end - begin));
        // May point one past the end of the line after an unclosed quote; the next search then
        // finds nothing and the loop ends.
        at = end + (isQuoted ? 1 : 0);
    }
    return words;
}

// The numeric value of the completion status is used as the number of stars, where 0 means a lost
// battle.
int32_t StarsOf(const battle::QuestGame& game) {
    return static_cast<int32_t>(game.GetSystem<battle::IEcsCompletionStatusSystem>()->GetCompletionStatus());
}

std::string DescribeEnd(const battle::QuestGame& game) {
    // A survival run can't be won.
    if (game.QuestInfo->IsSurvivalQuest()) return "over";
    return fmt::format("{}, {} stars", StarsOf(game) > 0 ? "won" : "lost", StarsOf(game));
}

}  // namespace

// Prepares the engine, the services and the connection's settings, but leaves it to Connect to
// open the link. With an empty home, neither preferences nor secrets are opened.
Pilot::Pilot(const PilotOptions& options)
    : engine(std::make_unique<engine::Engine>()), purchases(std::make_shared<net::ShopPurchases>()) {
    net::ShopPurchases::shop = options.shop;
    if (!options.home.empty()) {
        foundation::OpenPreferences(options.home + "/preferences");
        foundation::OpenSecrets(options.home + "/secrets");
    }
    net::ReadDeployment(base::ReadFile(paths::Data("/deployment.json")));
    OpenAssets();
    // The game's own LoginControl has a button from a library that the pilot doesn't link.
    engine->resources.Add("LoginControl", [] { return R"({ "extends": "Dialogs/LogIn" })"; });
    OpenServices();
    TCPConnection::Create();
    // Has to precede the first Connect. Without an address, the connection keeps the settings it
    // already has.
    if (!options.server.empty()) {
        const auto settings = net::ParseServerAddress(options.server);
        if (!settings) throw Mistake(fmt::format("--server needs HOST:PORT, not '{}'", options.server));
        TCPConnection::Instance->Settings = *settings;
    }
    // The names stay in the list until WaitFor takes one or Buy discards old account updates. Of
    // the values, only that of NewLevel is printed.
    TCPConnection::eventPushed.Add(nullptr, [this](std::string_view name, base::JsonValue value) {
        events.emplace_back(name);
        Say("event {} {}", name, name == "NewLevel" ? WriteJson(value) : "");
    });
}

// Builds a fresh container and makes it the active one. The pilot registers itself for three
// screen interfaces, so the game calls the Show methods below where it would otherwise open a
// screen.
void Pilot::OpenServices() {
    container = std::make_shared<foundation::IoCContainer>();
    container->RegisterSingleton<net::IConnectionScreens>(*this);
    container->RegisterSingleton<battle_host::IResultScreens>(*this);
    container->RegisterSingleton<net::IStoreScreens>(*this);
    // Made once in the constructor and registered again here, so purchases keep their state when
    // the container is replaced.
    container->RegisterSingleton(purchases);
    battle_host::RegisterBrokers(*container);
    container->RegisterSingleton<net::IRewardedAds, net::RewardedAds>();
    container->RegisterSingleton<battle_ui::ICampaignTutorialInjection, NoLessons>();
    foundation::ObjectExtensions::SetActive(container);
}

// Replaces the services between two scenes, so that the battle scene is loaded with the new
// container already active.
void Pilot::OpenMain() {
    engine->scenes.Load("Empty");
    OpenServices();
    engine->scenes.Load("Battles");
    ui::UIControlStack::ChangeActive(&battle_host::GameScreens::Instance->MainStack(), false);
}

// Destroys the engine by hand while the account and the services still exist, because objects in
// its scenes may use them as they go. Left to the members' own destruction, the engine would
// outlive both.
Pilot::~Pilot() {
    net::SocialManager::Clear();
    engine = nullptr;
    Account::Instance = nullptr;
    foundation::ObjectExtensions::SetActive(nullptr);
}

void Pilot::LoadMain() { LogIn(); }
// A slow server is no failure and doesn't end a wait, since it may still respond.
void Pilot::ShowWarning(bool isShown) {
    Say("{}", isShown ? "the server doesn't respond" : "the server responds again");
}
// Needs both: the failure for the final result, and isLost to end the wait of the running command.
void Pilot::ShowWrongVersion(const std::string& address) {
    Fail("a newer version is needed: " + address);
    isLost = true;
}
void Pilot::ShowLogInRefused() {
    Fail("the log-in is refused");
    isLost = true;
}
// Ends the waits without counting as a failure, so commands may connect again afterwards. The
// event passed in is not called.
void Pilot::ShowConnectionError(engine::Event<>) {
    Say("the link is lost");
    isLost = true;
}
void Pilot::ShowDoubleLogin(engine::Event<>) {
    Say("the account has logged in elsewhere");
    isLost = true;
}
void Pilot::ShowAccountDeleted(engine::Event<>) {
    Say("the account is deleted");
    isLost = true;
}

// Doesn't stop anything: later commands still run, but Finish will return false.
void Pilot::Fail(std::string_view why) {
    Say("{}", why);
    hasFailed = true;
}

// Steps the engine until the condition holds, and runs no frame if it holds already. The limit is
// in real time, while the engine gets a fixed 0.016 seconds per step however long the step takes.
void Pilot::RunUntil(const std::function<bool()>& condition, double seconds) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
    while (!condition()) {
        // Checked after the condition, so an answer that came in the last frame counts even if the
        // time is up.
        if (std::chrono::steady_clock::now() > end) throw NoAnswer("The server doesn't reply");
        engine->Step(0.016f);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}

// The numbers are the least and the most arguments, without the command's own name. The functions
// may call private methods because the table is a member of Pilot.
const Pilot::Word Pilot::known[] = {
    {"login", 0, 0, [](Pilot& pilot, const Words&) { pilot.LogIn(); }},
    {"wait", 1, 1, [](Pilot& pilot, const Words& words) { pilot.WaitFor(words[1]); }},
    {"find", 1, 1, [](Pilot& pilot, const Words& words) { pilot.Find(words[1]); }},
    {"profile", 1, 1, [](Pilot& pilot, const Words& words) { pilot.ShowProfile(words[1]); }},
    {"open", 1, 1, [](Pilot& pilot, const Words& words) { pilot.OpenChannel(words[1]); }},
    {"say", 1, 1, [](Pilot& pilot, const Words& words) { pilot.SayInChannel(words[1]); }},
    {"rows", 0, 0, [](Pilot& pilot, const Words&) { pilot.ShowRows(); }},
    {"link", 2, 2, [](Pilot& pilot, const Words& words) { pilot.Link(words); }},
    {"restore", 2, 2, [](Pilot& pilot, const Words& words) { pilot.Restore(words); }},
    {"buy", 1, 1, [](Pilot& pilot, const Words& words) { pilot.Buy(words[1]); }},
    {"fight", 1, 4, [](Pilot& pilot, const Words& words) { pilot.Fight(words); }},
    {"claim", 1, 1, [](Pilot& pilot, const Words& words) { pilot.Claim(words[1]); }},
    {"count", 0, 0, [](Pilot& pilot, const Words&) { pilot.CountWhatIsLeft(); }},
};

void Pilot::Do(const std::string& line) {
    // A line that begins with a brace is a raw request and isn't split into words.
    if (line.starts_with('{')) return Send(line);
    const Words words = SplitWords(line);
    if (words.empty() || words[0].starts_with('#')) return;
    // The first word is the name, so "fight" with 1 to 4 arguments matches 2 to 5 words. A wrong
    // count ends in the same error as an unknown name.
    for (const Word& word : known)
        if (word.name == words[0] && words.size() > word.least && words.size() <= word.most + 1)
            return word.run(*this, words);
    throw Mistake(fmt::format("Unknown command or wrong number of arguments: {}. See --help", words[0]));
}

// Waits for open requests, then runs one more frame, so that a failure reported that late is still
// part of the result.
bool Pilot::Finish() {
    RunUntil([&] { return !TCPConnection::Instance->HasAnyRequests(); });
    engine->Step(0.016f);
    return !hasFailed;
}

void Pilot::Connect() {
    auto& link = *TCPConnection::Instance;
    if (link.IsConnected()) return;
    // A loss from before would otherwise end the wait below at once.
    isLost = false;
    link.Connect();
    RunUntil([&] { return link.IsConnected() || isLost; });
    if (isLost) throw NoAnswer("There is no connection to the server");
    Say("connected {}", link.GetRemoteEndPointInfo());
}

// Connects if needed, authenticates, and then builds the scenes for the account. Does nothing when
// the link is already authenticated.
void Pilot::LogIn() {
    auto& link = *TCPConnection::Instance;
    if (link.IsAuthenticated()) return;
    Connect();
    link.Auth();
    RunUntil([&] { return link.IsAuthenticated() || isLost; });
    // The method that set isLost has already printed the reason.
    if (isLost) return;
    OpenMain();
    // Raised after OpenMain, so that listeners in the newly loaded scenes receive them.
    net::Events::EventAccountInitialized();
    net::Events::EventAccountUpdated();
    const Account& account = *Account::Instance;
    // Towers and levels are counted from 0 but printed from 1. An account without a last tower
    // shows tower 0.
    const auto* last = account.campaign->LastTower;
    Say("account {} {}, level {}, {} gold, {} gems, {} stars, tower {}", account.id, account.profile->name,
        account.profile->level + 1, account.goldController.Real(), account.gemsController.Real(),
        account.starsController.Real(), last ? last->Index + 1 : 0);
}

void Pilot::Send(const std::string& command) {
    try {
        // Parsed just for the check, so that malformed text is reported here and isn't sent.
        base::JsonDocument check(command);
    } catch (const base::JsonError& error) {
        throw Mistake(fmt::format("The request is no valid JSON: {}", error.what()));
    }
    bool isAnswered = false;
    // A refusal is an answer too, so the flag is set before the two cases part. A refused reply is
    // not applied to the account.
    net::SendText(command, [&](const base::JsonValue& reply) {
        isAnswered = true;
        if (net::IsRefused(reply)) return Fail("refused " + WriteJson(reply["error"]));
        // The filtered text is for the output; the account is updated from the full reply.
        Say("reply {}", base::WithoutSecrets(WriteJson(reply)));
        net::ApplyProfileAndTell(reply);
    });
    RunUntil([&] { return isAnswered || isLost; });
}

namespace {

// Signs in with a token that the server has printed.
struct TokenSignIn : net::ISignIn {
    explicit TokenSignIn(std::string token) : token(std::move(token)) {}
    // Calls back before it returns, so no sign-in dialog is involved.
    void SignIn(std::function<void(std::optional<net::Identity>)> callback) override {
        callback(net::Identity{token, "pilot"});
    }
    std::string token;
};

// Makes the service in the second word the only registered one, signing in with the token in the
// third. An unknown name throws before Clear, which leaves the earlier registration as it was.
net::SocialManager::IService& Register(const std::vector<std::string>& words) {
    const auto service = base::EnumFromName<net::SocialManager::ServiceEnum>(words[1]);
    if (!service) throw Pilot::Mistake(fmt::format("There is no service {}", words[1]));
    net::SocialManager::Clear();
    net::SocialManager::Register(*service, std::make_unique<TokenSignIn>(words[2]));
    return *net::SocialManager::GetService(*service);
}

}  // namespace

void Pilot::Link(const Words& words) {
    // Stays empty if the link is lost, which counts as a failure just like a refusal.
    std::optional<bool> result;
    Register(words).Link({nullptr, [&](bool isDone) { result = isDone; }});
    RunUntil([&] { return result || isLost; });
    if (result == true) return Say("linked {}", words[1]);
    Fail(fmt::format("{} can't be linked", words[1]));
}

// Connects without logging in, because the account to log in with is what this asks for. The
// callback gives its login to the connection, and LogIn isn't called here.
void Pilot::Restore(const Words& words) {
    Connect();
    bool isAnswered = false;
    Register(words).GetAccount({nullptr, [&](const net::SocialManager::AccountInfo* account) {
                                    isAnswered = true;
                                    if (!account) return Fail(fmt::format("{} has no account", words[1]));
                                    TCPConnection::Instance->SetLoginPass(account->login, account->pass);
                                    Say("restored {}: {}", words[1], account->name);
                                }});
    RunUntil([&] { return isAnswered || isLost; });
}

void Pilot::ShowNotEnoughGems() { Fail("there are not enough gems"); }

// The links may arrive after this call, so the payment waits for them.
void Pilot::ShowPayment(std::shared_ptr<net::StoreItem> item) {
    RunUntil([&] { return item->HasLinks() || isLost; });
    item->UPay(net::UKassaMode::none, "");
}

// Acts as if the ad had been watched to its end: it is reported closed first, then rewarded.
void Pilot::ShowOwnAd(bool, engine::Event<> closed, engine::Event<> rewarded) {
    closed();
    rewarded();
}

// Buys a product. An earlier purchase of it that was paid for is completed first.
void Pilot::Buy(const std::string& product) {
    // Null without an account as well as for an unknown product, so both end in the same failure.
    const auto item = Account::Instance ? Account::Instance->storeManager->FindItem(product) : nullptr;
    if (!item) return Fail("there is no " + product);
    RunUntil([&] { return item->State == net::StoreItemState::Available || isLost; });
    std::optional<std::string> end;
    const auto completed = item->EventPurchaseComplete.Add(nullptr, [&] { end = "bought"; });
    const auto failed = item->EventPurchaseFailed.Add(nullptr, [&](net::PurchaseFailureReason reason) {
        end = fmt::format("{}:", base::EnumName(reason));
    });
    // Forgets earlier updates, so that the wait for the goods can't be satisfied by one from
    // before the purchase.
    std::erase(events, "UpdateAccount");
    item->Purchase();
    RunUntil([&] { return end || isLost; });
    // The goods arrive with a separate event.
    if (end == "bought" && !isLost) WaitFor("UpdateAccount");
    // Both handlers refer to the local "end", so they must be gone before the method returns.
    item->EventPurchaseComplete.Remove(completed);
    item->EventPurchaseFailed.Remove(failed);
    if (isLost) return;
    // Read after the wait for the goods, so the gems include them. The outcome is set here,
    // because the wait ends without it only when the link is lost.
    const std::string told =
        fmt::format("{} {}, {} gems", *end, product, Account::Instance->gemsController.Real());
    end == "bought" ? Say("{}", told) : Fail(told);
}

void Pilot::WaitFor(const std::string& what) {
    // A number is a time in seconds; other text is the name of an event.
    if (const auto seconds = base::ParseNumber<double>(what)) {
        const auto until = std::chrono::steady_clock::now() + std::chrono::duration<double>(*seconds);
        // The limit exceeds the requested time, so that it doesn't cut the wait short: 45 seconds
        // may take up to 75.
        return RunUntil([&] { return std::chrono::steady_clock::now() >= until; }, *seconds + 30);
    }
    // The event may already have been received.
    RunUntil([&] { return std::ranges::count(events, what) > 0; });
    // Removes one entry, so an event that came twice can satisfy two waits.
    events.erase(std::ranges::find(events, what));
}

namespace {

// Removes "fight" and the battle, such as "1", "bonus", "duel 2", "survival" or "boss", from the words.
// Returns the beginning of its name in ListBattles(), such as "Tower 1".
std::string FindBattleName(std::vector<std::string>& words) {
    static const std::map<std::string_view, const char*> modes{
        {"survival", "Survival"}, {"boss", "Boss"}, {"bonus", "Bonus"}};
    const std::string what = words[1];
    // Changes the caller's list: after "fight duel 2 SQUAD auto", the squad and "auto" are left,
    // and the result is "Duel 2".
    words.erase(words.begin(), words.begin() + 2);
    if (const auto mode = modes.find(what); mode != modes.end()) return mode->second;
    // A word that is no mode is taken for a tower's number. If it is none, no battle matches and
    // Fight reports a refusal.
    if (what != "duel") return "Tower " + what;
    if (words.empty()) throw Pilot::Mistake("fight duel needs a number");
    const std::string number = words.front();
    words.erase(words.begin());
    return "Duel " + number;
}

// Returns the positions of the squad by the ids of the player's own heroes.
std::map<std::string, battle::FPVector2> FindPlaces(const battle::Configs& squad) {
    // The squad names kinds of heroes, while the arrangement needs ids, so each kind is looked up
    // among the player's heroes. If a kind is listed twice, its later position counts.
    std::map<std::string, battle::FPVector2> places;
    for (const auto& wanted : squad) {
        const auto hero = Account::Instance->heroManager->GetHeroByType(wanted->HeroType());
        if (!hero) throw std::runtime_error(fmt::format("the player has no {}", wanted->GetName()));
        places[hero->id] = wanted->position;
    }
    return places;
}

// A battle that is open to the player, under the name by which Fight finds it.
struct Offer {
    // Such as "Tower 3", "Duel 1" or "Boss".
    std::string name;
    // Holds copies of its arguments, not references to the loop variables, so it can be called
    // after ListBattles has returned.
    std::function<void()> start;
};

// Collects the battles from the account's current state. Fight takes the first name that begins as
// wanted, so "Bonus" starts the first bonus that has a level.
std::vector<Offer> ListBattles() {
    const Account& account = *Account::Instance;
    std::vector<Offer> battles{{"Survival", [] { meta::SurvivalBattles::Start(false); }}};
    if (account.clanBossEvent) battles.push_back({"Boss", [] { meta::BossBattles::Start(false); }});
    int number = 0;
    // Duels are numbered from 1 in the order of the list, so a number can mean another opponent
    // once the list changes.
    for (const auto& duel : account.duelsManager->enemiesList)
        battles.push_back(
            {fmt::format("Duel {}", ++number), [duel] { meta::DuelBattles::Start(duel, false); }});
    // Towers and bonuses start through the same call and differ only in type and names.
    const auto add = [&](std::string name, battle::GameType type, const std::string& id, std::string gameName,
                         std::string title) {
        battles.push_back({std::move(name), [=] { meta::MapBattles::Start(type, id, gameName, title); }});
    };
    for (const auto& tower : account.campaign->listTowers)
        if (tower->IsOpen() && !tower->IsLocked)
            add(fmt::format("Tower {}", tower->Index + 1), battle::GameType::campaign, tower->quest->id,
                tower->Name(), tower->Title());
    for (const auto& bonus : account.bonusesManager->Bonuses) {
        // Without a level there is no quest to name or start.
        if (!bonus.level) continue;
        const std::string& name = bonus.level->quest.name;
        add("Bonus " + name, battle::GameType::bonus, bonus.level->quest.id, "Bonus_" + name,
            "Bonus " + name);
    }
    return battles;
}

}  // namespace

// Wins one tower after another without a battle. Each opens the next one.
void Pilot::Claim(const std::string& last) {
    if (!Account::Instance) return Fail("claim: log in first");
    // Waits for the answer to a request, and returns whether the server has agreed.
    const auto ask = [this](const auto& send) {
        // An answer that hasn't come because the link is lost is treated as a refusal.
        std::optional<bool> answer;
        send(answer);
        RunUntil([&] { return answer || isLost; });
        return answer == true;
    };
    std::string tower;
    // Compares the quest's id, not the tower's printed number, and does so after the claim, so the
    // last tower is won too. With towers 8 and 9 ahead, "9" claims both.
    while (tower != last) {
        // Looked up anew in each round, because a win moves the account on to the next tower.
        net::Campaign::Tower& next = *Account::Instance->campaign->LastTower;
        tower = next.quest->id;
        const auto win = [&](auto& answer) {
            meta::MapBattles::WinWithoutBattle(next, {nullptr, [&](bool isWon) { answer = isWon; }});
        };
        // Used only if the first attempt to win is refused: the hero is unlocked, and the win is
        // then asked for again. Success and refusal have separate callbacks here, which fill the
        // same answer.
        const auto unlock = [&](auto& answer) {
            net::ServerRequest::UnlockHero(next.LockedHero, {nullptr, [&] { answer = true; }},
                                           {nullptr, [&] { answer = false; }});
        };
        // Late towers can't be won before their hero has joined.
        if (!ask(win) && (isLost || !next.HasHero() || !ask(unlock) || !ask(win)))
            return Fail(fmt::format("tower {} can't be claimed", tower));
    }
    Say("claimed {}", last);
}

// Takes a copy of the words, since finding the battle's name removes some of them. The battle then
// goes through three stages: the squad is placed, the fight is played, and its result is awaited
// and reported.
void Pilot::Fight(Words words) {
    if (!Account::Instance) return Fail("fight: log in first");
    const std::string name = words[1];
    const std::string battleName = FindBattleName(words);
    if (words.empty() || words.size() > 2) throw Mistake("fight needs BATTLE SQUAD [CASTS]");
    BattleOptions options;
    options.Take("--squad", words[0]);
    // "auto" stands where a list of casts could be, so it must not reach the parser for casts.
    const bool isAutomatic = words.size() == 2 && words[1] == "auto";
    if (words.size() == 2 && !isAutomatic) options.Take("--cast", words[1]);
    options.settings.isAutomatic = isAutomatic;

    const auto battles = ListBattles();
    const auto battle = std::ranges::find_if(
        battles, [&](const Offer& offered) { return offered.name.starts_with(battleName); });
    if (battle == battles.end()) return Fail(fmt::format("fight {}: refused", name));
    // This hint would wait for somebody to close it.
    Account::Instance->SetCached(battle_ui::BoosterButtonTutor::startHint, true);
    // Taken before the battle, to tell afterwards whether it has opened a tower.
    const int32_t towersBefore = Account::Instance->campaign->OpenTowerCounts;
    battle->start();
    if (!Arrange(options)) return Fail(fmt::format("fight {}: refused", name));
    PlayToTheEnd(options);
    if (isLost) return;
    // The server has refused the battle, and the client has left it.
    if (!GamePlayer::Instance->GetGame()) return SayResult(name);

    // Shares ownership, so the game can still be read below after the client has let go of it.
    const std::shared_ptr<battle::QuestGame> game = container->Resolve<battle::QuestGame>();
    // Steps count from the frame where fighting began, not from the game's creation. Equal hashes
    // let two runs be compared.
    Say("fight {}: {}, {} steps, hash {:016x}", name, DescribeEnd(*game),
        game->FrameCount() - game->StartedFrame, battle::StateHash(*game));
    // Also ends if the client leaves the game without a result, which SayResult then reports as
    // refused.
    RunUntil([&] { return result || survivalResult || isLost || !GamePlayer::Instance->GetGame(); });
    if (result && result->isBonus && result->isWin)
        net::ServerRequest::CompleteBonusQuest(GamePlayer::Instance->GetQuestID(), {});
    // The towers are counted after these replies, so that an update they bring is included.
    RunUntil([&] { return !TCPConnection::Instance->HasAnyRequests() || isLost; });
    if (isLost) return;
    SayResult(name);
    const int32_t towers = Account::Instance->campaign->OpenTowerCounts;
    if (towers > towersBefore) Say("tower {} is open", towers);
    if (game->QuestInfo->IsCampaignQuest()) CheckStored(GamePlayer::Instance->GameID.value_or(""), *game);
    GamePlayer::Instance->ExitGame();
    // Leaves no game behind, so that the next fight doesn't meet this one.
    RunUntil([] { return !GamePlayer::Instance->GetGame() && !GamePlayer::Instance->IsBusy(); });
}

namespace {

std::string Describe(const net::Profile& profile) {
    return fmt::format("{} {}, level {}, power {}, {}", profile.id, profile.name, profile.level + 1,
                       profile.power, profile.online ? "online" : "away");
}

}  // namespace

void Pilot::Find(const std::string& text) {
    bool isAnswered = false;
    // Lets earlier requests finish before the search is sent.
    RunUntil([] { return !TCPConnection::Instance->HasAnyRequests(); });
    Account::Instance->chatManager->FindPlayersForInvite(
        text, {nullptr, [&](const net::ChatManager::Profiles& profiles) {
                   isAnswered = true;
                   Say("found {}", profiles.size());
                   for (const auto& profile : profiles) Say("player {}", Describe(*profile));
               }});
    RunUntil([&] { return isAnswered || isLost; });
}

void Pilot::ShowProfile(const std::string& id) {
    bool isAnswered = false;
    net::ServerRequest::GetFullProfile(
        id, {nullptr, [&](const std::shared_ptr<net::ProfileFullInfo>& info) {
                 isAnswered = true;
                 // Each entry brings its own leading space, so an empty list leaves none behind.
                 std::string heroes;
                 for (const auto& hero : info->heroes)
                     heroes += fmt::format(" {} {}", hero->id, hero->level + 1);
                 std::string cups;
                 for (const auto& cup : info->cups) cups += fmt::format(" {}", base::EnumName(cup.name));
                 Say("profile {}, {} rating, {} m, heroes{}, cups{}", Describe(*info->profile),
                     info->duelsRating, info->survivalRecord, heroes, cups);
             }});
    // The callback isn't called when the server refuses the request.
    RunUntil([&] { return isLost || !TCPConnection::Instance->HasAnyRequests(); });
    // Gives a callback that is still due a chance to run before its flag is read.
    engine->Step(0.016f);
    if (!isAnswered) Fail("there is no profile " + id);
}

void Pilot::CountWhatIsLeft() {
    // Screens need some time to fade out.
    for (int i = 0; i < 30; i++) engine->Step(0.1f);
    // Counts transforms, inactive ones too, and the bytes in use on the heap, divided by
    // 1,048,576. Repeated after several battles, the numbers show whether something stays behind.
    Say("left {} objects, {:.1f} MB",
        engine->components.Find<engine::Transform>(engine::Loaded::InactiveToo).size(),
        static_cast<double>(mallinfo2().uordblks) / (1 << 20));
}

// A survival result comes first, because it has a distance and no stars. With neither result, the
// battle counts as refused.
void Pilot::SayResult(const std::string& name) {
    if (survivalResult) return Say("result {}: {} m", name, survivalResult->distance);
    if (!result) return Fail(fmt::format("result {}: refused", name));
    const net::SimpleReward& reward = result->reward;
    std::string text =
        fmt::format("result {}: {} stars, {} gold, {} exp", name, result->stars, reward.Gold, reward.Exp);
    // Rating and damage appear only when they aren't zero, so a tower may give just "result 3: 3
    // stars, 120 gold, 40 exp".
    if (reward.Rating != 0) text += fmt::format(", {} rating", reward.Rating);
    if (reward.Damage != 0) text += fmt::format(", {} damage", reward.Damage);
    Say("{}", text);
}

// Places the squad as a player would, and presses Play in the same frame. Returns false when the server
// refuses the battle.
bool Pilot::Arrange(const BattleOptions& options) {
    // Results of an earlier fight would end the wait for this one too soon.
    result = {};
    survivalResult = {};
    // Asked anew at each call, because the current screen changes while the battle loads. It gives
    // null if that screen isn't a live battle.
    const auto screen = [] {
        return engine::As<UILiveGameController>(UIGameControllerBase::currentGame.Get());
    };
    RunUntil([&] {
        return isLost || !ui::ScreenLoad::IsActive() || (screen() && screen()->Arrangement().IsInitialized());
    });
    // The load screen has closed and no battle has appeared, or the link was lost before one did.
    if (!screen()) return false;
    battle_ui::CharacterAlignmentManager& arrangement = screen()->Arrangement();
    // Clears the heroes placed so far, so that only the wanted squad takes part.
    arrangement.HideAllHeroes();
    arrangement.SetNewHeroPositions(FindPlaces(options.squad));
    arrangement.UIPlayEvent();
    return true;
}

// Advances the engine until the battle is complete, the link is lost or the client leaves the
// game. Commands are sent from the game's frame event rather than from the loop, since one pass of
// the loop covers several steps of the battle.
void Pilot::PlayToTheEnd(const BattleOptions& options) {
    battle::QuestGame& game = *GamePlayer::Instance->GetGame();
    // Moves forward only, so the inputs must be sorted by step.
    auto next = options.settings.inputs.begin();
    const auto cast = GamePlayer::GetGlobalEvents()->gameFrame.Add(nullptr, [&](battle::QuestGame*) {
        if (!game.GamePlaying) return;
        if (options.settings.isAutomatic) game.GetSystem<battle::SmartSpellCastSystem>()->AutoCast = true;
        const int32_t steps = game.FrameCount() - game.StartedFrame;
        // "At most" instead of "equal" keeps an input whose step has already passed. Two inputs
        // for step 160 go out together, in their listed order.
        for (; next != options.settings.inputs.end() && next->step <= steps; ++next)
            game.SendCommand(next->command);
    });
    constexpr float severalSteps = 0.32f;
    // Whether the client still holds this game is asked before the game itself, which may be gone
    // once it doesn't.
    while (!isLost && GamePlayer::Instance->GetGame() == &game && !game.IsComplete()) {
        // In a first run, hints pause the battle until somebody has read them.
        if (game.IsPaused()) game.SetPaused(false);
        engine->Step(severalSteps);
    }
    // The handler refers to locals of this method and must not outlive it.
    GamePlayer::GetGlobalEvents()->gameFrame.Remove(cast);
}

// Checks that the server got the same result when it simulated the battle.
void Pilot::CheckStored(const std::string& gameId, const battle::QuestGame& game) {
    bool isAnswered = false;
    std::shared_ptr<battle::ReplayInfo> stored;
    net::ServerRequest::GetSavedReplay(gameId, {nullptr, [&](auto replay) {
                                                    stored = replay;
                                                    isAnswered = true;
                                                }});
    RunUntil([&] { return isAnswered || isLost; });
    // Without an answer there is nothing to compare, so a lost link isn't reported as a
    // difference.
    if (isLost) return;
    // A missing replay counts as different. Otherwise both the stars and the statistics have to
    // agree.
    const bool isSame = stored && stored->stars == StarsOf(game) &&
                        stored->campaignPart.statistics == game.CurrentFrame->statistics;
    if (!isSame) Fail("the server's result of the battle is different");
}
