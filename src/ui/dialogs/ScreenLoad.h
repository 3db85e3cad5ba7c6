#pragma once

#include <memory>
#include <vector>

#include "engine/canvas/CanvasGroup.h"
#include "foundation/battle/IAdsManagerBroker.h"
#include "foundation/battle/ISettingsBroker.h"
#include "foundation/components/FPSCounter.h"
#include "foundation/injection/IoCContainer.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UIProgressBar.h"
#include "ui/dialogs/LogConsole.h"

namespace ui {

// The loading screen. Created when it is first shown, and kept when scenes change. Also creates the log-in
// screen and the developer tools, which lie over everything, too.
class ScreenLoad : public engine::RectComponent {
public:
    // Shows a random picture, or the first picture and the game's version.
    static void ShowNow(bool randomScreen);
    // Fades to black, then calls onComplete. Does neither if the loading screen is shown already.
    static void ShowNowBlack(const engine::Event<>& onComplete);
    // Fades out within half a second.
    static void HideNow();
    // Sets the progress bar, from 0 to 1; 0 hides it.
    static void SetProgress(float value);
    // Stops everything that is being loaded, and shows the loading screen.
    static void OnDisconnect();
    // Whether the loading screen is visible. Unlike IsLoading() this includes the fade-out.
    static bool IsActive();
    static bool IsLoading() { return instance && instance->isActive; }
    static ScreenLoad* GetInstance() { return instance.Get(); }

    // Raised after the fade-out. Has a single handler: use Set(), not Add().
    static inline engine::Event<> eventHideComplete;
    // The routine that loads. Set and cleared by the code that starts it, and stopped by the next Show().
    static inline engine::Routine loadingRoutine;

    void Show(bool randomScreen);
    void ShowBlack(const engine::Event<>& onComplete);
    void Hide();
    void Progress(float value);
    void ShowConnectionText() { connectionText->GetSceneObject().SetActive(true); }
    void HideConnectionText() { connectionText->GetSceneObject().SetActive(false); }
    // Returns null if the template "LoginControl" is missing.
    UIControl* GetLoginControl() const { return loginControl.Get(); }

    void OnCreated() override;
    void OnStart() override;
    void OnDestroyed() override;

private:
    static ScreenLoad& GetOrMake();

    void ActivateBackground(size_t index);
    void ShowProgress(float value);
    UIControl* MakeHidden(std::string_view path);
    void HandleEventTogglesChanged(bool) { CheckSettings(); }
    // Creates or destroys the developer tools. They exist only in debug mode.
    void CheckSettings();
    template <class Use>
    void ForEachSetting(Use use);

    static inline engine::Ref<ScreenLoad> instance;

    std::vector<engine::Ref<engine::SceneObject>> backgrounds;
    engine::Ref<engine::SceneObject> backgroundBlack;
    engine::Ref<LogConsole> consoleTemplate;
    engine::Ref<engine::CanvasGroup> group;
    engine::Ref<engine::Text> connectionText, versionText;
    engine::Ref<UISimpleProgressBar> progressBar;
    engine::Ref<LogConsole> console;
    engine::Ref<foundation::FPSCounter> fpsCounter;
    engine::Tween hideTweener, progressTweener;
    engine::Ref<UIControl> loginControl;
    bool isActive = false;  // from Show() to Hide()

    std::shared_ptr<foundation::ISettingsBroker> settingsBroker;
    std::shared_ptr<foundation::IAdsManagerBroker> adsManagerBroker;
    INJECTED(settingsBroker, adsManagerBroker)

    ENGINE_CLASS(ScreenLoad, (engine::RectComponent),
                 (backgrounds, backgroundBlack, consoleTemplate, group, connectionText, versionText,
                  progressBar))
};

}  // namespace ui
