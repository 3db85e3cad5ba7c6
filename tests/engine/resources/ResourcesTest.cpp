/*
 * Registers JSON texts as files in memory and checks what the engine makes of them: templates,
 * copies, assets, scenes and error messages. The classes at the top exist for these tests and list
 * the fields and methods that a text may name. Most tests call Add for each text, then Load a
 * template or Open a copy of it, and look at its fields or at a log that its methods write. Each
 * test gets a new Engine, but TestSound::log and TestLoader::action are static, so the tests that
 * use them set them first.
 */
#include "engine/canvas/RawImage.h"
#include "engine/resources/Resources.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>

#include "engine/Probe.h"
#include "engine/scene/ComponentLists.h"
#include "engine/scene/Scene.h"
#include "engine/scene/UiEvent.h"
#include "engine/tweens/Curve.h"
#include "engine/types/DefineType.h"
#include "engine/types/FieldBinding.h"

namespace engine {
namespace {

// Texts name these values exactly as they are spelled here: "Angry" is read, "angry" is refused.
enum class Mood { Calm, Angry };
BOOST_DESCRIBE_ENUM(Mood, Calm, Angry)

struct Entry {
    // An entry that is written as a bare text, such as "b", sets this first field and leaves the
    // target null.
    std::string id;
    Ref<SceneObject> target;
};
BOOST_DESCRIBE_STRUCT(Entry, (), (id, target))

struct Talker {
    virtual ~Talker() = default;
    virtual int Talk() const = 0;
};

// Clips refer to a track by the "id" that it has in the text. The id isn't among the fields listed
// here.
class TestTrack : public Object {
public:
    std::string title;
    ENGINE_CLASS(TestTrack, (Object), (title))
};
ENGINE_TYPE(TestTrack);

// Abstract, so a list of clips has to name the class of each one, as in { "TestFade": { "end": 2 }
// }.
class TestClip : public Object {
public:
    virtual float GetEnd() const = 0;
    std::shared_ptr<TestTrack> track;
    Ref<SceneObject> animated;
    ENGINE_CLASS(TestClip, (Object), (track, animated))
};
ENGINE_TYPE(TestClip);

class TestFade : public TestClip {
public:
    float GetEnd() const override { return end; }
    float end = 0;
    ENGINE_CLASS(TestFade, (TestClip), (end))
};
ENGINE_TYPE(TestFade);

namespace other {

// A component with the same name as a clip. The position in a template tells which one is meant.
class TestFade : public Component {
public:
    float speed = 0;
    ENGINE_CLASS(TestFade, (Component), (speed))
};
ENGINE_TYPE(TestFade);

}  // namespace other

// An asset is shared by those who refer to it instead of being copied with them. Its log shows
// when each one is loaded and unloaded.
class TestSound : public Asset {
public:
    float volume = 1;
    // May form a ring: in the test "Click" leads to "Boom" and back.
    Ref<TestSound> next;
    static inline std::string log;

private:
    void OnLoaded() override { log += "+" + GetName() + ' '; }
    void OnUnloaded() override { log += "-" + GetName() + ' '; }
    ENGINE_CLASS(TestSound, (Asset), (volume, next))
};
ENGINE_TYPE(TestSound);

class TestLabel : public Component, public Talker {
public:
    // Returns the size, so a test can tell which label a Ref<Talker> has reached.
    int Talk() const override { return size; }
    // Listed first below, so a label that is written as a bare text sets its term.
    std::string term;
    int size = 20;
    glm::vec4 tint{1};
    Mood mood = Mood::Calm;
    Curve fade;
    ENGINE_CLASS(TestLabel, (Component, Talker), (term, size, tint, mood, fade))
};
ENGINE_TYPE(TestLabel);

// Derived from TestLabel, so it can stand wherever a Ref<TestLabel> is wanted and can replace an
// inherited label.
class TestHeading : public TestLabel {
public:
    bool isUnderlined = false;
    ENGINE_CLASS(TestHeading, (TestLabel), (isUnderlined))
};
ENGINE_TYPE(TestHeading);

class TestButton : public Component {
public:
    UiEvent click;
    ENGINE_CLASS(TestButton, (Component), (click))
};
ENGINE_TYPE(TestButton);

class TestScreen : public Component {
public:
    Ref<TestLabel> title;
    // Talker is a plain interface and no component. The Ref finds the component of the named
    // object that implements it.
    Ref<Talker> talker;
    Ref<TestSound> sound;
    // May lead to a child or, if no object here has the name, to another template.
    Ref<SceneObject> row;
    std::vector<Entry> entries;
    std::map<Mood, Ref<TestButton>> buttons;
    std::vector<std::shared_ptr<TestClip>> clips;
    std::vector<std::shared_ptr<TestTrack>> tracks;
    std::string log;

private:
    // The methods are private, yet a click can call them because they are listed in ENGINE_CLASS.
    // Each adds a word to the log, so the log shows the order of the calls.
    void Close() { log += "close "; }
    void Show() { log += "show "; }
    void Show(bool animated) { log += animated ? "show1 " : "show0 "; }
    // Writes tenths as a whole number: 1.5 becomes "scroll15" and 2 becomes "scroll20".
    void Scroll(float by) { log += "scroll" + std::to_string(static_cast<int>(by * 10)) + ' '; }
    void Pick(SceneObject* object) { log += object->name + ' '; }
    void Press(Ref<TestButton> button) { log += button ? "press " : "none "; }
    // Gives the tests a method with an int argument, for which 3000000000 is too large.
    void Count(int) {}

