#pragma once

#include <cstdint>
#include <limits>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "base/json/JsonValue.h"
#include "base/text/DateTime.h"
#include "engine/core/Event.h"
#include "foundation/account/PriceInfo.h"
#include "net/account/CurrencyController.h"

namespace battle {
class EntityConfig;
struct Hero;
}  // namespace battle

namespace net {

class AdventureManager;
class BonusesManager;
class BoostersManager;
class Campaign;
class CampaignHeroOffer;
class Chest;
class ChestKeysManager;
class ChatManager;
class ChestsManager;
class Clan;
class ClanBossEvent;
class ClanInfo;
class ClanStarsTournament;
class CupManager;
class DailyTasksManager;
class DuelsManager;
class GameData;
class HeroManager;
class NYEvent;
class NewsChannel;
class PiggyBankManager;
class SharedProfiles;
class SVEvent;
class StarsTournament;
class StoreManager;
class SurvivalManager;
class SurvivalTournament;
class TalentManager;
enum class ClanRankEnum;
struct AnalyticsServiceSettings;
struct DailyRewardInfo;
struct LevelUpArgs;
struct MedalReward;
struct OfferProcessingData;
struct Profile;

// The server's data about the logged-in player. Created at each log-in and released after a disconnect.
class Account {
public:
    // Hints that are shown only once. The values are bit numbers in the stored mask of hints already shown.
    enum class Hint {
        Upgrade = 1,
        Baloon,
        Duel,
        ChooseDuel,
        DuelMessage,
        Tasks,
        CollectTask,
        BaloonMessage,
        Challenge,
        CloseButton,
        Tips,
        BaloonButton,
        NewLeagueReport,
        Survival,
        SurvivalMessage,
        ClanBossMessage,
        Talents,
    };

    using Reply = engine::Event<base::JsonValue>;

    // Null while nobody is logged in. A disconnect resets this: hold a copy during calls that may cause one.
    static inline std::shared_ptr<Account> Instance;

    Account();
    ~Account();
    Account(const Account&) = delete;
    Account& operator=(const Account&) = delete;

    // These two apply the values that the data contains, and don't raise EventAccountUpdated. They throw if a
    // value such as "gold" is invalid. Set "initialize" at log-in, so that changes aren't animated.
    void UpdateData(const base::JsonValue& document, bool initialize = false);
    void UpdateProfile(const base::JsonValue& data, bool initialize = false);
    // Handles an event that the server pushes.
    void HandleEvent(std::string_view name, const base::JsonValue& payload);
    void LevelUp(const base::JsonValue& payload);
    void UpdateClan(const base::JsonValue& data);

    // 1 for administrators, 2 for moderators, 0 for all other players.
    static int32_t Role();
    static void SetRole(int32_t role);
    static bool IsAdmin() { return Role() == 1; }
    static bool IsModerator() { return Role() == 2; }
    static std::string LastAccountId();
    static void SetLastAccountId(std::string_view id);

    bool HasClan() const { return clan != nullptr; }
    ClanRankEnum ClanRank() const;
    bool HasDailyGift() const;
    bool HasNewVersion() const;
    bool IsAccountMarkForDeletion() const { return deleteTime.has_value(); }
    base::DateTime DeletionTime() const { return deleteTime.value_or(base::MaxDateTime); }
    bool IsHintBaloonAvailable() const;
    bool IsHintUpgradeAvailable() const;
    // Whether products have prices in roubles and are paid on a web page, not in the phone's store.
    bool IsShowRUStore() const;
    // Converts a time of the server's clock to the device's clock.
    void CorrectTime(base::DateTime& time) const { time -= correctSpan; }
    // Whether the player has enough gold or gems for the price. Always false for other currencies.
    bool CheckPrice(const foundation::PriceInfo& price) const;
    // Returns the hero's battle configuration with the bonuses of the player's talents.
    std::shared_ptr<battle::EntityConfig> CreateConfig(const battle::Hero& hero) const;

    void UpdateCachedValues(const base::JsonValue& data);
    // Values that the server stores for the client. The getters throw if the stored value has another type.
    bool ContainsCached(std::string_view key) const { return cachedValues.contains(key); }
    int32_t GetCachedInt(std::string_view key, int32_t absent) const;
    int64_t GetCachedLong(std::string_view key, int64_t absent) const;
    std::string GetCachedString(std::string_view key, std::string_view absent) const;
    bool GetCachedBool(std::string_view key, bool absent) const;
    // These set the value locally and send it to the server.
    void SetCached(std::string_view key, int32_t value, Reply complete = {});
    void SetCached(std::string_view key, int64_t value, Reply complete = {});
    void SetCached(std::string_view key, std::string_view value, Reply complete = {});
    void SetCached(std::string_view key, const char* value, Reply complete = {}) {
        SetCached(key, std::string_view(value), std::move(complete));
    }
    void SetCached(std::string_view key, bool value, Reply complete = {});
    // Whether a hint was shown.
    bool IsHint(Hint hint) const;
    void SetHint(Hint hint);
    void SetHints(Hint first, Hint second);

