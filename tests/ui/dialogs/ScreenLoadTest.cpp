/*
 * Drives the loading screen through its static functions, with test objects for settings and ads
 * in place of real ones. The fixture fills a container and adds JSON templates before a test shows
 * the screen; the tests then move time on with Wait and read the screen's children. Callbacks
 * append words to the log, so TakeLog tells which of them ran and how often. The tests keep their
 * own pointers to the settings and ads objects, so they can change or read them while the screen
 * is in use.
 */
#include "ui/dialogs/ScreenLoad.h"

#include "engine/routines/Routines.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Preferences.h"
#include "foundation/TestSettings.h"
#include "foundation/settings/StoredValues.h"
#include "ui/UiTest.h"

#include <Paths.h>

namespace ui {
namespace {

// Never reports an ad as ready and only counts how often its initialization ran. The co_return
// makes Initialize a coroutine, as its return type needs.
class Ads : public foundation::IAdsManagerBroker {
public:
    engine::Routine Initialize() override {
        ++started;
        co_return;
    }
    bool IsReady() override { return false; }
    bool HasHintAD() override { return false; }
    void ShowTipsReplay(engine::Event<>) override {}
    engine::Event<>& AvailableEvent() override { return available; }
    void SocialManagerCreate() override {}

    engine::Event<> available;
    int started = 0;
};

struct ScreenLoadTest : UiTest {
    // The container has to be complete before it becomes the active one, and the templates must
    // exist before the first ShowNow. The bar is 200 wide and its value starts at width 0, so the
    // width of the value can be checked against the progress.
    ScreenLoadTest() {
        foundation::OpenPreferences(":memory:");
        container->RegisterSingleton<foundation::ISettingsBroker>(
            std::shared_ptr<foundation::ISettingsBroker>(kept));
        container->RegisterSingleton<foundation::IAdsManagerBroker>(
            std::shared_ptr<foundation::IAdsManagerBroker>(keptAds));
        foundation::ObjectExtensions::SetActive(container);
        engine.version = "1.2";
        engine.resources.AddFolder(paths::Templates());
        Add("Console", R"({ "Canvas": {}, "LogConsole": { "panel": "Panel", "text": "Panel" },
            "children": { "Panel": { "Text": "" } } })");
        Add("UIControls/ScreenLoad", R"({ "Canvas": {}, "CanvasGroup": {},
            "ScreenLoad": { "group": ".", "backgrounds": ["First", "Second"], "backgroundBlack": "Black",
                "versionText": "Version", "connectionText": "Connecting", "progressBar": "Bar", "consoleTemplate": "Console" },
            "children": { "First": {}, "Second": {}, "Black": { "active": false },
                "Version": { "Text": "" }, "Connecting": { "Text": "" },
                "Bar": { "rect": "center 200 20", "UISimpleProgressBar": { "valueRect": "Value", "text": "Text" },
                    "children": { "Value": { "rect": "left 0" }, "Text": { "Text": "" } } } } })");
    }
    ~ScreenLoadTest() override { foundation::ObjectExtensions::SetActive(nullptr); }

    static const engine::SceneObject& Child(const char* name) {
        return *ScreenLoad::GetInstance()->GetSceneObject().FindChild(name);
    }
    static float GetAlpha() {
        return ScreenLoad::GetInstance()->GetSceneObject().FindComponent<engine::CanvasGroup>()->GetAlpha();
    }

    std::shared_ptr<foundation::IoCContainer> container = std::make_shared<foundation::IoCContainer>();
    // Shared with the loading screen, which is destroyed after these members.
    std::shared_ptr<foundation::TestSettings> kept = std::make_shared<foundation::TestSettings>();
    std::shared_ptr<Ads> keptAds = std::make_shared<Ads>();
    // These references need the pointers above them: members are initialized in the order of their
    // declaration.
    foundation::TestSettings& settings = *kept;
    Ads& ads = *keptAds;
};

