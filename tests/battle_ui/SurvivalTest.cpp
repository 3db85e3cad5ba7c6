/*
 * Checks the displays of the survival mode: the booster button with its hints and its dragging,
 * the bar that leads to the next chest, and the offer to go on. Begin() builds a run from the
 * level file and puts it into the services, so it comes before a display of that run is opened.
 * The tests then write the state of the battle systems directly, raise the matching event on the
 * hub, and tap or wait.
 */
#include "base/json/JsonDocument.h"
#include "battle/Characters.h"
#include "battle/combat/abilities/BoostersSystem.h"
#include "battle/combat/abilities/SmartSpellCastSystem.h"
#include "battle/levels/ReplayInfo.h"
#include "battle/modes/StartupGame.h"
#include "battle/modes/survival/BoosterAISystem.h"
#include "battle/modes/survival/SurvivalDistanceSystem.h"
#include "battle/playing/BattleRecord.h"
#include "battle_ui/DisplayTest.h"
#include "battle_ui/boosters/BoosterButton.h"
#include "battle_ui/controls/UISurvivalResurrectDialog.h"
#include "battle_ui/displays/SurvivalProgressControl.h"
#include "engine/scene/ComponentLists.h"
#include "engine/scene/Layers.h"
#include "engine/storage/Preferences.h"
#include "foundation/settings/StoredValues.h"
#include "ui/controls/FlowTooltip.h"

#include <Paths.h>

namespace battle_ui {
namespace {

using battle::GlobalAbilityEnum;

// The two cache methods share `seen`: a key counts as true once it was set, whatever the value
// was. Tests add keys beforehand to stand for hints already seen.
struct Runner : NoAccount {
    bool IsEditor() override { return false; }
    int32_t GetSurvivalRecord() override { return record; }
    void SetCached(std::string_view key, bool) override { seen.emplace_back(key); }
    bool GetCachedBool(std::string_view key) override { return std::ranges::count(seen, key) > 0; }

    int32_t record = 0;
    std::vector<std::string> seen;
};

// The displays over a survival run in the real level.
struct SurvivalTest : DisplayTest {
    SurvivalTest() {
        // The reference size equals the screen, so a canvas unit is a pixel and the middle is at
        // (621, 1104).
        engine.referenceSize = {1242, 2208};
        engine.SetScreen({.width = 1242, .height = 2208});
        engine.layers.names.emplace_back("Chest3DUI");
        foundation::OpenPreferences(":memory:");
        services->Delete<INetworkBroker>();
        services->RegisterSingleton<INetworkBroker>(player);
        services->RegisterSingleton<ui::IUIBroker>(menus);
    }
    ~SurvivalTest() override {
        if (run) run->Destroy();
    }

    // `checkpoints` holds the entries of a JSON list without the brackets, like
    // {"cp":0},{"cp":2,"chest":1}. The record is changed before the run is created and filled from
    // it, and the run replaces the registered one after Initialize().
    void Begin(int32_t checkpoint, const std::string& checkpoints = "") {
        const std::string path = paths::Levels("/survival.json");
        const auto record = battle::ReadBattleRecord(base::ReadFile(path), path);
        record->questInfo->bonusEnableDistance = battle::FP(150.7f);
        record->survivalPart.checkpoint = checkpoint;
        const base::JsonDocument table(R"({"checkpoints":[)" + checkpoints + "]}");
        record->survivalPart.survivalInfo = battle::SurvivalInfo(table.Root());
        record->survivalPart.boosters[GlobalAbilityEnum::Shield] = {8000, 0, 8000, 30, true, true};
        run = battle::StartupGame::Create(record->questInfo);
        battle::StartupGame::Fill(*run, *record, false);
        run->Initialize();
        services->Delete<battle::QuestGame>();
        services->RegisterSingleton(run);
    }
    // An object that is hidden, by itself or through a parent, gives "". The path has to exist.
    std::string GetText(const engine::Component& root, const char* path) {
        const engine::SceneObject* object = root.GetSceneObject().FindChild(path);
        return object->IsActiveInHierarchy() ? object->FindComponent<engine::Text>()->GetText() : "";
    }
    template <class T>
    size_t Count() {
        return engine.components.Find<T>().size();
    }

