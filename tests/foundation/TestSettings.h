/*
 * Gives tests a settings broker with fixed answers and a few switches they can flip, and counts
 * the calls to AddPlugins.
 */
#pragma once

#include "foundation/battle/ISettingsBroker.h"

namespace foundation {

// Settings for tests, all switched off.
class TestSettings : public ISettingsBroker {
public:
    int RecoverSpeed(const battle::QuestGame&) override { return 1; }
    void SaveSpeed(const battle::QuestGame&, int) override {}
    bool IsTutorialActive() override { return false; }
    bool IsDebugActive() override { return isDebug; }
    BoolParam& IsDebugConsole() override { return console; }
    BoolParam& IsShowFPS() override { return fps; }
    // Damage text and the four bot switches share one parameter, so changing one of them changes
    // all five.
    BoolParam& IsDamageTextActive() override { return other; }
    BoolParam& IsUltraQuality() override { return ultra; }
    BoolParam& IsPvPBotEnabled() override { return other; }
    BoolParam& IsClanBossBotEnabled() override { return other; }
    BoolParam& IsCampaignBotEnabled() override { return other; }
    BoolParam& IsSurvivalBotEnabled() override { return other; }
    bool IsMemoryPanelActive() override { return false; }
    void AddPlugins() override { ++plugins; }

    // Values are stored in the open preferences under these names, so a value set through one
    // instance can reach a later one.
    BoolParam console{"Console", false}, fps{"Fps", false}, ultra{"Ultra", false}, other{"Other", false};
    bool isDebug = false;
    int plugins = 0;
};

}  // namespace foundation
