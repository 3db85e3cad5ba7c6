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

// Covers everything while something loads. There is one; the first show makes it, and it outlives all scenes.
// It also holds what else lies over everything: the log-in screen and the tools of developers.
class ScreenLoad : public engine::RectComponent {
public:
    // With a random picture, or else with the first one and the version.
    static void ShowNow(bool randomScreen);
    // Fades to black, then calls back; does neither while it is shown.
    static void ShowNowBlack(const engine::Event<>& onComplete);
    // Fades away in half a second.
    static void HideNow();
    // From 0 to 1; 0 hides the bar.
    static void SetProgress(float value);
    // Stops all that is being loaded behind it.
    static void OnDisconnect();
    // Also while it fades away.
    static bool IsActive();
    static bool IsLoading() { return instance && instance->isActive; }
    static ScreenLoad* GetInstance() { return instance.Get(); }

    // It has faded away. Set whole.
    static inline engine::Event<> eventHideComplete;
    // What is being loaded; its starter sets and clears it, and the next show stops it.
    static inline engine::Routine loadingRoutine;

    void Show(bool randomScreen);
    void ShowBlack(const engine::Event<>& onComplete);
    void Hide();
    void Progress(float value);
    void ShowConnectionText() { connectionText->GetSceneObject().SetActive(true); }
    void HideConnectionText() { connectionText->GetSceneObject().SetActive(false); }
    // None without its template.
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
    // The tools exist in debug mode alone.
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
    bool isActive = false;  // from a show to the start of a hide

    std::shared_ptr<foundation::ISettingsBroker> settingsBroker;
    std::shared_ptr<foundation::IAdsManagerBroker> adsManagerBroker;
    INJECTED(settingsBroker, adsManagerBroker)

    ENGINE_CLASS(ScreenLoad, (engine::RectComponent),
                 (backgrounds, backgroundBlack, consoleTemplate, group, connectionText, versionText,
                  progressBar))
};

}  // namespace ui