    const battle::Characters characters;
    Runner player;
    NoMenus menus;
    std::shared_ptr<battle::QuestGame> run;
};

struct BoosterTest : SurvivalTest {
    void Open(int32_t checkpoint) {
        Begin(checkpoint);
        button = &DisplayTest::Open<BoosterButton>("Battle/Boosters");
        run->GamePlaying = true;
        button->ShowControls();
        Wait(0.4f);
        boosters = run->GetSystem<battle::BoostersSystem>();
    }
    // Writes an offer straight into the systems instead of waiting for the run to make one. The
    // event on the hub then tells the button.
    void Offer(int32_t delay) {
        run->GetSystem<battle::SurvivalDistanceSystem>()->IsFirstLine = false;
        boosters->BoosterType = GlobalAbilityEnum::Shield;
        boosters->BoosterDelay = delay;
        boosters->BoosterDelayTarget = 256;
        hub->BoosterGenerated();
        Wait(0.1f);
    }
    void TapButton() { Tap({621 + 470, 1104 + 653}); }
    // Runs a step. Returns whether a booster was used, because that starts the delay before the next one.
    bool IsUsed() {
        run->Simulate();
        // This only tells something after Offer(0), as a delay that is still running would count
        // too.
        return boosters->BoosterDelay > 0;
    }
    std::string GetHint() {
        const auto hints = engine.components.Find<ui::FlowTooltip>();
        return hints.empty() ? "" : hints[0]->GetSceneObject().FindComponentBelow<engine::Text>()->GetText();
    }

    engine::Ref<BoosterButton> button;
    battle::Ptr<battle::BoostersSystem> boosters;
};

TEST_F(BoosterTest, TellsWhenThereWillBeOne) {
    Open(0);
    // The run was given 150.7, and the fraction is cut off, not rounded.
    EXPECT_EQ(GetText(*button, "Button/Value"), "150m");
    TapButton();
    EXPECT_EQ(GetHint(), "March 150 m for a booster");
}

TEST_F(BoosterTest, ExplainsABoosterBeforeItIsUsed) {
    player.seen = {"Start_Hint"};
    Open(4);
    EXPECT_EQ(GetText(*button, "Button/Value"), "");
    Offer(45);
    EXPECT_EQ(GetText(*button, "Button/Value"), "Shield");
    TapButton();
    EXPECT_EQ(GetHint(), "Ready in 1.4 s");

    Offer(0);
    TapButton();
    Wait(0.1f);
    EXPECT_TRUE(run->IsPaused());
    EXPECT_EQ(player.seen.back(), "Shield_Tip");
    // By now the whole text is visible, and the player has had the time to read it.
    Wait(2.5f);
    // This tap leaves the run paused. The next one, a second later, ends the pause, and the step
    // in IsUsed() uses the booster.
    TapButton();
    EXPECT_TRUE(run->IsPaused());
    Wait(1);
    TapButton();
    EXPECT_FALSE(run->IsPaused());
    EXPECT_TRUE(IsUsed());
}

// A player who is tapping heroes to cast their spells must not close the hint unread.
TEST_F(BoosterTest, TheFirstHintCanBeRead) {
    Open(4);
    const auto automatic = run->GetSystem<battle::BoosterAISystem>();
    const auto spells = run->GetSystem<battle::SmartSpellCastSystem>();
    // While boosters are used automatically, an offer doesn't pause the run. Once the flag is
    // cleared, the same offer does, without a tap.
    automatic->AutoCast = spells->AutoCast = true;
    Offer(0);
    EXPECT_FALSE(run->IsPaused());
    automatic->AutoCast = false;
    Offer(0);
    Wait(1);
    EXPECT_TRUE(run->IsPaused());
    Tap({300, 300});
    EXPECT_TRUE(run->IsPaused());
    Wait(7);
    Tap({300, 300});
    EXPECT_FALSE(run->IsPaused());
}

TEST_F(BoosterTest, ATapEndsAutomaticUse) {
    player.seen = {"Shield_Tip", "Start_Hint"};
    Open(4);
    const auto automatic = run->GetSystem<battle::BoosterAISystem>();
    const auto spells = run->GetSystem<battle::SmartSpellCastSystem>();
    automatic->AutoCast = spells->AutoCast = true;
    Offer(0);
    EXPECT_EQ(GetText(*button, "Button/Auto"), "Auto");
    TapButton();
    // The tap leaves the automatic spells alone. As the tip was seen before, it uses the booster
    // instead of explaining it.
    EXPECT_FALSE(automatic->AutoCast);
    EXPECT_TRUE(spells->AutoCast);
    EXPECT_EQ(GetText(*button, "Button/Value"), "Shield");
    EXPECT_TRUE(IsUsed());
}

TEST_F(BoosterTest, IsDraggedToAnyPlaceThatIsFree) {
    Begin(0);
    const auto open = [this]() -> engine::SceneObject& {
        return Make<engine::RectTransform>(R"({ "rect": "fill", "children": {
            "Pause": { "rect": "topRight 140 140 -30 -30" },
            "Boosters": { "extends": "Battle/Boosters", "changes": { "Button": { "BoosterButtonDrag": { "pauseButton": "Pause" } } } },
        } })")
            .GetSceneObject();
    };
    auto& screen = open();
    screen.FindComponentBelow<BoosterButton>()->ShowControls();
    run->GetSystem<battle::SmartSpellCastSystem>()->AutoCast = true;
    const auto& drag = *screen.FindComponentBelow<BoosterButtonDrag>();
    Wait(0.4f);
    glm::vec2 place = glm::vec2(621, 1104) + glm::vec2(470, 653);
    struct Case {
        glm::vec2 drop, stays;
    };
    // The button's centre keeps 110 from a side and 115 from an edge above: 1242 - 110 = 1132.
    // Pause covers x 1072 to 1212 and y 2038 to 2178. From (1100, 2000) the button goes 77 down to
    // 2038 - 115 = 1923, while going left would take 138. From (1000, 2060) it goes 38 left to
    // 1072 - 110 = 962, while going down would take 137.
    for (const auto& [drop, stays] : {
             Case{{300, 300}, {300, 300}},      // stays where it was dropped
             Case{{1242, 1000}, {1132, 1000}},  // moves back onto the screen
             Case{{1100, 2000}, {1100, 1923}},  // moves below the pause button
             Case{{1000, 2060}, {962, 2060}},   // moves beside the pause button
         }) {
        Press(place);
        engine.input.Add({.kind = engine::WindowEvent::Kind::PointerMoved, .position = drop});
        engine.Step(0.02f);
        Release(drop);
        Wait(0.5f);
        place = stays;
        const glm::vec2 now = drag.GetRect().GetAnchoredPosition() + glm::vec2(621, 1104);
        EXPECT_NEAR(glm::distance(now, stays), 0, 0.1f) << drop.x;
        // The place is saved relative to the middle: x 300 becomes -321.
        EXPECT_NEAR(foundation::GetPreferences().GetFloat("BoosterButtonXGlobal"), stays.x - 621, 0.1f);
    }
    // A drag must not count as a tap, which would end automatic use.
    EXPECT_TRUE(run->GetSystem<battle::BoosterAISystem>()->AutoCast);

