#include "net/requests/ProfileRequests.h"

#include "base/json/JsonDocument.h"
#include "battle/characters/Hero.h"
#include "engine/Engine.h"
#include "engine/text/Localization.h"
#include "foundation/injection/IoCContainer.h"
#include "net/account/Account.h"
#include "net/account/AppEvents.h"
#include "net/account/Events.h"
#include "net/account/Profile.h"
#include "net/account/ProfileFullInfo.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/chat/ChatManager.h"
#include "net/chests/Chest.h"
#include "net/heroes/HeroExtension.h"
#include "net/heroes/HeroManager.h"
#include "net/link/TCPConnection.h"
#include "net/requests/Replies.h"
#include "net/shell/IRewardScreens.h"

namespace net::ServerRequest {

using base::JsonValue;

void GetFullProfile(std::string_view userId, engine::Event<std::shared_ptr<ProfileFullInfo>> callback) {
    Command("GetFullProfile")
        .Add("id", userId)
        .Send([callback = std::move(callback)](const JsonValue& reply) {
            if (!IsRefused(reply)) callback(std::make_shared<ProfileFullInfo>(reply["info"]));
        });
}

void SetName(const std::string& name, engine::Event<int32_t> callback) {
    Command("SetName").Add("name", name).Send([name, callback = std::move(callback)](const JsonValue& reply) {
        if (reply.Type() == base::JsonType::Null) return;
        if (!IsRefused(reply) && Account::Instance) Account::Instance->profile->name = name;
        callback(RefusalCode(reply));
        Events::EventAccountUpdated();
    });
}

namespace {

// Empties the main channel, so that its messages are loaded again.
void ClearMainChat() {
    if (Account::Instance) Account::Instance->chatManager->ClearMainChannel();
}

}  // namespace

void ChangeLocale(Done callback) {
    Command("ChangeLocale")
        .Add("locale", engine::Engine::Get().localization.GetLanguage())
        .Send([callback = std::move(callback)](const JsonValue& reply) {
            ClearMainChat();
            ApplyCallTell(reply, callback);
        });
}

void SetPushEnabled(bool isEnabled) {
    REPORT(NotificationsEnabled, isEnabled);
    Command("SetPushEnabled").Add("value", isEnabled).Send([](const JsonValue& reply) {
        ClearMainChat();
        ApplyAndTell(reply);
    });
}

void DeleteAccount(Done callback, Done refused) {
    Command("DeleteAccount")
        .Send([callback = std::move(callback), refused = std::move(refused)](const JsonValue& reply) {
            if (IsRefused(reply)) return refused();
            ApplyCallTell(reply, callback);
        });
}

void CancelDelete(Done callback) { Command("CancelDelete").Send(With(ApplyCallTell, std::move(callback))); }

void SendReview(std::string_view message, int32_t rate, const RateUsEvent* event) {
    Command("SendReview")
        .Add("message", message)
        .Add("rate", rate)
        .Write([&](base::JsonWriter& writer) {
            if (!event) return;
            WriteObject(writer, "event", [&] {
                WriteProperty(writer, "name", event->name);
                WriteProperty(writer, "form", event->form);
            });
        })
        .Send();
}

void UpdateTooltipState(int32_t state, Done callback) {
    Command("UpdateTooltipState")
        .Add("state", state)
        .Send([callback = std::move(callback)](const JsonValue&) { callback(); });
}

void UnlockHero(std::shared_ptr<battle::Hero> hero, Done callback, Done refused) {
    Command("UnlockHero")
        .Add("id", hero->id)
        .Send([hero, callback = std::move(callback), refused = std::move(refused)](const JsonValue& reply) {
            if (IsRefused(reply)) return refused();
            if (auto* tower = HeroExtension::GetLockTower(*hero)) tower->SetHero(nullptr);
            ApplyProfileAndTell(reply);
            callback();
        });
}

void UpgradeHero(std::shared_ptr<battle::Hero> hero, const foundation::PriceInfo& price,
                 int32_t additionalGold, int32_t requiredGems, Done callback) {
    Command("UpgradeHero")
        .Add("id", hero->id)
        .Send([=, callback = std::move(callback)](const JsonValue& reply) {
            if (IsRefused(reply)) return;
            const int32_t level = reply["level"].AsInt();
            hero->exp = reply["exp"].AsInt();
            hero->level = level;
            GetInt(reply, "power", hero->power);
            GetInt(reply, "nextPower", hero->nextPower);
            ApplyProfile(reply);
            HeroManager::EventHeroUpgraded(*hero);
            Events::EventAccountUpdated();
            callback();
            REPORT(UpgradeHero, *hero, price, additionalGold, requiredGems);
        });
}

void CompleteTask(std::string_view taskId, engine::Event<bool> callback) {
    Command("CompleteTask")
        .Add("taskID", taskId)
        .Send([callback = std::move(callback)](const JsonValue& reply) {
            callback(!IsRefused(reply));
            ApplyProfileAndTell(reply);
        });
}

namespace {

// Shows the cup, unless another account has logged in while the player was looking at the chest.
void FinishCup(CupNameEnum cup, const JsonValue& reply, const std::weak_ptr<Account>& account, bool hasAvatar,
               bool hasReward, const Done& callback) {
    if (account.expired() || account.lock() != Account::Instance) return;
    ApplyProfile(reply);
    if (const auto screens = foundation::ObjectExtensions::Find<IRewardScreens>())
        screens->ShowCup(cup, hasAvatar, hasReward);
    callback();
    Events::EventAccountUpdated();
}

void TakeCupReply(CupNameEnum cup, std::string_view text, const Done& callback) {
    const auto document = std::make_shared<base::JsonDocument>(text);
    const JsonValue reply = document->Root();
    if (IsRefused(reply)) {
        callback();
        return Events::EventAccountUpdated();
    }
    REPORT(CompleteCup, cup);
    const std::weak_ptr account = Account::Instance;
    const auto data = reply.Find("chest");
    if (!data) return FinishCup(cup, reply, account, false, false, callback);
    const Chest chest(*data);
    const bool hasAvatar = !chest.avatar.empty();
    const auto finish = [=] { FinishCup(cup, document->Root(), account, hasAvatar, true, callback); };
    const auto screens = foundation::ObjectExtensions::Find<IRewardScreens>();
    const auto dialog = screens ? screens->ShowOpenChest(OpenNextEnum::None) : nullptr;
    if (!dialog) return finish();
    dialog->EventClose().Add(nullptr, [screens, cup] { screens->AwaitCup(cup); });
    dialog->EventHidden().Add(nullptr, finish);
    dialog->ProcessReward(chest);
}

}  // namespace

void CompleteCup(CupNameEnum cup, Done callback) {
    TCPConnection::Instance->Send(
        Command("CompleteCup").Add("name", base::EnumName(cup)).Finish(),
        [cup, callback = std::move(callback)](std::string_view text) { TakeCupReply(cup, text, callback); });
}

void CompleteCupConditions() { Command("CompleteCupConditions").Send(ApplyAndTell); }

}  // namespace net::ServerRequest
