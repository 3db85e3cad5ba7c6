#include "net/requests/ChestRequests.h"

#include "foundation/injection/IoCContainer.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/campaign/Campaign.h"
#include "net/chests/Chest.h"
#include "net/chests/ChestInfo.h"
#include "net/chests/ChestKeysManager.h"
#include "net/requests/Replies.h"
#include "net/store/CampaignHeroOffer.h"
#include "net/tutorial/TutorialManager.h"

namespace net::ServerRequest {

using base::JsonValue;

namespace {

std::shared_ptr<IOpenChestControl> ShowOpenChest(OpenNextEnum next) {
    const auto screens = foundation::ObjectExtensions::Find<IRewardScreens>();
    return screens ? screens->ShowOpenChest(next) : nullptr;
}

std::string OpenRequest(const ChestInfo& chest) {
    if (chest.IsStarChest()) return Command("OpenStarsChest").Finish();
    return Command("BuyChest").Add("type", static_cast<int32_t>(chest.ChestType)).Finish();
}

// Shows the chest in a dialog above the current screen.
void OpenArrived(const std::optional<Chest>& chest) {
    if (!chest) return;
    if (const auto dialog = ShowOpenChest(OpenNextEnum::None)) dialog->ProcessReward(*chest);
}

// Returns a handler that shows the bought chest, applies the profile, and then calls back.
ReplyHandler TakeBought(Done callback) {
    return [callback = std::move(callback)](const JsonValue& reply) {
        const auto chest = reply.Find("chest");
        OpenArrived(chest ? std::optional<Chest>(*chest) : std::nullopt);
        ApplyProfileAndTell(reply);
        callback();
    };
}

// Returns the chest inside the reward, if there is one.
std::optional<Chest> ReadRewardChest(const JsonValue& reply) {
    const auto reward = reply.Find("reward");
    const auto chest = reward ? reward->Find("chest") : std::nullopt;
    return chest ? std::optional<Chest>(*chest) : std::nullopt;
}

}  // namespace

void ProcessChest(const std::string& request, Done close, Done open, OpenNextEnum next) {
    const auto dialog = ShowOpenChest(next);
    open();
    SendText(request, [dialog, close = std::move(close)](const JsonValue& reply) {
        const auto chest = reply.Find("chest");
        if (chest) ApplyProfileAndTell(reply);
        if (chest && dialog) {
            dialog->EventClose().Add(nullptr, [close] { close(); });
            dialog->ProcessReward(Chest(*chest));
            return;
        }
        if (dialog) dialog->HideNow();
        close();
    });
}

void ProcessRewardChest(const std::string& request, std::optional<foundation::ChestTypeEnum> type,
                        Done applied, engine::Event<bool> complete) {
    const auto dialog = ShowOpenChest(OpenNextEnum::None);
    SendText(request, [=](const JsonValue& reply) {
        auto chest = ReadRewardChest(reply);
        if (!IsRefused(reply)) {
            TakeNewLevel(reply);
            ApplyProfileAndTell(reply);
            applied();
        }
        if (!chest || !dialog) {
            if (dialog) dialog->HideNow();
            return complete(!IsRefused(reply));
        }
        if (type) chest->type = *type;
        dialog->EventClose().Add(nullptr, [complete] { complete(true); });
        dialog->ProcessReward(*chest);
    });
}

void OpenChest(const ChestInfo& chest, Done close, Done open) {
    ProcessChest(OpenRequest(chest), std::move(close), std::move(open),
                 chest.IsStarChest() ? OpenNextEnum::Stars : OpenNextEnum::Gems);
}

void RequestChest(const std::string& request, engine::Event<const Chest*> callback) {
    SendText(request, [callback = std::move(callback)](const JsonValue& reply) {
        const auto data = reply.Find("chest");
        if (!data) return callback(nullptr);
        ApplyProfileAndTell(reply);
        const Chest opened(*data);
        callback(&opened);
    });
}

void OpenChestSimple(const ChestInfo& chest, engine::Event<const Chest*> callback) {
    RequestChest(OpenRequest(chest), std::move(callback));
}

void CompleteChest(const Chest& chest, engine::Event<const Chest*> callback, Done refused) {
    std::optional<TutorialStep> step;
    if (TutorialManager::IsTutorialActive()) {
        const bool isFirst = Account::Instance->tutorialStep == static_cast<int32_t>(TutorialStep::Chest);
        step = isFirst ? TutorialStep::Chest : TutorialStep::Chest2;
    }
    Command("CompleteChest")
        .Add("id", chest.id)
        .Add("tooltips", step ? std::optional(static_cast<int32_t>(*step)) : std::nullopt)
        .Send([step, callback = std::move(callback), refused = std::move(refused)](const JsonValue& reply) {
            if (IsRefused(reply)) return refused();
            if (step && TutorialManager::IsTutorialActive()) TutorialManager::SetState(*step);
            TakeNewLevel(reply);
            ApplyProfileAndTell(reply);
            const auto next = ReadRewardChest(reply);
            callback(next ? &*next : nullptr);
        });
}

void BonusOpenChest(Done close) {
    ProcessChest(Command("BonusOpenChest").Finish(), std::move(close), {}, OpenNextEnum::None);
}
void DuelsOpenChest(Done close) {
    ProcessChest(Command("DuelsOpenChest").Finish(), std::move(close), {}, OpenNextEnum::None);
}
void BuyNYItem(std::string_view id, Done callback) {
    Command("BuyNYItem").Add("id", id).Send(TakeBought(std::move(callback)));
}
void BuySVItem(int32_t id, Done callback) {
    Command("BuySVItem").Add("id", id).Send(TakeBought(std::move(callback)));
}
void CampaignOpenChest(Done close) {
    // Reset the flag before the server replies. Otherwise a refused chest would be offered again and again.
    Account::Instance->campaign->NextBossRewardReady = false;
    ProcessChest(Command("CampaignOpenChest").Finish(), std::move(close), {}, OpenNextEnum::None);
}

void BuyChestKeys(int32_t count, Done callback) {
    Command("BuyChestKeys")
        .Add("count", count)
        .Send([count, callback = std::move(callback)](const JsonValue& reply) {
            ApplyProfile(reply);
            callback();
            Events::EventAccountUpdated();
            const auto account = Account::Instance;
            if (IsRefused(reply) || !account || !account->chestKeysManager->keysPrice) return;
            const foundation::PriceInfo& price = *account->chestKeysManager->keysPrice;
            REPORT(InAppPurchase, "ChestKeys", InAppPurchaseType::Accelerator, count,
                   foundation::PriceInfo(price.Currency(), price.Value * count));
        });
}

void DailyRewardGet(int32_t index, engine::Event<JsonValue> callback) {
    Command("DailyRewardGet")
        .Add("index", index)
        .Send([callback = std::move(callback)](const JsonValue& reply) {
            callback(reply);
            OpenArrived(ReadRewardChest(reply));
            ApplyProfileAndTell(reply);
            TakeNewLevel(reply);
        });
}

void GetVersionReward(Done callback, Done refused) {
    Command("GetVersionReward")
        .Send([callback = std::move(callback), refused = std::move(refused)](const JsonValue& reply) {
            if (IsRefused(reply)) return refused();
            ApplyTellCall(reply, callback);
        });
}

void ProcessOffer(engine::Event<const Chest*> callback) {
    RequestChest(Command("OfferProcess").Finish(),
                 {nullptr, [callback = std::move(callback)](const Chest* opened) {
                      if (const auto account = Account::Instance) {
                          if (!opened) account->offerProcessingData = nullptr;
                          account->isOfferRefused = !opened;
                      }
                      callback(opened);
                  }});
}

void ClearOffers() { Command("ClearOffers").Send(ApplyAndTell); }
void GetStore(std::string_view currencyCode) { Command("GetStore").Add("ISO", currencyCode).Send(); }

}  // namespace net::ServerRequest
