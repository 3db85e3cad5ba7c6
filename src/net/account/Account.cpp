#include "net/account/Account.h"

#include <algorithm>

#include "battle/characters/EntityConfig.h"
#include "battle/characters/Hero.h"
#include "engine/Engine.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Localization.h"
#include "foundation/settings/StoredValues.h"
#include "net/account/Profile.h"
#include "net/analytics/AnalyticsServiceSettings.h"
#include "net/battles/GameData.h"
#include "net/boosters/BoostersManager.h"
#include "net/campaign/AdventureManager.h"
#include "net/campaign/BonusesManager.h"
#include "net/campaign/Campaign.h"
#include "net/chat/ChatManager.h"
#include "net/chests/Chest.h"
#include "net/chests/ChestKeysManager.h"
#include "net/chests/ChestsManager.h"
#include "net/clans/Clan.h"
#include "net/clans/ClanInfo.h"
#include "net/cups/CupManager.h"
#include "net/daily/DailyRewardInfo.h"
#include "net/daily/DailyTasksManager.h"
#include "net/duels/DuelsManager.h"
#include "net/events/ClanBossEvent.h"
#include "net/events/MedalReward.h"
#include "net/heroes/HeroManager.h"
#include "net/link/Deployment.h"
#include "net/news/NewsChannel.h"
#include "net/store/CampaignHeroOffer.h"
#include "net/store/PiggyBankManager.h"
#include "net/store/StoreManager.h"
#include "net/survival/SurvivalManager.h"
#include "net/talents/TalentManager.h"

namespace net {

using foundation::GetPreferences;
using foundation::PriceInfo;

Account::Account()
    : profile(std::make_shared<Profile>()),
      campaign(std::make_unique<Campaign>()),
      chestsManager(std::make_unique<ChestsManager>()),
      heroManager(std::make_unique<HeroManager>()),
      talentManager(std::make_unique<TalentManager>(profile)),
      cupManager(std::make_unique<CupManager>()),
      tasksManager(std::make_unique<DailyTasksManager>()),
      duelsManager(std::make_unique<DuelsManager>()),
      bonusesManager(std::make_unique<BonusesManager>()),
      adventureManager(std::make_unique<AdventureManager>()),
      survivalManager(std::make_unique<SurvivalManager>()),
      boostersManager(std::make_unique<BoostersManager>()),
      sharedProfiles(std::make_unique<SharedProfiles>()),
      newsChanel(std::make_unique<NewsChannel>()),
      chestKeysManager(std::make_unique<ChestKeysManager>()),
      gameData(std::make_unique<GameData>()),
      chatManager(std::make_shared<ChatManager>()),
      storeManager(std::make_unique<StoreManager>()),
      offerManager(std::make_unique<CampaignHeroOffer>()) {
    const Deployment& deployment = GetDeployment();
    SupportDeskURL = deployment.supportDeskURL;
    SupportDeskAppID = deployment.supportDeskAppID;
    SupportDeskClientID = deployment.supportDeskClientID;
    SupportDeskIdField = deployment.supportDeskIdField;
}

Account::~Account() = default;

int32_t Account::Role() { return GetPreferences().GetInt("role"); }
void Account::SetRole(int32_t role) { GetPreferences().SetInt("role", role); }
std::string Account::LastAccountId() { return GetPreferences().GetString("LastAccountId"); }
void Account::SetLastAccountId(std::string_view id) { GetPreferences().SetString("LastAccountId", id); }

ClanRankEnum Account::ClanRank() const {
    const Member* me = clan ? clan->GetMember(id) : nullptr;
    return me ? me->rank : ClanRankEnum::NOOB;
}

bool Account::HasDailyGift() const { return std::ranges::any_of(dailyRewards, &DailyRewardInfo::HasReward); }

bool Account::HasNewVersion() const {
    return !AvailableUpdateVersion.empty() && AvailableUpdateVersion != engine::Engine::Get().version;
}

bool Account::IsShowRUStore() const {
    return HasRUStore && storeManager->IsRUBCurrency() &&
           engine::Engine::Get().localization.GetLanguage() == "ru";
}

bool Account::IsHintBaloonAvailable() const { return campaign->OpenTowerCounts >= hintBaloon; }
bool Account::IsHintUpgradeAvailable() const { return campaign->OpenTowerCounts >= hintUpgrade; }

bool Account::CheckPrice(const PriceInfo& price) const {
    switch (price.Currency()) {
        case PriceInfo::CurrencyType::Gold:
            return goldController.Real() >= price.Value;
        case PriceInfo::CurrencyType::Gems:
            return gemsController.Real() >= price.Value;
        default:
            return false;
    }
}

std::shared_ptr<battle::EntityConfig> Account::CreateConfig(const battle::Hero& hero) const {
    auto config = std::make_shared<battle::EntityConfig>(hero);
    const battle::TalentsData talents = gameData->GetTalentData();
    config->AdditionalDPS = talents.heroesDps;
    config->AdditionalHealth = talents.heroesHealth;
    return config;
}

}  // namespace net
