/*
 * Finds mistakes in templates and data assets by using them and turning whatever they log into
 * test failures. ListTemplates() supplies the names; the first test only loads them in a bare
 * engine, and the second also makes, shows and removes them inside a running battle. In both,
 * messages gather in "complaints", which is emptied into Mistakes after each template, so that
 * none is blamed on the next one. The last test uses a scene without the game to check how a sign
 * turns.
 */
#include <Paths.h>
#include <gtest/gtest.h>

#include <csignal>
#include <filesystem>
#include <set>
#include <sstream>

#include "ClanOf.h"
#include "base/files/Files.h"
#include "battle/playing/BattleRecord.h"
#include "battle_host/GamePlayer.h"
#include "battle_host/QuestGameFactory.h"
#include "battle_ui/screens/UIGameControllerBase.h"
#include "engine/Engine.h"
#include "engine/animation/Animator.h"
#include "engine/canvas/Image.h"
#include "engine/resources/Resources.h"
#include "math/Tables.h"
#include "meta/heroes/NewHeroScreen.h"
#include "meta/heroes/UIUpgradeControl.h"
#include "meta/rewards/UIOpenChestControl.h"
#include "meta/store/PaymentDialog.h"
#include "net/account/Events.h"
#include "net/heroes/HeroManager.h"
#include "net/store/StoreManager.h"
#include "presentation/pools/PoolSystem.h"
#include "shell/GameFixture.h"
#include "shell/SceneFixture.h"
#include "ui/controls/ControlFaderBase.h"
#include "widgets/hints/HintBase.h"

namespace shell {
namespace {

using engine::SceneObject;
using Names = std::set<std::string, std::less<>>;

struct Parts {
    std::string_view names, reason;
};

// Templates that aren't tested alone, separated by blanks, and why. Those that contain them are tested.
constexpr Parts parts[] = {
    {"Battle/EnergyX3 Battle/Play Battle/Slots Battle/SpeedEntry Battle/ThreeStars Chests/Page "
     "Chests/StarPage Heroes/UpgradePanel Look/ListShadows Look/LongList Tournaments/Ranking",
     "they refer to objects of the page around them"},
    {"Clans/RankingRow Events/Ware Look/Celebration Offers/Upgrade Offers/Window Passes/Step ServiceButton "
     "Store/BuySheet Store/PaySheet StoreItems/Buy StoreItems/Card Tournaments/Dialog",
     "their buttons call methods of a class that the page, or the template that extends them, adds"},
    {"Dialogs/LinkScreen Look/Popup Look/Screen", "their faders need the UIControl of a dialog"},
    {"Scenes/Battles Scenes/Main Scenes/StartScene", "the game runs in them, and can't run twice"},
    {"Battle/BonusGold", "it needs a bonus level, in which BonusGoldTest opens it"},
};

// Returns the names of all templates and data assets, written and generated, except those in "parts".
Names ListTemplates() {
    // The set sorts the names, while the order of files in a folder isn't defined. So the template
    // that is blamed for a shared message is the same in every run.
    Names names;
    // Names are relative to their folder and have no extension: "Battle/Play.json" below the
    // templates becomes "Battle/Play", the form that "parts" uses and that resources are loaded
    // by.
    for (const std::string& folder : {paths::Templates(), paths::Assets("/bodies"), paths::Assets("/map")})
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
            if (file.path().extension() == ".json")
                names.insert(relative(file.path(), folder).replace_extension().generic_string());
    for (const Parts& some : parts) {
        std::istringstream listed{std::string(some.names)};
        // An entry that matches no template fails the test, so the list of exceptions can't
        // outlive a template that was renamed or removed.
        for (std::string name; listed >> name;) EXPECT_TRUE(names.erase(name)) << name << " is gone";
    }
    return names;
}

// Reports each message once, for the first template that has caused it, because others may extend that one.
class Mistakes {
public:
    // Splits the text into lines and compares them without the name of the template. If "A" and
    // then "B" log the same line, only "A" fails; a line of "B" that is new is still reported.
    void Report(const std::string& name, const std::string& messages) {
        std::istringstream lines(messages);
        for (std::string line; std::getline(lines, line);)
            if (known.insert(line).second) ADD_FAILURE() << name << ": " << line;
    }

private:
    // Belongs to one run over the templates, so the test with the game reports a message even if
    // the one without it already did.
    Names known;
};

// Loads all templates without the game, because many mistakes would keep the game of the next test from
// starting.
TEST(TemplatesTest, CanBeLoaded) {
    std::string complaints;
    // Set before the engine is created, so that problems with the engine or the assets are noticed
    // too. They are reported with the first template.
    engine::SetLogSink([&](engine::LogLevel level, std::string_view text) {
        if (level >= engine::LogLevel::Warning) complaints += std::string(text) + "\n";
    });
    engine::Engine engine;
    OpenAssets();
    Mistakes mistakes;
    for (const std::string& name : ListTemplates()) {
        // A template that can't be loaded is a mistake even if nothing was logged. If there are
        // messages, they already tell the reason and are kept.
        if (!engine.resources.Load<engine::Object>(name) && complaints.empty())
            complaints = "Nothing was loaded";
        mistakes.Report(name, std::exchange(complaints, {}));
    }
    // The sink refers to the local "complaints", so it must be removed before this function ends.
    engine::SetLogSink({});
}

// The whole game, with a clan and a prepared survival run, because some screens need their services.
struct UsedTemplatesTest : GameFixture {
    UsedTemplatesTest() {
        SceneObject::Create("Clan").AddComponent<ClanOf>();
        const std::string path = paths::Assets("/levels/survival.json");
        const auto record = battle::ReadBattleRecord(base::ReadFile(path), path);
        battle_host::QuestGameFactory::CreateReplayInfoForSurvivalRestart(*record);
        battle_host::Host().CreateNewGame(record);
        // Make() places interface templates beside the current game, so the battle has to be ready
        // and the loading screen gone before the first template is used.
        RunUntil([] { return !battle_host::Host().IsBusy() && !ui::ScreenLoad::IsActive(); });
        // A signal handler gets no object, so it finds the test through this pointer. It has to be
        // set before the handler is installed.
        running = this;
        struct sigaction action {};
        action.sa_handler = &TellCrash;
        sigaction(SIGSEGV, &action, &defaultAction);
    }
    // Restores the previous handler, because "running" points to a destroyed object from here on.
    ~UsedTemplatesTest() override { sigaction(SIGSEGV, &defaultAction, nullptr); }