    // The name Show alone would be ambiguous, so the casts in the method list pick each of its two
    // overloads.
    ENGINE_CLASS(TestScreen, (Component), (title, talker, sound, row, entries, buttons, clips, tracks),
                 (Close, (void())Show, (void(bool))Show, Scroll, Pick, Press, Count))
};
ENGINE_TYPE(TestScreen);

// Runs code when its fields have been set.
class TestLoader : public Component {
public:
    // Static because the engine creates the loaders itself. It must be set before a TestLoader
    // gets its fields, since calling an empty std::function throws.
    static inline std::function<void(TestLoader&)> action;

private:
    void OnFieldsLoaded() override { action(*this); }
    ENGINE_CLASS(TestLoader, (Component))
};
ENGINE_TYPE(TestLoader);

struct ResourcesTest : testing::Test {
    Engine engine;

    void Add(std::string name, std::string text) {
        // Returns a copy of the text, so the same file can be read again after it was unloaded.
        engine.resources.Add(std::move(name), [text = std::move(text)] { return text; });
    }
    // Copies the whole object that holds the TestScreen and returns the TestScreen of the copy.
    // Instantiate throws if the template wasn't loaded.
    TestScreen& Open(const char* name) { return Instantiate(engine.resources.Load<TestScreen>(name)); }
};

TEST_F(ResourcesTest, ReadsATemplateThatExtendsAnother) {
    Add("Dialog", R"({
        "TestScreen": { "title": "Title" },
        "children": {
            "Title": { "TestLabel": { "size": 30, "term": "NONE" }, "position": [0, 5, 0] },
            "Close": { "TestButton": { "click": "Close" }, "children": { "Icon": {} } },
            "Hint": {} } })");
    // Changes inherited children by their path and adds a new one that is itself a template. The
    // comment and the trailing comma inside the text must be accepted as well.
    Add("UI/Settings", R"({
        "extends": "Dialog",
        "TestScreen": { "talker": "Title", "row": "Row", "buttons": { "Angry": "Close" },
                    "entries": [ { "id": "a", "target": "Close/Icon" }, "b" ] },
        // Members that aren't mentioned keep their values.
        "changes": {
            "Title": { "TestLabel": "SETTINGS/TITLE", "active": false },
            "Close/Icon": { "position": 7 },
            "Hint": null },
        "children": { "Second": "Row", } })");
    Add("Row", R"({ "TestLabel": { "tint": "#ff000080", "mood": "Angry",
        "fade": [[0, 1], [2, 3, 4], [5, 6, 7, 8]] }, "rotation": 90 })");

    TestScreen& screen = Open("UI/Settings");
    SceneObject& root = screen.GetSceneObject();
    // The object is named after the last part of the template's path.
    EXPECT_EQ(root.name, "Settings");
    // Title, Close and Second remain; "Hint" was removed with null.
    ASSERT_EQ(root.GetChildren().size(), 3u);
    EXPECT_EQ(screen.title->term, "SETTINGS/TITLE");
    // The change set only the term, so the size still comes from "Dialog".
    EXPECT_EQ(screen.title->size, 30);
    EXPECT_EQ(&screen.title->GetSceneObject(), root.FindChild("Title"));
    EXPECT_FALSE(root.FindChild("Title")->IsActive());
    EXPECT_EQ(root.FindChild("Title")->GetTransform().GetLocalPosition().y, 5);
    EXPECT_EQ(root.FindChild("Close/Icon")->GetTransform().GetLocalPosition().x, 7);
    EXPECT_EQ(screen.talker->Talk(), 30);
    EXPECT_EQ(screen.entries[0].target, root.FindChild("Close/Icon"));
    EXPECT_EQ(screen.entries[1].id, "b");
    EXPECT_EQ(&screen.buttons[Mood::Angry]->GetSceneObject(), root.FindChild("Close"));
    // No object in the dialog is called "Row", because that child has the name "Second". So the
    // Ref leads to the template itself.
    EXPECT_TRUE(screen.row->IsTemplate());
    const TestLabel* row = root.FindChild("Second")->FindComponent<TestLabel>();
    EXPECT_EQ(row->mood, Mood::Angry);
    // A point of two numbers gets flat tangents, a third number serves as both tangents, and four
    // numbers set each one.
    EXPECT_EQ(row->fade, (Curve{{{0, 1, 0, 0}, {2, 3, 4, 4}, {5, 6, 7, 8}}}));
    // The last two digits of the color are its alpha: 0x80 is 128, and 128 / 255 is about 0.502.
    EXPECT_NEAR(row->tint.a, 0.5f, 0.01f);
    // A single number turns the object around z. For 90 degrees the quaternion's z is the sine of
    // 45 degrees, about 0.7071.
    EXPECT_NEAR(root.FindChild("Second")->GetTransform().GetLocalRotation().z, 0.7071f, 1e-3f);

    // The button names no target. Its method is found on the TestScreen of the object above it.
    screen.buttons[Mood::Angry]->click();
    EXPECT_EQ(screen.log, "close ");
}