    // The button stays on a window that is folded, and returns to its place when that is unfolded.
    engine.SetScreen({.width = 1242, .height = 2700});
    Wait(0.1f);
    Press(drag.GetRect().GetPosition());
    engine.input.Add({.kind = engine::WindowEvent::Kind::PointerMoved, .position = {300, 2500}});
    engine.Step(0.02f);
    Release({300, 2500});
    Wait(0.5f);
    engine.SetScreen({.width = 1242, .height = 2208});
    // No step runs between the change of the screen and the check, so the button has to move at
    // once, to 2208 - 115 = 2093.
    const float highest = 2208 - drag.GetRect().GetSize().y / 2;
    EXPECT_NEAR(drag.GetRect().GetPosition().y, highest, 0.1f);
    for (const bool isShown : {false, true}) drag.GetSceneObject().SetActive(isShown);
    EXPECT_NEAR(drag.GetRect().GetPosition().y, highest, 0.1f) << "the button has appeared again";
    engine.SetScreen({.width = 1242, .height = 2700});
    EXPECT_NEAR(drag.GetRect().GetPosition().y, 2500, 0.1f);

    // In the next battle, a place outside the screen is forgotten.
    DestroyNow(&screen);
    engine.SetScreen({.width = 1242, .height = 2208});
    open().FindComponentBelow<BoosterButton>()->ShowControls();
    Wait(0.4f);
    // The place was 2500 - 1350 = 1150 above the middle, past the top of the lower screen at 1104,
    // so both coordinates return to their first values.
    EXPECT_EQ(foundation::GetPreferences().GetFloat("BoosterButtonXGlobal"), 470);
    EXPECT_EQ(foundation::GetPreferences().GetFloat("BoosterButtonYGlobal"), 653);
}