    // Uses a template as the game does. Mistakes are added to "complaints".
    void Use(const std::string& name) {
        // Set before anything of the template runs, because TellCrash() prints it. "made" is
        // cleared so that Remove() can't take the previous object for this one if Show() fails
        // early.
        used = name;
        made = nullptr;
        // Two separate guards, so that the template is removed even if showing it throws.
        // Otherwise its remains could disturb all templates after it.
        base::Guard([this] { Show(); }, &base::LogError);
        base::Guard([this] { Remove(); }, &base::LogError);
    }

private:
    // Prints the name of the template that has caused a crash, because the test can't report it any more.
    // Then the crash is repeated without this handler, and ends the program.
    static void TellCrash(int) {
        std::fprintf(stderr, "%s crashes\n%s", running->used.c_str(), running->complaints.c_str());
        sigaction(SIGSEGV, &defaultAction, nullptr);
    }

    void Show() {
        auto* const loaded = engine.resources.Load<engine::Object>(used);
        // What was loaded decides what is done with it: a state machine has its markers checked, a
        // scene object is made and shown, and any other asset is only loaded.
        if (const auto* const machine = engine::As<engine::StateMachine>(loaded)) CheckMarkers(*machine);
        if (const auto* const original = engine::As<SceneObject>(loaded)) made = &Make(*original);
        // Lets the template run in its initial state first, before ShowAll() turns everything on.
        Frames(2);
        if (made) ShowAll(*made);
        // Comes after ShowAll(), so that parts that are normally hidden have to cope with an
        // update of the account too.
        net::Events::EventAccountUpdated();
        Frames(1);
    }
    void Remove() {
        // Also closes dialogs that the template itself has opened while it was shown.
        ui::UIControlStack::GetActive()->HideAll(false);
        Frames(1);
        // Having a PoolEntity isn't enough to be released. Templates in Bodies/ have one too, but
        // Make() creates them without a pool, so they are destroyed like ordinary objects.
        auto* const pooled = made ? made->FindComponent<presentation::PoolEntity>() : nullptr;
        if (pooled && pooled->GetPools())
            Pools().Release(pooled);
        else
            DestroyNow(made);
    }

    static presentation::PoolSystem& Pools() {
        return *foundation::ObjectExtensions::Find<presentation::PoolSystem>();
    }

