/*
 * Shows and fades a single loading screen. The static calls that show it create it on demand,
 * while HideNow() and SetProgress() do nothing without it. Show(), ShowBlack() and Hide() share
 * isActive, which turns false as soon as the fade-out starts, and hideTweener, which holds the
 * fade in either direction. The same object creates and drops the log console and the frame
 * counter as the settings change.
 */
#include "ui/dialogs/ScreenLoad.h"

#include <fmt/format.h>

#include <cmath>

#include "engine/core/Random.h"
#include "engine/routines/Routines.h"
#include "engine/scene/Scene.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/FontLoader.h"
#include "foundation/SceneHelpers.h"

namespace ui {

ENGINE_TYPE(ScreenLoad);

namespace {

// Instantiates a template and keeps the object when scenes change.
template <class T>
T& MakeKept(const T* original) {
    T& made = engine::Instantiate(original);
    engine::Engine::Get().scenes.Keep(made.GetSceneObject());
    return made;
}

template <class T>
void Drop(engine::Ref<T>& tool) {
    // Clearing the reference lets CheckSettings() create the tool again later.
    if (tool) engine::Destroy(&tool->GetSceneObject());
    tool = nullptr;
}

}  // namespace

ScreenLoad& ScreenLoad::GetOrMake() {
    if (!instance) instance = &MakeKept(UIControl::LoadByName<ScreenLoad>("ScreenLoad"));
    return *instance;
}

void ScreenLoad::ShowNow(bool randomScreen) { GetOrMake().Show(randomScreen); }
void ScreenLoad::ShowNowBlack(const engine::Event<>& onComplete) { GetOrMake().ShowBlack(onComplete); }
void ScreenLoad::HideNow() {
    if (instance) instance->Hide();
}
void ScreenLoad::SetProgress(float value) {
    if (instance) instance->Progress(value);
}
void ScreenLoad::OnDisconnect() {
    // Show() stops only loadingRoutine, so the routines that run on this component are stopped
    // here.
    if (instance) engine::Routines::Get().StopAll(*instance);
    ShowNow(false);
}
bool ScreenLoad::IsActive() { return instance && instance->GetSceneObject().IsActive(); }

void ScreenLoad::OnCreated() {
    // Comes first, because the code below uses the injected brokers.
    foundation::ObjectExtensions::Inject(*this);
    if (settingsBroker) settingsBroker->AddPlugins();
    if (adsManagerBroker) adsManagerBroker->SocialManagerCreate();
    versionText->SetText(engine::Engine::Get().version);
    ForEachSetting([this](foundation::BoolParam& setting) {
        setting.EventValueChanged.Add<&ScreenLoad::HandleEventTogglesChanged>(this);
    });
    // The handlers report only later changes, so the present values are applied here.
    CheckSettings();
    loginControl = MakeHidden("LoginControl");
    foundation::FontLoader::Instance();
}

void ScreenLoad::OnStart() {
    if (adsManagerBroker) engine::StartRoutine(*this, adsManagerBroker->Initialize());
}

void ScreenLoad::OnDestroyed() {
    // The settings belong to a shared broker that may outlive this screen, so the handlers must be
    // removed.
    ForEachSetting([this](foundation::BoolParam& setting) {
        setting.EventValueChanged.Remove<&ScreenLoad::HandleEventTogglesChanged>(this);
    });
}

template <class Use>
void ScreenLoad::ForEachSetting(Use use) {
    if (!settingsBroker) return;
    use(settingsBroker->IsDamageTextActive());
    use(settingsBroker->IsDebugConsole());
    use(settingsBroker->IsShowFPS());
}

UIControl* ScreenLoad::MakeHidden(std::string_view path) {
    const auto* original = engine::Engine::Get().resources.Load<UIControl>(path);
    if (!original) return nullptr;
    UIControl& made = engine::Instantiate(original, group);
    made.SetActive(false);
    return &made;
}

// Appears at once, without a fade. After ShowBlack() the black picture stays, because isActive is
// already true and no other background is chosen.
void ScreenLoad::Show(bool randomScreen) {
    loadingRoutine.Stop();
    // If the screen is still fading out, it comes back with the same picture.
    if (!isActive && !hideTweener.IsActive())
        ActivateBackground(randomScreen ? engine::RandomInt(0, static_cast<int>(backgrounds.size())) : 0);
    isActive = true;
    hideTweener.Kill();
    progressBar->GetSceneObject().SetActive(false);
    GetSceneObject().SetActive(true);
    group->SetAlpha(1);
    versionText->GetSceneObject().SetActive(!randomScreen);
    HideConnectionText();
    if (loginControl) loginControl->SetActive(false);
}

// Shows one picture and turns off the others. An index past the end, as ShowBlack() passes, turns
// off all of them.
void ScreenLoad::ActivateBackground(size_t index) {
    for (size_t i = 0; i < backgrounds.size(); ++i) backgrounds[i]->SetActive(i == index);
}

void ScreenLoad::ShowBlack(const engine::Event<>& onComplete) {
    if (isActive) return;
    isActive = true;
    hideTweener.Kill();
    ActivateBackground(backgrounds.size());
    backgroundBlack->SetActive(true);
    progressBar->GetSceneObject().SetActive(false);
    GetSceneObject().SetActive(true);
    group->SetAlpha(0);
    versionText->GetSceneObject().SetActive(false);
    HideConnectionText();
    hideTweener = engine::TweenAlpha(group, 1, 0.35f)
                      .SetEase(engine::Ease::Linear)
                      .OnComplete(this, [this, onComplete] {
                          // Cleared before onComplete(), which may call Hide(). Clearing it
                          // afterwards would lose the new fade.
                          hideTweener = {};
                          onComplete();
                      });
}

void ScreenLoad::Hide() {
    // A second call during the fade-out returns here and doesn't restart it.
    if (!std::exchange(isActive, false)) return;
    hideTweener.Kill();
    HideConnectionText();
    // If the fade to black has only reached 0.4, the screen jumps to full opacity and fades out
    // from there.
    group->SetAlpha(1);
    hideTweener =
        engine::TweenAlpha(group, 0, 0.5f).SetEase(engine::Ease::InOutCubic).OnComplete(this, [this] {
            hideTweener = {};
            // The screen is switched off before the event is raised. In the other order, a handler
            // that calls Show() would have its screen switched off again.
            GetSceneObject().SetActive(false);
            backgroundBlack->SetActive(false);
            eventHideComplete();
        });
}

// Animates growth only. From 0.2 to 0.5 the bar climbs for 0.35 seconds, while a new load that
// goes from 0.8 to 0.1 jumps back at once.
void ScreenLoad::Progress(float value) {
    progressTweener.Kill();
    // Read from the bar after the tween was killed, so the next step goes on from what the player
    // sees.
    const float present = progressBar->GetProgress();
    if (value > present)
        progressTweener =
            engine::TweenValue(this, present, value, 0.35f, [this](float shown) { ShowProgress(shown); });
    else
        ShowProgress(value);
    progressBar->GetSceneObject().SetActive(value > 0);
}

void ScreenLoad::ShowProgress(float value) {
    progressBar->SetProgress(value);
    // Rounds down, so 0.999 is shown as 99 %, and 100 % appears only when the value reaches 1.
    if (auto* text = progressBar->GetText()) text->SetText(fmt::format("{} %", std::floor(value * 100)));
}

// May run any number of times, since a tool is created only if it is absent. Without debug mode
// showsFps is false too, so both tools are dropped.
void ScreenLoad::CheckSettings() {
    if (!settingsBroker) return;
    const bool isDebug = settingsBroker->IsDebugActive();
    const bool showsFps = isDebug && settingsBroker->IsShowFPS().Value();
    if (!isDebug) Drop(console);
    if (isDebug && !console && consoleTemplate) console = &MakeKept(consoleTemplate.Get());
    if (console) console->ShowPopup(settingsBroker->IsDebugConsole().Value());
    if (!showsFps) Drop(fpsCounter);
    if (showsFps && !fpsCounter)
        fpsCounter = &MakeKept(engine::Engine::Get().resources.Load<foundation::FPSCounter>("FPSCounter"));
}

}  // namespace ui