    std::string id;
    int64_t exp = 0;
    int64_t nextLevelExp = 0;
    int32_t maxLevel = 0;
    // The last completed TutorialStep.
    int32_t tutorialStep = 0;
    int32_t duelsMedal = 0;
    int32_t survivalMedal = 0;
    // The last game version that the player has rated.
    int32_t lastRate = 0;
    bool clanWant = false;
    bool showArenaHint = false;
    bool hasChestAD = false;
    bool isChestADViewed = false;
    bool hasHintAD = false;
    bool isVip = false;
    base::DateTime vipExpires = base::MinDateTime;
    std::string gameCenterId;
    std::string huaweiId;
    std::string googlePlayId;
    std::string googleId;
    std::string facebookId;
    std::string appleId;
    base::DateTime towerRewardTime = base::MinDateTime;
    base::DateTime nextQuestBonusTime = base::MinDateTime;
    std::optional<base::DateTime> deleteTime;
    // An opened chest that the player hasn't completed yet, or null. The main screen shows it.
    std::unique_ptr<Chest> processingChest;
    // Set while chests of a paid offer wait to be opened.
    std::unique_ptr<OfferProcessingData> offerProcessingData;
    // Set when the server refuses a chest of a paid offer. No more are requested until the next log-in.
    bool isOfferRefused = false;
    // The gems that the player can claim for updating the game.
    int32_t newVersionGems = 0;
    int64_t gemsToGold = 1;
    // How far the server's clock is ahead of the device's.
    base::DateTime::duration correctSpan{};
    foundation::PriceInfo ArenaEnergyX3Price;
    // Null if the server sends no such settings. The analytics service isn't started then.
    std::unique_ptr<AnalyticsServiceSettings> analyticsSettings;
    std::vector<DailyRewardInfo> dailyRewards;
    std::vector<DailyRewardInfo> dailyRewardsVip;
    CurrencyController goldController;
    CurrencyController gemsController;
    CurrencyController starsController;
    std::shared_ptr<Clan> clan;
    std::unique_ptr<ClanInfo> clanInfo;
    // Null unless the server runs a clan boss event for the player's clan.
    std::shared_ptr<ClanBossEvent> clanBossEvent;
    // Each tournament is null while it isn't running.
    std::shared_ptr<StarsTournament> starsTournament;
    std::shared_ptr<SurvivalTournament> survivalTournament;
    std::shared_ptr<ClanStarsTournament> clanStarsTournament;
    // The piggy bank, or null while the server offers the player none.
    std::shared_ptr<PiggyBankManager> piggyBankManager;
    // Seasonal events; null while they aren't running.
    std::shared_ptr<NYEvent> nyEvent;
    std::shared_ptr<SVEvent> svEvent;
    std::vector<MedalReward> survivalMedalRewards;
    std::vector<MedalReward> duelsMedalRewards;

    const std::shared_ptr<Profile> profile;
    const std::unique_ptr<Campaign> campaign;
    const std::unique_ptr<ChestsManager> chestsManager;
    const std::unique_ptr<HeroManager> heroManager;
    const std::unique_ptr<TalentManager> talentManager;
    const std::unique_ptr<CupManager> cupManager;
    const std::unique_ptr<DailyTasksManager> tasksManager;
    const std::unique_ptr<DuelsManager> duelsManager;
    const std::unique_ptr<BonusesManager> bonusesManager;
    const std::unique_ptr<AdventureManager> adventureManager;
    const std::unique_ptr<SurvivalManager> survivalManager;
    const std::unique_ptr<BoostersManager> boostersManager;
    const std::unique_ptr<SharedProfiles> sharedProfiles;
    const std::unique_ptr<NewsChannel> newsChanel;
    const std::unique_ptr<ChestKeysManager> chestKeysManager;
    const std::unique_ptr<GameData> gameData;
    const std::shared_ptr<ChatManager> chatManager;
    const std::unique_ptr<StoreManager> storeManager;
    const std::unique_ptr<CampaignHeroOffer> offerManager;

    bool AdsFree = false;
    bool PushEnabled = true;
    bool HasRUStore = false;

    // Settings that the server can override.
    int32_t RUStoreOpenLevel = std::numeric_limits<int32_t>::max();
    std::string DataCenter;
    std::string LocalizationFile;
    bool InventorySkins = false;
    bool UseClanInvite = false;
    bool UseNameValidation = true;
    bool SocialLinksEnabled = false;
    bool UseTranslator = false;
    std::string AvailableUpdateVersion;
    std::string AvailableUpdateMessage;
    std::string Url_iOS;
    std::string Url_Android;
    std::string SupportDeskURL;
    std::string SupportDeskAppID;
    std::string SupportDeskClientID;
    int64_t SupportDeskIdField = 0;
    std::string AttributionHost;
    std::string DiscountName;
    // In bytes. Larger requests are compressed.
    int64_t ZipLimit = 10240;
    bool Multithreading = false;
    int32_t StarterOffer = 0;
    int32_t SelfAdDuration = 15;
    int32_t SpeedAutoMinLevel = 2;
    int32_t SelfAdPeriod = 0;
    int32_t hintUpgrade = 0;
    int32_t hintBaloon = 0;
    bool DefaultDTS = false;
    bool ShowBossEvent = false;

private:
    // Values of unsupported types become std::monostate: ContainsCached() finds them, but getters throw.
    using CachedValue = std::variant<std::monostate, int64_t, std::string, bool>;

    template <class T>
    T GetCached(std::string_view key, T absent) const;
    template <class T>
    void StoreCached(std::string_view key, T value, Reply complete);

    std::map<std::string, CachedValue, std::less<>> cachedValues;
};

}  // namespace net
