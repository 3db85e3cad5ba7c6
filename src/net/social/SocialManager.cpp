/*
 * Uses a player's identity at another service either to link the current account or to find the
 * account already linked to it. Register() pairs a sign-in with its row in wires, and the Service
 * class builds its commands from that row. The answer of a sign-in goes through Answers before a
 * command is sent, since it may come on another thread. The reply to a link ends in
 * ProcessLinkResult(), which may first ask the player whether to switch accounts.
 */
#include "net/social/SocialManager.h"

#include <algorithm>
#include <mutex>

#include "base/json/JsonExtensions.h"
#include "engine/Engine.h"
#include "foundation/injection/IoCContainer.h"
#include "net/account/Account.h"
#include "net/account/ProfileFullInfo.h"
#include "net/link/TCPConnection.h"
#include "net/requests/Replies.h"

namespace net {

using base::JsonValue;
using ServiceEnum = SocialManager::ServiceEnum;
using AccountInfo = SocialManager::AccountInfo;

namespace {

// How the server's commands for a service are named, and what they contain.
struct Wire {
    ServiceEnum service;
    const char* getAccount;
    const char* link;
    const char* token;
    bool hasName;
    bool hasPlatform;
    // Points to the field of Account that holds the id for this service; the account counts as
    // linked when that field isn't empty.
    std::string Account::*identity;
};

constexpr Wire wires[] = {
    {ServiceEnum::fb, "GetAccountByFB", "LinkFB", "token", false, false, &Account::facebookId},
    {ServiceEnum::googleId, "GetAccountByGoogleID", "LinkGoogleID", "idToken", true, true,
     &Account::googleId},
    {ServiceEnum::googlePlay, "GetAccountByGP", "LinkGooglePlay", "idToken", true, false,
     &Account::googlePlayId},
    {ServiceEnum::apple, "GetAccountByAppleId", "LinkAppleId", "token", false, false, &Account::appleId},
};

// Queues the results of sign-ins until the main thread handles them.
class Answers : public engine::Object {
public:
    void Add(std::function<void()> answer) {
        const std::lock_guard lock(mutex);
        waiting.push_back(std::move(answer));
    }
    // Takes the whole queue under the lock but runs it after unlocking. An answer can start
    // another sign-in that calls Add() at once, which would otherwise lock the same mutex twice.
    // What is added meanwhile waits for the next Run().
    void Run() {
        std::vector<std::function<void()>> answers;
        {
            const std::lock_guard lock(mutex);
            answers.swap(waiting);
        }
        for (const auto& answer : answers) answer();
    }

private:
    std::mutex mutex;
    std::vector<std::function<void()>> waiting;
};

class Service : public SocialManager::IService, public engine::Object {
public:
    Service(const Wire& wire, std::unique_ptr<ISignIn> signIn) : wire(wire), signIn(std::move(signIn)) {
        engine::Engine::Get().At(engine::Phase::Events).Add<&Answers::Run>(answers.get());
        // If the reply is lost with the connection, the next attempt must still be possible.
        TCPConnection::eventDisconnected.Add(this, [this] { isLinking = false; });
    }

    bool IsLinked() const override {
        return Account::Instance && !(Account::Instance.get()->*wire.identity).empty();
    }
    bool IsLinking() const override { return isLinking; }
    void SignOut() override { signIn->SignOut(); }

    void GetAccount(engine::Event<const AccountInfo*> callback) override {
        SignIn([this, callback](const std::optional<Identity>& identity) {
            if (!identity) return callback(nullptr);
            Command command(wire.getAccount);
            AddIdentity(command, *identity).Send([callback](const JsonValue& reply) {
                const auto profile = reply.Find("profile");
                if (!profile) return callback(nullptr);
                // Lives only until the callback returns, so a receiver must copy what it wants to
                // keep.
                const AccountInfo info(*profile);
                callback(&info);
            });
        });
    }

    void Link(engine::Event<bool> callback) override {
        // Sets the flag and tests its old value in one step: the first call gets false and goes
        // on, a second one gets true and returns without calling back.
        if (std::exchange(isLinking, true)) return;
        SignIn([this, callback](const std::optional<Identity>& identity) {
            if (!identity) {
                isLinking = false;
                return callback(false);
            }
            Command command(wire.link);
            if (wire.hasName) command.Add("name", identity->name);
            AddIdentity(command, *identity).Send([this, callback](const JsonValue& reply) {
                // Cleared before the reply is handled, because a dialog may stay open for long
                // before the callback is called.
                isLinking = false;
                TakeLink(reply, callback);
            });
        });
    }

private:
    void SignIn(std::function<void(const std::optional<Identity>&)> next) {
        // Captures the queue by shared pointer rather than through the service, so a late answer
        // from another thread still has a valid queue after Clear() has destroyed the service.
        signIn->SignIn([answers = answers, next = std::move(next)](std::optional<Identity> identity) {
            answers->Add([next, identity = std::move(identity)] { next(identity); });
        });
    }

