/*
 * Declares the control behind the debug screen: toggles for settings, a text about the connection,
 * and a method for each button. These methods take no arguments and return nothing, so any
 * amounts, times or flags are fixed in their bodies.
 */
#pragma once

#include "engine/text/Text.h"
#include "ui/controls/UIToggle.h"

namespace shell {

// Switches of the client, the choice of the server, and cheats, for developers and administrators. The server
// accepts cheats from administrators only.
class UIDebugAccountPanel : public ui::UIControl {
public:
    // Only deactivates the panel. The toggles keep their settings, and OnEnabled refreshes the
    // rest when it is shown again.
    void Close() { SetActive(false); }

    void UICreateNews();
    void UIChangeAccount();

    // Opens a dialog that asks for the address first. The other methods of this group connect at
    // once.
    void UIConnectToCustomServer();
    void UINewAccount();
    void UIConnectToDebuggerServer();
    void UIConnectToLocalhostServer();
    void UIConnectToDeveloperServer();
    void UIConnectToMainServer();

    void UIGetGold();
    void UIGetStars();
    void UICompleteCup();
    void UICompleteAllTasks();
    void UIResetAllTasks();
    // These steps only go forward; the panel has no way to turn the clock back.
    void UIPlus1Min();
    void UIPlus10Min();
    void UIPlus1Hour();
    void UIPlus10Hours();
    void UIPlus1Day();
    void UIPlus1Week();
    // This and ResetSurvivalLocal run the same process, with isLocal false here and true there.
    void ResetSurvival();
    void ResetSurvivalLocal();
    void ClearOffers();
    void UITestSavePositionScreen();
    void ShowAllPurchases();
    void UIShowAd1();
    void UIShowAd2();
    void UIAdTest();
    void UITestStartStackOffers();
    void UITestSkipAllOffers();
    void TestClanStars();
    void OnClickedTopUsersClanStars();

    void UpdateAssets();
    void ClearAssets();
    void ClearPlayerPrefs();
    // The spelling is repeated in ENGINE_CLASS below, so a new name has to be changed in both
    // places.
    void ForceUpdateLocalizaionFile();
    void ForceUpdateLocalizationFromCSV();

    void OnCreated() override;
    void OnEnabled() override;

private:
    // Answers changes of IsMemoryPanelActive. The panel it switches is searched for among the
    // engine's components, not held in a field.
    void ShowMemoryPanel(bool isShown);

    // OnCreated uses all of these without a check, so each must be set before it runs.
    engine::Ref<ui::UIToggle> debugToggle, memoryPanelToggle, showRoomToggle, analyticsToggle, consoleToggle,
        questCompleteToggle, questCheckToggle, damageTextToggle, fpsToggle;
    engine::Ref<engine::Text> connectionText;
    engine::Ref<engine::SceneObject> accountPanel;  // the buttons that need an account

    ENGINE_CLASS(UIDebugAccountPanel, (ui::UIControl),
                 (debugToggle, memoryPanelToggle, showRoomToggle, analyticsToggle, consoleToggle,
                  questCompleteToggle, questCheckToggle, damageTextToggle, fpsToggle, connectionText,
                  accountPanel, Close, UICreateNews, UIChangeAccount, UIConnectToCustomServer, UINewAccount,
                  UIConnectToDebuggerServer, UIConnectToLocalhostServer, UIConnectToDeveloperServer,
                  UIConnectToMainServer, UIGetGold, UIGetStars, UICompleteCup, UICompleteAllTasks,
                  UIResetAllTasks, UIPlus1Min, UIPlus10Min, UIPlus1Hour, UIPlus10Hours, UIPlus1Day,
                  UIPlus1Week, ResetSurvival, ResetSurvivalLocal, ClearOffers, UITestSavePositionScreen,
                  ShowAllPurchases, UIShowAd1, UIShowAd2, UIAdTest, UITestStartStackOffers,
                  UITestSkipAllOffers, TestClanStars, OnClickedTopUsersClanStars, UpdateAssets, ClearAssets,
                  ClearPlayerPrefs, ForceUpdateLocalizaionFile, ForceUpdateLocalizationFromCSV))
};

}  // namespace shell