TEST_F(ResourcesTest, ASpecialComponentTakesThePlaceOfTheInheritedOne) {
    Add("Dialog", R"({
        "TestScreen": { "title": "Title" },
        "children": { "Title": { "TestLabel": { "size": 30, "term": "NONE" }, "TestButton": {} } } })");
    Add("Special", R"({ "extends": "Dialog",
        "changes": { "Title": { "TestHeading": { "term": "NAME", "isUnderlined": true } } } })");
    const TestScreen& dialog = Open("Special");
    // The inherited title was declared as a TestLabel and must now lead to the heading that
    // replaced the label.
    const auto* heading = As<TestHeading>(dialog.title.Get());
    ASSERT_TRUE(heading);
    EXPECT_TRUE(heading->isUnderlined);
    EXPECT_EQ(heading->term, "NAME");
    EXPECT_EQ(heading->size, 30);
    // The heading counts as a TestLabel too, so a second one would mean that the old label was
    // left beside it.
    EXPECT_EQ(heading->GetSceneObject().FindComponentsBelow<TestLabel>().size(), 1u);

    // A template may contain a component and another one that is derived from it.
    Add("Both", R"({ "TestLabel": {}, "TestHeading": {} })");
    // "Both" already has a TestHeading, so the change goes to that one and the plain label stays.
    Add("Copy", R"({ "extends": "Both", "TestHeading": { "term": "NAME" } })");
    EXPECT_EQ(Instantiate(engine.resources.Load<SceneObject>("Copy")).FindComponentsBelow<TestLabel>().size(),
              2u);
}

TEST_F(ResourcesTest, WhatAnExtendedTemplateRefersToMayBeTakenAway) {
    Add("Dialog", R"({
        "TestScreen": { "title": "Panel/Title", "buttons": { "Angry": "Close" } },
        "children": {
            "Panel": { "children": { "Title": { "TestLabel": {} } } },
            "Close": { "TestButton": { "click": { "target": "Panel/Title", "method": "Talk" } } } } })");
    // Inherited references to the removed title become null, whereas a template's own references
    // must lead somewhere.
    Add("Bare", R"({ "extends": "Dialog", "changes": { "Panel/Title": null } })");
    TestScreen& screen = Open("Bare");
    EXPECT_EQ(screen.title, nullptr);
    // The call was wired to the removed title, so the click must simply pass.
    screen.buttons[Mood::Angry]->click();

    const ErrorLog log;
    // This "title" is written in the template itself and there is no "Other", so the template
    // fails to load.
    Add("Wrong",
        R"({ "extends": "Dialog", "TestScreen": { "title": "Other/Title" }, "changes": { "Panel": null } })");
    EXPECT_EQ(engine.resources.Load<SceneObject>("Wrong"), nullptr);
    EXPECT_EQ(log.errors.size(), 1u);
}