    // Tries three ways in turn: from a pool, as a dialog on the stack, or as a plain copy. The
    // order matters, since each way returns at once and the plain copy takes whatever is left.
    SceneObject& Make(const SceneObject& original) const {
        auto* const pooled = original.FindComponent<presentation::PoolEntity>();
        // Templates in Bodies/ aren't pooled here, because pooled objects may have the same names.
        if (pooled && !used.starts_with("Bodies/")) {
            // A pool has to be registered before an object can be fetched from it by name. One
            // object is enough, as templates are used one at a time.
            Pools().Register(pooled, 1);
            return Pools().Fetch(pooled->GetPoolName())->GetSceneObject();
        }
        const auto* const screen = original.FindComponent<ui::UIControl>();
        // Only a control that also has a fader can be opened as a dialog. A control without one is
        // copied like any other part of the interface.
        if (screen && original.FindComponent<ui::ControlFaderBase>()) {
            auto& dialog = ui::UIControlStack::GetActive()->Open(*screen, ui::DialogMode::Popup, false);
            Fill(dialog);
            dialog.Show(false);
            return dialog.GetSceneObject();
        }
        // A RectTransform needs a canvas around it, so such templates are put beside the current
        // game's interface. Others, like bodies, get no parent.
        const bool isInterface = engine::As<engine::RectTransform>(&original.GetTransform());
        auto& canvas = *battle_ui::UIGameControllerBase::currentGame->GetSceneObject().GetParent();
        auto& made = engine::Instantiate(&original, isInterface ? &canvas : nullptr);
        if (auto* const hint = made.FindComponent<widgets::HintBase>()) hint->Initialize({}, false);
        return made;
    }
    // Initialises the dialogs that need it before they are shown.
    static void Fill(ui::UIControl& dialog) {
        // The casts give null for other types, so a dialog that isn't listed here passes through
        // untouched. The account of the test needs at least one hero and one offer of gems,
        // because the first of each is taken.
        const net::Account& account = *net::Account::Instance;
        const auto& hero = account.heroManager->Heroes.front();
        if (auto* const card = engine::As<meta::UIUpgradeControl>(&dialog)) card->Initialize(hero, false);
        if (auto* const news = engine::As<meta::NewHeroScreen>(&dialog)) news->Init(*hero);
        if (auto* const chest = engine::As<meta::UIOpenChestControl>(&dialog)) chest->Create();
        if (auto* const payment = engine::As<meta::PaymentDialog>(&dialog))
            payment->Init(account.storeManager->GetGemsItems().front());
    }
    // Shows all hidden parts and enters all states of animators, because many only appear at rare moments.
    static void ShowAll(const SceneObject& made) {
        using enum engine::Look;
        // Activates the parts before the animators play, and includes inactive ones in both
        // searches, since those are the parts that would otherwise stay untested.
        for (auto* const part : made.FindComponentsBelow<engine::Transform>(InactiveToo))
            part->GetSceneObject().SetActive(true);
        // All states are entered directly after one another, without frames between them: 2 layers
        // with 3 states each make 6 calls of Play(). Only the last state of each layer is still
        // playing when Show() runs its next frame.
        for (auto* const animator : made.FindComponentsBelow<engine::Animator>(InactiveToo))
            for (int layer = 0; layer < animator->GetLayerCount(); layer++)
                for (const auto& state : animator->GetMachine()->GetLayers()[layer].states)
                    animator->Play(state.name, layer);
    }

    // Checks that the methods exist that animations call, because the test doesn't reach all these moments.
    static void CheckMarkers(const engine::StateMachine& machine) {
        // Collects the methods of all classes together, because a state machine doesn't tell which
        // object it will animate. A marker therefore passes if any class has a method of that
        // name, and fails if it is misspelt everywhere.
        Names methods;
        for (const engine::Type* type : engine::Type::GetAll())
            for (const engine::Method& method : type->methods) methods.emplace(method.name);
        for (const auto& layer : machine.GetLayers())
            for (const auto& state : layer.states)
                for (const auto& marker : state.markers)
                    if (!methods.contains(marker.method))
                        base::LogError("No class has the method " + marker.method);
    }

    static inline UsedTemplatesTest* running = nullptr;
    static inline struct sigaction defaultAction;
    std::string used;
    engine::Ref<SceneObject> made;
};

TEST_F(UsedTemplatesTest, HaveNoMistake) {
    Mistakes mistakes;
    // Whatever the start of the game and the battle has logged is reported under the main scene,
    // or the first template of the list would be blamed for it.
    mistakes.Report("Scenes/Main", std::exchange(complaints, {}));
    for (const std::string& name : ListTemplates()) {
        Use(name);
        mistakes.Report(name, std::exchange(complaints, {}));
    }
}

using LookTest = SceneFixture;

TEST_F(LookTest, WhatWaitsTurnsInItsMiddleAtAnyEdge) {
    // Adds the template under a name from memory, so it needs no file. It places the sign near a
    // corner on purpose: the anchor at the edge mustn't become the centre of the rotation.
    engine.resources.Add("Waiting", [] {
        return R"({ "Canvas": {}, "children": { "Busy": { "extends": "Look/Busy", "rect": "bottomRight 64 64 -56 34" } } })";
    });
    const auto& canvas = engine::Instantiate(engine.resources.Load<engine::SceneObject>("Waiting"));
    const engine::RectTransform& sign = canvas.FindComponentBelow<engine::Image>()->GetRect();
    // Corners 0 and 2 are opposite each other, so half their sum is the middle at any angle: (0,
    // 0) and (4, 4) give (2, 2).
    const auto findMiddle = [&] { return (sign.GetWorldCorners()[0] + sign.GetWorldCorners()[2]) / 2.0f; };
    const glm::vec3 middle = findMiddle();
    Wait(0.3f);
    // Makes sure that the sign has turned at all. If it stood still, its middle would stay in
    // place anyway and the next check would prove nothing.
    EXPECT_NE(sign.GetLocalRotation(), glm::quat(1, 0, 0, 0));
    EXPECT_LT(glm::distance(findMiddle(), middle), 0.01f);
}

}  // namespace
}  // namespace shell
