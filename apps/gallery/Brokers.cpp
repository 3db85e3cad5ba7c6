#include "Brokers.h"

#include <fmt/format.h>

#include "ResourcePanel.h"
#include "base/text/EnumNames.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/battle/IAdsManagerBroker.h"
#include "foundation/battle/ISettingsBroker.h"
#include "foundation/injection/IoCContainer.h"
#include "foundation/settings/ApplicationSettings.h"
#include "ui/dialogs/IUIBroker.h"

using foundation::BoolParam;
namespace ApplicationSettings = foundation::ApplicationSettings;

namespace {

class UIBroker : public ui::IUIBroker {
    void ShowProfileDialog(engine::Component&, const std::string& serverID) override {
        Brokers::asked("ShowProfileDialog " + serverID);
    }
    void ShowClanBossScreenDialog() override { Brokers::asked("ShowClanBossScreenDialog"); }
    void ReturnFromReplayToGame() override { Brokers::asked("ReturnFromReplayToGame"); }
    void AdjustResourcePanel(engine::Camera& camera, const ui::DialogSettings& settings) override {
        Brokers::asked(fmt::format("AdjustResourcePanel {} {}", base::EnumName(settings.Mode),
                                   base::EnumName(settings.Visibility)));
        ResourcePanel::Adjust(camera, settings);
    }
    void AdjustChestPanel(const ui::DialogSettings& settings) override {
        Brokers::asked(fmt::format("AdjustChestPanel {}", base::EnumName(settings.Mode)));
    }
    void GemDialogClickOk(battle_ui::UISurvivalResurrectDialog&) override { Brokers::asked("GemDialogClickOk"); }
    void ShowResourceWindow(bool, bool) override { Brokers::asked("ShowResourceWindow"); }
    void HideResourceWindow(bool, engine::Event<> onComplete, bool) override {
        Brokers::asked("HideResourceWindow");
        onComplete();
    }
    engine::Sequence CreateStarToChest(const glm::vec2&, battle_ui::SurvivalProgressControl&) override {
        Brokers::asked("CreateStarToChest");
        return {};
    }
};

class SettingsBroker : public foundation::ISettingsBroker {
    int RecoverSpeed(const battle::QuestGame&) override { return 1; }
    void SaveSpeed(const battle::QuestGame&, int speed) override {
        Brokers::asked(fmt::format("SaveSpeed {}", speed));
    }
    bool IsTutorialActive() override { return false; }
    bool IsDebugActive() override { return false; }
    BoolParam& IsDebugConsole() override { return ApplicationSettings::IsDebugConsole; }
    BoolParam& IsShowFPS() override { return ApplicationSettings::IsShowFPS; }
    BoolParam& IsDamageTextActive() override { return ApplicationSettings::IsDamageTextActive; }
    BoolParam& IsUltraQuality() override { return ApplicationSettings::IsUltraQuality; }
    BoolParam& IsPvPBotEnabled() override { return ApplicationSettings::IsPvPBotEnabled; }
    BoolParam& IsClanBossBotEnabled() override { return ApplicationSettings::IsClanBossBotEnabled; }
    BoolParam& IsCampaignBotEnabled() override { return ApplicationSettings::IsCampaignBotEnabled; }
    BoolParam& IsSurvivalBotEnabled() override { return ApplicationSettings::IsSurvivalBotEnabled; }
    bool IsMemoryPanelActive() override { return false; }
    void AddPlugins() override { Brokers::asked("AddPlugins"); }
};

class AdsManagerBroker : public foundation::IAdsManagerBroker {
    engine::Routine Initialize() override {
        Brokers::asked("Initialize");
        co_return;
    }
    bool IsReady() override { return false; }
    bool HasHintAD() override { return false; }
    void ShowTipsReplay(engine::Event<> shown) override {
        Brokers::asked("ShowTipsReplay");
        shown();
    }
    engine::Event<>& AvailableEvent() override { return available; }
    void SocialManagerCreate() override { Brokers::asked("SocialManagerCreate"); }

    engine::Event<> available;
};

}  // namespace

void Brokers::Register() {
    const auto container = std::make_shared<foundation::IoCContainer>();
    container->RegisterSingleton(std::make_shared<foundation::GlobalEvents>());
    container->RegisterSingleton<ui::IUIBroker, UIBroker>();
    container->RegisterSingleton<foundation::ISettingsBroker, SettingsBroker>();
    container->RegisterSingleton<foundation::IAdsManagerBroker, AdsManagerBroker>();
    foundation::ObjectExtensions::SetActive(container);
}