// A link to a removed object must not lead to another one of the same name.
TEST_F(ResourcesTest, NothingStandsInForWhatWasTakenAway) {
    Add("Dialog", R"({
        "TestScreen": { "title": "Title" },
        "children": { "Title": { "TestLabel": {} }, "Panel": { "children": { "Title": { "TestLabel": {} } } } } })");
    Add("Bare", R"({ "extends": "Dialog", "changes": { "Title": null } })");
    // "Panel/Title" still exists and has a label, but the inherited link must not move over to it.
    EXPECT_EQ(Open("Bare").title, nullptr);

    // "Later" extends "Bare" and finds the remaining Title. In "New" a new Title replaces the removed one.
    Add("Later", R"({ "extends": "Bare", "TestScreen": { "title": "Title" } })");
    EXPECT_EQ(Open("Later").title->GetSceneObject().GetPath(), "Later/Panel/Title");
    Add("New",
        R"({ "extends": "Dialog", "children": { "Title": { "TestLabel": {} } }, "changes": { "Title": null } })");
    EXPECT_EQ(Open("New").title->GetSceneObject().GetPath(), "New/Title");

    const ErrorLog log;
    // Here the file itself asks for the title that it removes. That is an error, although
    // "Panel/Title" would match the name.
    Add("Wrong",
        R"({ "extends": "Dialog", "TestScreen": { "title": "Title" }, "changes": { "Title": null } })");
    EXPECT_EQ(engine.resources.Load<SceneObject>("Wrong"), nullptr);
    EXPECT_EQ(log.errors, std::vector<std::string>{"Wrong.json:1: \"Title\" is removed by this file"});
}

TEST_F(ResourcesTest, ReadsNumbersThatNoDoubleCanHold) {
    // The number lies below the smallest positive double, about 4.9e-324. It is read as 0 and is
    // no mistake.
    Add("Tiny", R"({ "position": [1.2345678901234567e-340, 0, 0] })");
    EXPECT_EQ(engine.resources.Load<SceneObject>("Tiny")->GetTransform().GetLocalPosition(), glm::vec3(0));
}

TEST_F(ResourcesTest, NumbersOfAStructMayStandInAList) {
    // The four numbers fill the members of Rect in their order.
    Add("Floor", R"({ "RawImage": { "uvRect": [0, 0, 6, 2] } })");
    EXPECT_EQ(engine.resources.Load<RawImage>("Floor")->GetUvRect(), (Rect{0, 0, 6, 2}));
}

TEST_F(ResourcesTest, ACopyOfNothingTellsWhatWasMissing) {
    try {
        Instantiate(engine.resources.Load<SceneObject>("NoSuch"));
        // Reached only if nothing was thrown. The test catches by hand because it also compares
        // the message.
        ADD_FAILURE();
    } catch (const std::exception& error) {
        EXPECT_EQ(std::string(error.what()), "There is nothing to copy; \"NoSuch\" wasn't found");
    }
    // The name of a missing template isn't reported once another one was loaded.
    Add("Row", "{}");
    // The earlier failure is remembered for the message of the next copy. This successful load
    // must clear it.
    engine.resources.Load<SceneObject>("Row");
    try {
        // The cast gives the null pointer a type, which a bare nullptr wouldn't have.
        Instantiate(static_cast<SceneObject*>(nullptr));
        ADD_FAILURE();
    } catch (const std::exception& error) {
        EXPECT_EQ(std::string(error.what()), "There is nothing to copy");
    }
}

TEST_F(ResourcesTest, NamesAForgottenFieldWhenItIsUsed) {
    Add("Shop", R"({ "TestScreen": {} })");
    const TestScreen& screen = Open("Shop");
    std::string errors;
    const auto note = [&errors](std::string_view error) { errors.append(error) += '\n'; };
    // Guard catches what is thrown and hands its message to note, so both failures can be gathered
    // in one text.
    Guard([&screen] { screen.title->Talk(); }, note);
    Guard([&screen] { Instantiate(screen.row); }, note);
    EXPECT_EQ(errors,
              "A Ref to a TestLabel is null: TestScreen.title in Shop\n"
              "A Ref to a SceneObject is null: TestScreen.row in Shop\n");
}

TEST_F(ResourcesTest, ChangesOfALoadedTemplateShowInLaterCopies) {
    Add("Row", R"({ "Probe": "row", "children": { "Inner": {} } })");
    auto* source = engine.resources.Load<SceneObject>("Row");
    EXPECT_EQ(engine.resources.Load<SceneObject>("Row"), source);
    // Drops what loading may have logged, so the checks below see only what follows.
    Probe::TakeLog();
    source->FindComponent<Probe>()->label = "changed";
    engine.Step(0.04f);
    // A template isn't part of the running game, so a step of the engine must not call its
    // components.
    EXPECT_EQ(Probe::TakeLog(), "");
    const Probe& copy = Instantiate(source->FindComponent<Probe>());
    // The copy takes the label that was changed in the loaded template, not the "row" of the text.
    // The order of the events is checked too.
    EXPECT_EQ(Probe::TakeLog(), "changed.loaded changed.created changed.canvasGroupChanged changed.enabled ");
    EXPECT_EQ(Instantiate(&copy, Ref(&copy.GetTransform())).GetSceneObject().GetPath(), "Row/Row");
    // One "Inner" belongs to the first copy and one to the copy of that copy. The template's own
    // makes three when templates are included.
    EXPECT_EQ(engine.components.FindObjects("Inner").size(), 2u);
    EXPECT_EQ(engine.components.FindObjects("Inner", Loaded::TemplatesToo).size(), 3u);
    EXPECT_THROW(Instantiate(engine.resources.Load<SceneObject>("None")), std::invalid_argument);
}