    Command& AddIdentity(Command& command, const Identity& identity) const {
        command.Add(wire.token, identity.token);
        // 0 on Android, 1 elsewhere.
        if (wire.hasPlatform) command.Add("platform", 1);
        return command;
    }

    // For the social network, also sets facebookId. The ids of other services come with the next profile.
    void TakeLink(const JsonValue& reply, const engine::Event<bool>& callback) {
        if (wire.service != ServiceEnum::fb) return SocialManager::ProcessLinkResult(reply, callback);
        // Stays unset if the reply has no profile, so that a successful link then leaves
        // facebookId unchanged.
        std::optional<std::string> identity;
        if (const auto profile = reply.Find("profile")) {
            identity.emplace();
            GetString(*profile, "facebookId", *identity);
        }
        SocialManager::ProcessLinkResult(reply, {nullptr, [this, callback, identity](bool isDone) {
                                                     // Also reached when the player declines to switch
                                                     // accounts, since that answer arrives as false.
                                                     if (!isDone) signIn->SignOut();
                                                     if (isDone && identity && Account::Instance)
                                                         Account::Instance->facebookId = *identity;
                                                     callback(isDone);
                                                 }});
    }

    // Refers to a row of wires, which exists as long as the program runs.
    const Wire& wire;
    std::unique_ptr<ISignIn> signIn;
    std::shared_ptr<Answers> answers = std::make_shared<Answers>();
    bool isLinking = false;
};

// The services are held by pointer, so what GetService() returns stays valid when the vector
// grows, but not after Clear().
std::vector<std::pair<ServiceEnum, std::unique_ptr<Service>>>& Services() {
    static std::vector<std::pair<ServiceEnum, std::unique_ptr<Service>>> services;
    return services;
}

}  // namespace

SocialManager::AccountInfo::AccountInfo(const JsonValue& profile)
    : name(profile["name"].AsString()),
      level(profile["level"].AsInt()),
      login(profile["login"].AsString()),
      pass(profile["pass"].AsString()) {}

void SocialManager::Register(ServiceEnum service, std::unique_ptr<ISignIn> signIn) {
    const auto wire = std::ranges::find(wires, service, &Wire::service);
    // True for gameCenter and huaweiId, which have no row in wires.
    if (wire == std::end(wires)) throw std::invalid_argument("The server doesn't know this service");
    // A second registration of the same service is ignored: the first sign-in stays, and the new
    // one is destroyed on return.
    if (!AvailableService(service))
        Services().emplace_back(service, std::make_unique<Service>(*wire, std::move(signIn)));
}

SocialManager::IService* SocialManager::GetService(ServiceEnum service) {
    for (const auto& [known, found] : Services()) {
        if (known == service) return found.get();
    }
    return nullptr;
}

void SocialManager::SignOutAll() {
    for (const auto& [known, service] : Services()) service->SignOut();
}

void SocialManager::Clear() { Services().clear(); }

void SocialManager::ProcessLinkResult(const JsonValue& reply, engine::Event<bool> callback) {
    // 0 means linked, and 1 with a profile means that the identity has another account. Anything
    // else fails: a missing result becomes -1, and 1 without a profile calls back with false,
    // because 1 == 0 is false.
    const int32_t result = GetInt(reply, "result", int32_t{-1});
    const auto profile = reply.Find("profile");
    if (result != 1 || !profile) return callback(result == 0);
    // Copied now, because the player may answer the dialog long after the reply is gone.
    const std::string login((*profile)["login"].AsString());
    const std::string pass((*profile)["pass"].AsString());
    const auto dialog = foundation::ObjectExtensions::Find<ISocialLinkDialog>();
    if (!dialog) return callback(false);
    dialog->Show(std::make_shared<ProfileFullInfo>(*profile),
                 {nullptr, [=](bool isWanted) {
                      // A yes reports true although the current account wasn't linked, because the
                      // player moves to the account that is.
                      callback(isWanted);
                      if (isWanted) TCPConnection::Instance->ConnectWithAccount(login, pass);
                  }});
}

}  // namespace net
