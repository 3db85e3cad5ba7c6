#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "BattleOptions.h"
#include "battle_host/shell/IResultScreens.h"
#include "engine/Engine.h"
#include "foundation/injection/IoCContainer.h"
#include "net/shell/IConnectionScreens.h"
#include "net/shell/IStoreScreens.h"

namespace net {
class BaseChannel;
}

struct PilotOptions {
    // host:port; the production preset without it.
    std::string server;
    // Keeps the log-in pair. Without it every start is a new player.
    std::string home;
    // host:port; without one nothing can be bought.
    std::string shop;
};

// A client without a window. It runs the real link, account and requests frame by frame, and does what it is
// told, a line at a time.
class Pilot : public net::IConnectionScreens, public battle_host::IResultScreens, public net::IStoreScreens {
public:
    explicit Pilot(const PilotOptions& options);
    ~Pilot() override;

    // Throws Mistake for a line that says nothing, and NoAnswer when the server doesn't speak.
    void Do(const std::string& line);
    // Waits until everything is answered. False when a command was refused or two results differ.
    bool Finish();

    struct Mistake : std::runtime_error {
        using runtime_error::runtime_error;
    };
    struct NoAnswer : std::runtime_error {
        using runtime_error::runtime_error;
    };

    void LoadMain() override;
    void OnDisconnect() override {}
    void ShowWarning(bool isShown) override;
    void ShowConnectionError(engine::Event<>) override;
    void ShowDoubleLogin(engine::Event<>) override;
    void ShowAccountDeleted(engine::Event<>) override;
    void ClearErrors() override {}
    void ShowWrongVersion(const std::string& address) override;
    void ShowLogInRefused() override;
    void ShowResult(const battle_host::BattleResult& shown) override { result = shown; }
    void ShowSurvivalEnd(const battle_host::SurvivalResult& shown) override { survivalResult = shown; }

    // Whoever is asked pays.
    void ShowSheet(const net::Product&, bool, Decision decided) override { decided({}); }
    void ConfirmGemPurchase(int32_t, engine::Event<> confirmed) override { confirmed(); }
    void ShowNotEnoughGems() override;
    void ShowPayment(std::shared_ptr<net::StoreItem> item) override;
    void ShowOwnAd(bool, engine::Event<> closed, engine::Event<> rewarded) override;
    void AnnouncePiggyBank() override {}

private:
    using Words = std::vector<std::string>;
    // What a line may begin with, and how many words follow it.
    struct Word {
        std::string_view name;
        size_t least, most;
        void (*run)(Pilot& pilot, const Words& words);
    };
    static const Word known[];

    void LogIn();
    // The game's scene, with the pilot in place of its last screens.
    void OpenMain();
    void OpenServices();
    void Fight(Words words);
    void Claim(const std::string& last);
    bool Arrange(const BattleOptions& options);
    void PlayToTheEnd(const BattleOptions& options);
    void SayResult(const std::string& name);
    // Of the scene and the memory, between battles.
    void CountWhatIsLeft();
    void Send(const std::string& command);
    void WaitFor(const std::string& what);
    void Find(const std::string& text);
    void ShowProfile(const std::string& id);
    // The chat: a channel, what is written there, and what stands in it.
    void OpenChannel(const std::string& name);
    void SayInChannel(const std::string& text);
    void ShowRows();
    // Tells the account of an identity: it becomes the one of the next log-in, or gets the identity.
    void Restore(const Words& words);
    void Buy(const std::string& product);
    void Link(const Words& words);
    void Connect();
    void CheckStored(const std::string& gameId, const battle::QuestGame& game);
    void Fail(std::string_view why);
    void RunUntil(const std::function<bool()>& condition, double seconds = 30);

    std::unique_ptr<engine::Engine> engine;
    std::shared_ptr<foundation::IoCContainer> container;
    std::shared_ptr<net::IPurchaseService> purchases;
    std::vector<std::string> events;
    std::optional<battle_host::BattleResult> result;
    std::optional<battle_host::SurvivalResult> survivalResult;
    std::shared_ptr<net::BaseChannel> channel;
    bool isLost = false;
    bool hasFailed = false;
};