TEST_F(ResourcesTest, ACopyMayMoveOrEndWhileItsFieldsAreSet) {
    Add("Row", R"({ "TestLoader": {}, "children": { "Inner": { "TestLoader": {} } } })");
    Add("Scenes/Battle", R"({ "children": { "Row": "Row", "Next": {} } })");
    auto& shelf = SceneObject::Create("shelf");
    // Both loaders move their object while the copy is still being set up, so Row and Inner end up
    // side by side on the shelf.
    TestLoader::action = [&](TestLoader& self) { self.GetSceneObject().SetParent(&shelf); };
    Instantiate(engine.resources.Load<SceneObject>("Row"));
    EXPECT_EQ(shelf.GetChildren().size(), 2u);
    TestLoader::action = [](TestLoader& self) { DestroyNow(&self.GetSceneObject()); };
    // The copy destroys itself before Instantiate returns. A Ref to it must then be null.
    const Ref<SceneObject> ended = &Instantiate(engine.resources.Load<SceneObject>("Row"));
    EXPECT_FALSE(ended);
    // The loaders still destroy their objects, so the scene's "Row" goes and "Next" is the only
    // root left.
    EXPECT_EQ(engine.scenes.Load("Battle")->GetRoots().size(), 1u);
}

TEST_F(ResourcesTest, WiresCallsWithArgumentsAndRunsThemBeforeAddedOnes) {
    // The calls cover both overloads of Show, a method with its class in front, a named target,
    // and arguments that are numbers or names of objects.
    Add("Dialog", R"({ "TestScreen": {}, "children": { "Row": { "TestButton": { "click": [
        { "method": "Show" }, { "method": "Show", "argument": true }, { "method": "TestScreen.Scroll", "argument": 1.5 },
        { "target": "Dialog", "method": "Pick", "argument": "Row" }, { "method": "Press", "argument": "Row" },
        { "method": "Scroll", "argument": 2 } ] } } } })");
    TestScreen& screen = Open("Dialog");
    auto& click = screen.GetSceneObject().GetChildren()[0]->FindComponent<TestButton>()->click;
    // The first argument ties the handler to the screen. Handlers added in code run after those
    // from the text.
    click.Add(&screen, [&] { screen.log += "added"; });
    click();
    EXPECT_EQ(screen.log, "show show1 scroll15 Row press scroll20 added");
    // A click may destroy its dialog. Later handlers aren't called then.
    click.Add(&screen, [&] { DestroyNow(&screen.GetSceneObject()); });
    click.Add(&screen, [&] { screen.log = "after the end"; });
    click();
    EXPECT_NE(screen.log, "after the end");
}

TEST_F(ResourcesTest, DataMayFadeWhateverIsSeen) {
    for (const std::string graphic : {"Image", "RawImage", "Text"}) {
        // The target "." is the button's own object, so SetAlpha has to be found on the graphic
        // beside the button.
        Add(graphic,
            R"({ "TestButton": { "click": { "target": ".", "method": "SetAlpha", "argument": 0.5 } }, ")" +
                graphic + "\": {} }");
        SceneObject& object = Instantiate(engine.resources.Load<SceneObject>(graphic));
        object.FindComponent<TestButton>()->click();
        EXPECT_EQ(object.FindComponent<Graphic>()->GetColor().a, 0.5f) << graphic;
    }
}