TEST_F(ScreenLoadTest, HidesALoadAndFadesAway) {
    // Hiding and reporting progress before the first show must be harmless and must not bring the
    // screen up.
    ScreenLoad::HideNow();
    ScreenLoad::SetProgress(0.5f);
    EXPECT_FALSE(ScreenLoad::IsActive());
    ScreenLoad::ShowNow(false);
    EXPECT_EQ(settings.plugins, 1);
    EXPECT_TRUE(Child("First").IsActive());
    EXPECT_FALSE(Child("Second").IsActive());
    EXPECT_EQ(Child("Version").FindComponent<engine::Text>()->GetText(), "1.2");
    EXPECT_FALSE(Child("Bar").IsActive());

    // The percentage is cut off, not rounded: 0.999 gives "99 %", while the bar still gets its
    // exact width, 200 * 0.999 = 199.8.
    ScreenLoad::SetProgress(0.999f);
    Wait(0.4f);
    const auto& text = *Child("Bar/Text").FindComponent<engine::Text>();
    EXPECT_EQ(ads.started, 1);
    EXPECT_EQ(text.GetText(), "99 %");
    EXPECT_NEAR(static_cast<engine::RectTransform&>(Child("Bar/Value").GetTransform()).GetSize().x, 199.8f,
                0.01f);
    // A lower value shows at once, without a wait. Only the way up takes time.
    ScreenLoad::SetProgress(0.3f);
    EXPECT_EQ(text.GetText(), "30 %");

    ScreenLoad::eventHideComplete.Set(nullptr, [this] { log += "hidden "; });
    ScreenLoad::HideNow();
    ScreenLoad::HideNow();
    Wait(0.3f);
    // Showing again 0.3 seconds into the fade-out must cancel it. The 0.6 seconds after that would
    // be enough for a whole fade, so a screen that is still active proves that nothing of the old
    // one goes on.
    ScreenLoad::ShowNow(true);
    EXPECT_EQ(GetAlpha(), 1);
    Wait(0.6f);
    EXPECT_TRUE(ScreenLoad::IsActive());
    // The background stays the same if the next load begins during the fade-out.
    for (int i = 0; i < 10; ++i) {
        ScreenLoad::HideNow();
        Wait(0.02f);
        ScreenLoad::ShowNow(true);
        EXPECT_TRUE(Child("First").IsActive());
    }
    ScreenLoad::HideNow();
    // Brackets the length of the fade-out: the screen is still there after 0.46 seconds and gone
    // after 0.56.
    Wait(0.46f);
    EXPECT_TRUE(ScreenLoad::IsActive());
    Wait(0.1f);
    EXPECT_FALSE(ScreenLoad::IsActive());
    // Many HideNow calls came before this, but only the last fade ran to its end, so the event
    // fired once.
    EXPECT_EQ(TakeLog(), "hidden ");
    // The event is static and its callback holds this test, so it must be emptied before the test
    // object goes away.
    ScreenLoad::eventHideComplete.Clear();
}

TEST_F(ScreenLoadTest, ThePercentOnlyRisesWhileItLoads) {
    ScreenLoad::ShowNow(false);
    ScreenLoad::SetProgress(0);
    const auto& text = *Child("Bar/Text").FindComponent<engine::Text>();
    int last = 0;
    // The integer division makes the steps: frames 0 to 19 give 0, frames 20 to 39 give 0.2, and
    // frame 100 gives 1. std::stoi reads "20 %" as 20 because it stops at the space.
    for (int frame = 0; frame <= 100; ++frame) {
        // The progress rises in steps, as in real loads.
        ScreenLoad::SetProgress(static_cast<float>(frame / 20) / 5);
        Wait(0.02f);
        const int percent = std::stoi(text.GetText());
        EXPECT_GE(percent, last) << frame;
        last = percent;
    }
    Wait(0.4f);
    EXPECT_EQ(text.GetText(), "100 %");
}

TEST_F(ScreenLoadTest, FadesToBlackUnlessItIsShown) {
    const engine::Event<> black(nullptr, [this] { log += "black "; });
    ScreenLoad::ShowNowBlack(black);
    EXPECT_EQ(GetAlpha(), 0);
    Wait(0.4f);
    EXPECT_EQ(TakeLog(), "black ");
    EXPECT_FALSE(Child("First").IsActive());
    // The screen is already up, so a second call doesn't report black again.
    ScreenLoad::ShowNowBlack(black);
    Wait(0.4f);
    EXPECT_EQ(TakeLog(), "");
}

TEST_F(ScreenLoadTest, ToolsAreForDevelopers) {
    settings.fps.SetValue(true);
    ScreenLoad::ShowNow(false);
    // Looks only at components of the scene's root objects, so a tool placed deeper would not be
    // counted.
    const auto count = [this](const char* type) {
        int found = 0;
        for (const auto& root : ScreenLoad::GetInstance()->GetSceneObject().GetScene()->GetRoots())
            for (const auto& component : root->GetComponents()) found += component->GetType().name == type;
        return found;
    };
    EXPECT_EQ(count("FPSCounter") + count("LogConsole"), 0);
    // The counter was switched on at the start but stayed away without the debug flag. The flag is
    // a plain member, so it is set before SetValue; both tools must then exist without another
    // frame.
    settings.isDebug = true;
    settings.console.SetValue(true);
    EXPECT_EQ(count("FPSCounter"), 1);
    EXPECT_EQ(count("LogConsole"), 1);
    engine::LogWarning("Look here");
    Wait(0.02f);
    bool isSeen = false;
    for (const auto& root : ScreenLoad::GetInstance()->GetSceneObject().GetScene()->GetRoots())
        if (const auto* panel = root->FindChild("Panel"))
            isSeen |= panel->FindComponent<engine::Text>()->GetText().find("Look here") != std::string::npos;
    EXPECT_TRUE(isSeen);
    settings.isDebug = false;
    settings.console.SetValue(false);
    Wait(0.02f);
    EXPECT_EQ(count("FPSCounter") + count("LogConsole"), 0);
}

}  // namespace
}  // namespace ui
