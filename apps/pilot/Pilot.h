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
    // host:port of the game server; if empty, that of the published game is used.
    std::string server;
    // The folder for the log-in. If empty, each start creates a new player.
    std::string home;
    // host:port of the phone's store; if empty, nothing can be bought.
    std::string shop;
};

// A client without a window. It runs the game's own code for the connection, the account and battles, and
// executes one command after another.
class Pilot : public net::IConnectionScreens, public battle_host::IResultScreens, public net::IStoreScreens {
public:
    explicit Pilot(const PilotOptions& options);
    ~Pilot() override;

    // Executes a line. Throws Mistake if the line is wrong, and NoAnswer when the server doesn't reply.
    void Do(const std::string& line);
    // Waits for all replies. Returns false if a command has failed, or the server got another battle result.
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

    // These two confirm every purchase.
    void ShowSheet(const net::Product&, bool, Decision decided) override { decided({}); }
    void ConfirmGemPurchase(int32_t, engine::Event<> confirmed) override { confirmed(); }
    void ShowPurchaseFailed() override {}
    void ShowNotEnoughGems() override;
    void ShowPayment(std::shared_ptr<net::StoreItem> item) override;
    void ShowOwnAd(bool, engine::Event<> closed, engine::Event<> rewarded) override;
    void AnnouncePiggyBank() override {}

private:
    using Words = std::vector<std::string>;
    // A command, and the minimum and maximum number of its arguments.
    struct Word {
        std::string_view name;
        size_t least, most;
        void (*run)(Pilot& pilot, const Words& words);
    };
    static const Word known[];

    void LogIn();
    // Loads the game's scene for battles. The pilot replaces the screens that follow a battle.
    void OpenMain();
    void OpenServices();
    void Fight(Words words);
    void Claim(const std::string& last);
    bool Arrange(const BattleOptions& options);
    void PlayToTheEnd(const BattleOptions& options);
    void SayResult(const std::string& name);
    // Prints how many objects and how much memory are left between battles.
    void CountWhatIsLeft();
    void Send(const std::string& command);
    void WaitFor(const std::string& what);
    void Find(const std::string& text);
    void ShowProfile(const std::string& id);
    // These open a channel of the chat, write to it, and print its messages.
    void OpenChannel(const std::string& name);
    void SayInChannel(const std::string& text);
    void ShowRows();
    // Link() links a sign-in, such as Google's, to this account. After Restore(), the linked account logs in.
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