TEST_F(ResourcesTest, CopiesSharedObjectsOfAList) {
    // "TestFade" means the component at the top and the clip inside "clips". The clips name the
    // track "main" before the text defines it.
    Add("Dialog", R"({ "TestFade": { "speed": 3 }, "TestScreen": {
        "clips": [ { "TestFade": { "end": 2, "track": "main", "animated": "Row" } }, { "TestFade": { "track": "main" } } ],
        "tracks": [ { "id": "main", "title": "Main" } ] }, "children": { "Row": {} } })");
    const TestScreen& screen = Open("Dialog");
    ASSERT_EQ(screen.clips.size(), 2u);
    EXPECT_EQ(screen.clips[0]->GetEnd(), 2);
    EXPECT_EQ(screen.GetSceneObject().FindComponent<other::TestFade>()->speed, 3);
    EXPECT_EQ(screen.clips[0]->animated, screen.GetSceneObject().FindChild("Row"));
    // Both clips must share one track instead of each getting its own copy.
    EXPECT_EQ(screen.clips[0]->track, screen.tracks[0]);
    EXPECT_EQ(screen.clips[1]->track, screen.tracks[0]);
    // The copied dialog has its own track, so changing it leaves the template alone.
    EXPECT_NE(screen.tracks[0], engine.resources.Load<TestScreen>("Dialog")->tracks[0]);
}

TEST_F(ResourcesTest, SharesAssetsAndTellsThemTheirLife) {
    // The log is static and may hold entries from earlier tests.
    TestSound::log.clear();
    Add("Click", R"({ "TestSound": { "volume": 0.5, "next": "Boom" } })");
    Add("Boom", R"({ "TestSound": { "next": "Click" } })");
    Add("Dialog", R"({ "TestScreen": { "sound": "Click" } })");
    const TestScreen& screen = Open("Dialog");
    // Copying the dialog doesn't copy the sound; all who use "Click" get the same asset.
    EXPECT_EQ(screen.sound, engine.resources.Load<TestSound>("Click"));
    EXPECT_EQ(screen.sound->next->next, screen.sound);
    // "Click" needs "Boom" and is finished after it. The way back from "Boom" must not start
    // loading "Click" again.
    EXPECT_EQ(TestSound::log, "+Boom +Click ");
    engine.resources.Unload("Click");
    // Unloading an asset turns the Refs to it null, even in copies that still exist.
    EXPECT_FALSE(screen.sound);
    EXPECT_EQ(TestSound::log, "+Boom +Click -Click ");
}