struct ProgressTest : SurvivalTest {
    SurvivalProgressControl& Open(int32_t checkpoint, const std::string& checkpoints) {
        Begin(checkpoint, checkpoints);
        return *Make<engine::RectTransform>(R"({ "rect": "fill", "children": {
            "Progress": { "extends": "Battle/SurvivalProgress", "SurvivalProgressControl": { "starsLayer": "Stars" } },
            "Stars": { "rect": "fill" },
        } })")
                    .GetSceneObject()
                    .FindComponentBelow<SurvivalProgressControl>();
    }
};

TEST_F(ProgressTest, ShowsTheWayToTheNextChest) {
    // The bar leads from the last chest passed, at 2, to the next one, at 7. A checkpoint is worth
    // 50, which gives 100 and 350. The four delimiters match the checkpoints 3 to 6 between them.
    const auto& near = Open(3, R"({"cp":0},{"cp":2,"chest":1},{"cp":5,"rollback":true},{"cp":7,"chest":1})");
    EXPECT_EQ(GetText(near, "Bar/Start"), "100");
    EXPECT_EQ(GetText(near, "Bar/End"), "350");
    EXPECT_EQ(Count<ProgressDelimiter>(), 4u);
    EXPECT_TRUE(near.GetSceneObject().FindChild("Bar/Chest")->IsActive());
    // Count() looks at the whole engine, so the delimiters of this bar have to go first.
    DestroyNow(&near.GetSceneObject());

    player.record = 600;
    // Checkpoint 12 lies at 12 * 50 = 600, level with the record. The bar then shows neither
    // delimiters nor a chest.
    const auto& far = Open(0, R"({"cp":0},{"cp":12,"chest":1})");
    EXPECT_EQ(GetText(far, "Bar/End"), "600");
    EXPECT_EQ(Count<ProgressDelimiter>(), 0u);
    EXPECT_FALSE(far.GetSceneObject().FindChild("Bar/Chest")->IsActive());
    DestroyNow(&far.GetSceneObject());

    // The last chest has been passed, so there is nothing more to win.
    EXPECT_EQ(GetText(Open(3, R"({"cp":0},{"cp":2,"chest":1},{"cp":4})"), "Bar/End"), "");
}

TEST_F(ProgressTest, LetsNewStarsFlyOneAfterTheOther) {
    const auto& progress =
        Open(3, R"({"cp":1,"stars":1},{"cp":2,"stars":1},{"cp":3,"stars":1},{"cp":5,"chest":1})");
    EXPECT_EQ(progress.CalculateAnimationTime(), 1.75f);
    hub->CheckpointChanged();
    for (const size_t stars : {0, 1, 2, 3}) {
        // The checks fall at about 0.9, 1.15, 1.4 and 1.65 s, before the 1.75 s are over. The
        // first star is still flying when the third sets off.
        Wait(stars == 0 ? 0.9f : 0.25f);
        EXPECT_EQ(Count<ui::StarToChestAnimator>(), stars);
    }
    EXPECT_FALSE(progress.HasStarsForAnimation());
}

TEST_F(SurvivalTest, TheOfferToGoOnEndsByItself) {
    auto& dialog = Open<UISurvivalResurrectDialog>("UIControls/UISurvivalResurrectDialog");
    dialog.OnFocusChanged(true);
    Wait(3.1f);
    // 5 - 3.1 = 1.9 s are left, rounded up to 2.
    EXPECT_EQ(GetText(dialog, "Watch/Seconds"), "2");
    dialog.OnAppPaused(true);
    Wait(9);
    dialog.OnAppPaused(false);
    // The 9 s in the background don't count, and the countdown begins again at 5, not at 2.
    EXPECT_EQ(GetText(dialog, "Watch/Seconds"), "5");
    Wait(4.9f);
    EXPECT_FALSE(dialog.IsHidden());
    Wait(0.2f);
    EXPECT_TRUE(dialog.IsHidden());
    EXPECT_FALSE(dialog.Success);
}

}  // namespace
}  // namespace battle_ui
