#include "Brokers.h"

#include <fmt/format.h>

#include "ResourcePanel.h"
#include "StandIns.h"
#include "base/text/EnumNames.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/battle/IAdsManagerBroker.h"
#include "foundation/injection/IoCContainer.h"
#include "ui/dialogs/IUIBroker.h"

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
    void GemDialogClickOk(battle_ui::UISurvivalResurrectDialog&) override {
        Brokers::asked("GemDialogClickOk");
    }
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
    container->RegisterSingleton<foundation::ISettingsBroker, PlainSettings>();
    container->RegisterSingleton<foundation::IAdsManagerBroker, AdsManagerBroker>();
    foundation::ObjectExtensions::SetActive(container);
}