TEST_F(ResourcesTest, TellsEveryMistakeWithPlaceAndNearestName) {
    struct Case {
        const char* text;
        const char* error;
    };
    // Each text has one mistake. The number after "Bad.json" is the line in the text where it
    // stands, so the texts with a line break expect 2.
    const Case cases[] = {
        {R"({ "TestLabl": {} })", R"(Bad.json:1: unknown component "TestLabl"; did you mean "TestLabel"?)"},
        {"{ \"TestLabel\": {\n \"siez\": 3 } }",
         R"(Bad.json:2: unknown field of TestLabel "siez"; did you mean "size"?)"},
        {R"({ "TestLabel": { "size": "big" } })", R"(Bad.json:1: "size" wants a whole number, not a text)"},
        {R"({ "TestLabel": { "size": 3000000000 } })",
         R"(Bad.json:1: 3000000000 is too large or too small here)"},
        {R"({ "TestLabel": { "mood": "angry" } })",
         R"(Bad.json:1: unknown value "angry"; did you mean "Angry"?)"},
        {R"({ "TestLabel": { "tint": "#12" } })",
         R"(Bad.json:1: "#12" is no color; write "#rrggbb" or "#rrggbbaa")"},
        {R"({ "TestScreen": { "title": "Titel" }, "children": { "Title": {} } })",
         R"(Bad.json:1: unknown TestLabel "Titel"; did you mean "Title"?)"},
        {R"({ "TestScreen": { "title": "Title" }, "children": { "Title": {} } })",
         R"(Bad.json:1: "Title" has no TestLabel)"},
        {R"({ "TestScreen": { "row": "X" }, "children": { "A": { "children": { "X": {} } }, "B": { "children": { "X": {} } } } })",
         R"(Bad.json:1: several objects are called "X"; write a path)"},
        {R"({ "TestScreen": {}, "TestButton": { "click": "Clos" } })",
         R"(Bad.json:1: unknown method "Clos"; did you mean "Close"?)"},
        {R"({ "TestScreen": {}, "TestButton": { "click": { "method": "Close", "argument": 1 } } })",
         R"(Bad.json:1: "Close" doesn't take this argument)"},
        {R"({ "TestScreen": {}, "TestButton": { "click": { "method": "Count", "argument": 3000000000 } } })",
         R"(Bad.json:1: 3000000000 is too large or too small here)"},
        {R"({ "TestScreen": { "title": "." }, "TestLabel": {}, "children": { "Row": { "TestButton": {
             "click": { "method": "Press", "argument": "Bad" } } } } })",
         R"(Bad.json:2: "Bad" has no TestButton)"},
        {R"({ "TestScreen": { "clips": [ { "TestFad": {} } ] } })",
         R"(Bad.json:1: unknown kind of TestClip "TestFad"; did you mean "TestFade"?)"},
        {R"({ "TestScreen": { "clips": [ { "TestFade": { "track": "x" } } ] } })",
         R"(Bad.json:1: unknown id "x")"},
        {R"({ "layer": "Defalt" })", R"(Bad.json:1: unknown layer "Defalt"; did you mean "Default"?)"},
        {R"({ "extends": "God" })", R"(Bad.json:1: unknown template "God"; did you mean "Good"?)"},
        {R"({ "extends": "heroes/Knight" })", R"(Bad.json:1: "heroes/Knight" is no template)"},
        {R"({ "extends": "heroes" })", R"(Bad.json:1: "heroes" is no template)"},
        {R"({ "extends": "Good", "changes": { "Lst/Row": {} } })",
         R"(Bad.json:1: unknown child "Lst/Row"; did you mean "List/Row"?)"},
        {R"({ "extends": "Good", "changes": { "Lits": null } })",
         R"(Bad.json:1: unknown child "Lits"; did you mean "List"?)"},
        {R"({ "extends": "Good", "children": { "List": {} } })",
         R"(Bad.json:1: "List" is no new object; it belongs under "changes")"},
        {R"({ "extends": "Good", "children": [ { "name": "List" } ] })",
         R"(Bad.json:1: "List" is no new object; it belongs under "changes")"},
        {R"({ "extends": "Bye", "TestScreen": { "title": "Ttle" } })",
         R"(Bad.json:1: unknown TestLabel "Ttle"; did you mean "Title"?)"},
        {R"({ "TestLabel": { "fade": [[1]] } })",
         R"(Bad.json:1: this wants a list of time, value and tangents, not a list of 1)"},
        {R"({ "scale": [1, 2] })", R"(Bad.json:1: "scale" wants a number or a list of 3, not a list of 2)"},
        {R"({ "extends": "Bad" })", R"(Bad.json:1: "Bad" would extend itself)"},
        {R"({ "active": 1 })", R"(Bad.json:1: "active" wants true or false, not a whole number)"},
        {R"({ "TestLabel": {}, "TestLabel": {} })", R"(Bad.json:1: "TestLabel" stands here twice)"},
        {"{\n\"TestLabel\" {} }", "Bad.json:2: Missing a colon after a name of object member."},
    };
    // These give the cases something to extend or to confuse: "Good" is the nearest name to "God",
    // "Bye" passes on a Title, and "heroes" is an atlas and no template.
    Add("Good", R"({ "children": { "List": { "children": { "Row": {} } } } })");
    Add("Bye", R"({ "children": { "Title": { "TestLabel": {} } } })");
    Add("heroes", R"({ "SpriteAtlas": {} })");
    for (const auto& [text, error] : cases) {
        const ErrorLog log;
        // Replaces the text of the previous case. Its failed load must not be remembered.
        Add("Bad", text);
        EXPECT_EQ(engine.resources.Load<SceneObject>("Bad"), nullptr) << text;
        // Stops here if there is no error, because the next line reads the first one.
        ASSERT_EQ(log.errors.size(), 1u) << text;
        EXPECT_EQ(log.errors[0], error);
    }
    // A template that failed halfway must not leave objects behind.
    EXPECT_TRUE(engine.components.FindObjects("Bad", Loaded::TemplatesToo).empty());
}

TEST_F(ResourcesTest, FindsOnlyWhatIsPacked) {
    const auto folder = std::filesystem::path(testing::TempDir()) / "packed";
    std::filesystem::create_directories(folder / "UI");
    std::ofstream(folder / "UI" / "Title.json") << "{}";
    // This file does exist beside the folder, so "../secret" has to be refused for its path and
    // not because nothing is there.
    std::ofstream(folder.parent_path() / "secret.json") << "{}";
    engine.resources.AddFolder(folder.string());
    EXPECT_TRUE(engine.resources.Load<SceneObject>("UI/Title"));
    // Names must match exactly, also in upper and lower case, even where the file system wouldn't
    // care.
    for (const char* name : {"../secret", "/UI/Title", "UI/../UI/Title", "UI\\Title", "UI/title", ""})
        EXPECT_FALSE(engine.resources.Load<SceneObject>(name)) << name;
    std::filesystem::remove_all(folder);
}

TEST_F(ResourcesTest, ClipsSetFieldsByName) {
    auto& object = SceneObject::Create("object");
    auto& label = object.AddComponent<TestLabel>();
    // A path may lead to one part of a field; the other three parts of the tint keep their 1.
    FieldBinding(label, "tint.y").Set(0.25);
    // Numbers are cut off and not rounded for a whole-number field, so 7.9 becomes 7.
    FieldBinding(label, "size").Set(7.9);
    FieldBinding(label, "term").SetValue(std::string("NEW"));
    // For a field that is true or false, 0 means false.
    FieldBinding(label, "enabled").Set(0);
    FieldBinding(object, "active").Set(0);
    FieldBinding(object.GetTransform(), "position.x").Set(3);
    EXPECT_EQ(label.tint, glm::vec4(1, 0.25, 1, 1));
    EXPECT_EQ(label.size, 7);
    EXPECT_EQ(label.term, "NEW");
    EXPECT_FALSE(label.IsEnabled());
    EXPECT_FALSE(object.IsActiveInHierarchy());
    EXPECT_EQ(object.GetTransform().GetPosition().x, 3);
    EXPECT_THROW(FieldBinding(label, "siz"), std::invalid_argument);
    // A text field takes no number through Set; texts go through SetValue.
    EXPECT_THROW(FieldBinding(label, "term").Set(1), std::invalid_argument);
}

TEST_F(ResourcesTest, AnEndingSceneMayLoadOrUnloadOthers) {
    Add("Scenes/Home", R"({ "children": { "Home": {} } })");
    Add("Scenes/Battle", R"({ "children": { "Battle": {} } })");
    const auto replace = [&](std::function<void(Probe&)> atEnd) {
        // The Probe runs atEnd when its object is destroyed, which happens while "Battle" is
        // taking the place of the old scene.
        SceneObject::Create("old").AddComponent<Probe>().On("destroyed", std::move(atEnd));
        return engine.scenes.Load("Battle");
    };
    // The inner Load wins: the outer one gives up and returns null, and "Home" is the only scene
    // left.
    EXPECT_EQ(replace([&](Probe&) { engine.scenes.Load("Home"); }), nullptr);
    ASSERT_EQ(engine.scenes.GetAll().size(), 1u);
    EXPECT_EQ(engine.scenes.GetLast().GetName(), "Home");
    EXPECT_EQ(replace([&](Probe&) { engine.scenes.Unload(engine.scenes.GetLast()); }), nullptr);
    // GetLast can be called even after the last scene was unloaded, and then gives one without
    // objects.
    EXPECT_TRUE(engine.scenes.GetLast().GetRoots().empty());
}

TEST_F(ResourcesTest, LoadsScenesInPlaceOfOthersOrBesideThem) {
    Add("Scenes/Battle",
        R"({ "children": { "Field": { "TestScreen": { "row": "Light" } }, "Light": { "Probe": {} } } })");
    const Ref<SceneObject> old = &SceneObject::Create("old");
    const Ref<SceneObject> kept = &SceneObject::Create("kept");
    // Takes the object out of the fate of its scene, so it survives the replacement below.
    engine.scenes.Keep(*kept);
    EXPECT_EQ(engine.scenes.Load("None"), nullptr);
    // A scene that can't be found must leave the present one untouched.
    EXPECT_TRUE(old);

    Scene* scene = engine.scenes.Load("Battle", SceneMode::Beside);
    EXPECT_EQ(engine.scenes.GetAll().size(), 2u);
    EXPECT_EQ(&engine.scenes.GetLast(), scene);
    ASSERT_EQ(scene->GetRoots().size(), 2u);
    // References also work between the roots of one scene.
    EXPECT_EQ(scene->GetRoots()[0]->FindComponent<TestScreen>()->row, scene->GetRoots()[1].get());

    const Ref<SceneLoad> load = engine.scenes.LoadOverFrames("Battle");
    // Loading over frames has only begun here, so the old scene stays until later steps finish it.
    EXPECT_LT(load->GetProgress(), 1);
    EXPECT_TRUE(old);
    // At most 100 steps are made, so a load that never ends fails the checks below instead of
    // hanging the test.
    for (int i = 0; i < 100 && load && load->GetProgress() < 1; ++i) engine.Step(0.01f);
    EXPECT_TRUE(load->GetScene());
    EXPECT_FALSE(old);
    EXPECT_TRUE(kept);
    // The new scene replaced both earlier ones, the first and the one loaded beside it.
    EXPECT_EQ(engine.scenes.GetAll().size(), 1u);
    engine.scenes.Unload(engine.scenes.GetLast());
    EXPECT_TRUE(engine.scenes.GetLast().GetRoots().empty());
}

}  // namespace
}  // namespace engine
