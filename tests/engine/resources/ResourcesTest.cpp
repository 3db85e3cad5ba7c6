#include "engine/resources/Resources.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>

#include "engine/Probe.h"
#include "engine/scene/UiEvent.h"
#include "engine/types/DefineType.h"
#include "engine/types/FieldBinding.h"

namespace engine {
namespace {

enum class Mood { Calm, Angry };
BOOST_DESCRIBE_ENUM(Mood, Calm, Angry)

struct Entry {
    std::string id;
    Ref<SceneObject> target;
};
BOOST_DESCRIBE_STRUCT(Entry, (), (id, target))

struct Talker {
    virtual ~Talker() = default;
    virtual int Talk() const = 0;
};

class Track : public Object {
public:
    std::string title;
    ENGINE_CLASS(Track, (Object), (title))
};
ENGINE_TYPE(Track);

class Clip : public Object {
public:
    virtual float GetEnd() const = 0;
    std::shared_ptr<Track> track;
    Ref<SceneObject> animated;
    ENGINE_CLASS(Clip, (Object), (track, animated))
};
ENGINE_TYPE(Clip);

class Fade : public Clip {
public:
    float GetEnd() const override { return end; }
    float end = 0;
    ENGINE_CLASS(Fade, (Clip), (end))
};
ENGINE_TYPE(Fade);

class Sound : public Asset {
public:
    float volume = 1;
    Ref<Sound> next;
    static inline std::string log;

private:
    void OnLoaded() override { log += "+" + GetName() + ' '; }
    void OnUnloaded() override { log += "-" + GetName() + ' '; }
    ENGINE_CLASS(Sound, (Asset), (volume, next))
};
ENGINE_TYPE(Sound);

class Label : public Component, public Talker {
public:
    int Talk() const override { return size; }
    std::string term;
    int size = 20;
    glm::vec4 tint{1};
    Mood mood = Mood::Calm;
    ENGINE_CLASS(Label, (Component, Talker), (term, size, tint, mood))
};
ENGINE_TYPE(Label);

class Button : public Component {
public:
    UiEvent click;
    ENGINE_CLASS(Button, (Component), (click))
};
ENGINE_TYPE(Button);

class Screen : public Component {
public:
    Ref<Label> title;
    Ref<Talker> talker;
    Ref<Sound> sound;
    Ref<SceneObject> row;
    std::vector<Entry> entries;
    std::map<Mood, Ref<Button>> buttons;
    std::vector<std::shared_ptr<Clip>> clips;
    std::vector<std::shared_ptr<Track>> tracks;
    std::string log;

private:
    void Close() { log += "close "; }
    void Show() { log += "show "; }
    void Show(bool animated) { log += animated ? "show1 " : "show0 "; }
    void Scroll(float by) { log += "scroll" + std::to_string(static_cast<int>(by * 10)) + ' '; }
    void Pick(SceneObject* object) { log += object->name + ' '; }

    ENGINE_CLASS(Screen, (Component), (title, talker, sound, row, entries, buttons, clips, tracks),
                 (Close, (void())Show, (void(bool))Show, Scroll, Pick))
};
ENGINE_TYPE(Screen);

struct ResourcesTest : testing::Test {
    Engine engine;

    void Add(std::string name, std::string text) {
        engine.resources.Add(std::move(name), [text = std::move(text)] { return text; });
    }
    Screen& Open(const char* name) { return Instantiate(engine.resources.Load<Screen>(name)); }
};

TEST_F(ResourcesTest, ReadsATemplateThatExtendsAnother) {
    Add("Dialog", R"({
        "Screen": { "title": "Title" },
        "children": {
            "Title": { "Label": { "size": 30, "term": "NONE" }, "position": [0, 5, 0] },
            "Close": { "Button": { "click": "Close" }, "children": { "Icon": {} } },
            "Hint": {} } })");
    Add("UI/Settings", R"({
        "extends": "Dialog",
        "Screen": { "talker": "Title", "row": "Row", "buttons": { "Angry": "Close" },
                    "entries": [ { "id": "a", "target": "Close/Icon" }, "b" ] },
        // What is not said stays.
        "children": {
            "Title": { "Label": "SETTINGS/TITLE", "active": false },
            "Hint": null,
            "Second": "Row", } })");
    Add("Row", R"({ "Label": { "tint": "#ff000080", "mood": "Angry" }, "rotation": 90 })");

    Screen& screen = Open("UI/Settings");
    SceneObject& root = screen.GetSceneObject();
    EXPECT_EQ(root.name, "Settings");
    ASSERT_EQ(root.GetChildren().size(), 3u);
    EXPECT_EQ(screen.title->term, "SETTINGS/TITLE");
    EXPECT_EQ(screen.title->size, 30);
    EXPECT_EQ(&screen.title->GetSceneObject(), root.FindChild("Title"));
    EXPECT_FALSE(root.FindChild("Title")->IsActive());
    EXPECT_EQ(root.FindChild("Title")->GetTransform().GetLocalPosition().y, 5);
    EXPECT_EQ(screen.talker->Talk(), 30);
    EXPECT_EQ(screen.entries[0].target, root.FindChild("Close/Icon"));
    EXPECT_EQ(screen.entries[1].id, "b");
    EXPECT_EQ(&screen.buttons[Mood::Angry]->GetSceneObject(), root.FindChild("Close"));
    EXPECT_TRUE(screen.row->IsTemplate());
    const Label* row = root.FindChild("Second")->FindComponent<Label>();
    EXPECT_EQ(row->mood, Mood::Angry);
    EXPECT_NEAR(row->tint.a, 0.5f, 0.01f);
    EXPECT_NEAR(root.FindChild("Second")->GetTransform().GetLocalRotation().z, 0.7071f, 1e-3f);

    screen.buttons[Mood::Angry]->click();
    EXPECT_EQ(screen.log, "close ");
}

TEST_F(ResourcesTest, ChangesOfALoadedTemplateShowInLaterCopies) {
    Add("Row", R"({ "Probe": "row", "children": { "Inner": {} } })");
    auto* source = engine.resources.Load<SceneObject>("Row");
    EXPECT_EQ(engine.resources.Load<SceneObject>("Row"), source);
    Probe::TakeLog();
    source->FindComponent<Probe>()->label = "changed";
    engine.Step(0.04f);
    EXPECT_EQ(Probe::TakeLog(), "");
    const Probe& copy = Instantiate(source->FindComponent<Probe>());
    EXPECT_EQ(Probe::TakeLog(), "changed.loaded changed.created changed.enabled ");
    EXPECT_EQ(Instantiate(&copy, &copy.GetSceneObject()).GetSceneObject().GetPath(), "Row/Row");
    EXPECT_EQ(engine.components.FindObjects("Inner").size(), 2u);
    EXPECT_EQ(engine.components.FindObjects("Inner", Loaded::TemplatesToo).size(), 3u);
    EXPECT_THROW(Instantiate(engine.resources.Load<SceneObject>("None")), std::invalid_argument);
}

TEST_F(ResourcesTest, WiresCallsWithArgumentsAndRunsThemBeforeAddedOnes) {
    Add("Dialog", R"({ "Screen": {}, "children": { "Row": { "Button": { "click": [
        { "method": "Show" }, { "method": "Show", "argument": true }, { "method": "Screen.Scroll", "argument": 1.5 },
        { "target": "Dialog", "method": "Pick", "argument": "Row" }, { "method": "Scroll", "argument": 2 } ] } } } })");
    Screen& screen = Open("Dialog");
    auto& click = screen.GetSceneObject().GetChildren()[0]->FindComponent<Button>()->click;
    click.Add(&screen, [&] { screen.log += "added"; });
    click();
    EXPECT_EQ(screen.log, "show show1 scroll15 Row scroll20 added");
    // A button may end its dialog.
    click.Add(&screen, [&] { DestroyNow(&screen.GetSceneObject()); });
    click.Add(&screen, [&] { screen.log = "after the end"; });
    click();
    EXPECT_NE(screen.log, "after the end");
}

TEST_F(ResourcesTest, CopiesSharedObjectsOfAList) {
    Add("Dialog", R"({ "Screen": {
        "clips": [ { "Fade": { "end": 2, "track": "main", "animated": "Row" } }, { "Fade": { "track": "main" } } ],
        "tracks": [ { "id": "main", "title": "Main" } ] }, "children": { "Row": {} } })");
    const Screen& screen = Open("Dialog");
    ASSERT_EQ(screen.clips.size(), 2u);
    EXPECT_EQ(screen.clips[0]->GetEnd(), 2);
    EXPECT_EQ(screen.clips[0]->animated, screen.GetSceneObject().FindChild("Row"));
    EXPECT_EQ(screen.clips[0]->track, screen.tracks[0]);
    EXPECT_EQ(screen.clips[1]->track, screen.tracks[0]);
    EXPECT_NE(screen.tracks[0], engine.resources.Load<Screen>("Dialog")->tracks[0]);
}

TEST_F(ResourcesTest, SharesAssetsAndTellsThemTheirLife) {
    Sound::log.clear();
    Add("Click", R"({ "Sound": { "volume": 0.5, "next": "Boom" } })");
    Add("Boom", R"({ "Sound": { "next": "Click" } })");
    Add("Dialog", R"({ "Screen": { "sound": "Click" } })");
    const Screen& screen = Open("Dialog");
    EXPECT_EQ(screen.sound, engine.resources.Load<Sound>("Click"));
    EXPECT_EQ(screen.sound->next->next, screen.sound);
    EXPECT_EQ(Sound::log, "+Boom +Click ");
    engine.resources.Unload("Click");
    EXPECT_FALSE(screen.sound);
    EXPECT_EQ(Sound::log, "+Boom +Click -Click ");
}

TEST_F(ResourcesTest, TellsEveryMistakeWithPlaceAndNearestName) {
    struct Case {
        const char* text;
        const char* error;
    };
    const Case cases[] = {
        {R"({ "Labl": {} })", R"(Bad.json:1: unknown component "Labl"; did you mean "Label"?)"},
        {"{ \"Label\": {\n \"siez\": 3 } }",
         R"(Bad.json:2: unknown field of Label "siez"; did you mean "size"?)"},
        {R"({ "Label": { "size": "big" } })", R"(Bad.json:1: "size" wants a whole number, not a text)"},
        {R"({ "Label": { "size": 3000000000 } })",
         R"(Bad.json:1: 3000000000 is too large or too small here)"},
        {R"({ "Label": { "mood": "angry" } })",
         R"(Bad.json:1: unknown value "angry"; did you mean "Angry"?)"},
        {R"({ "Label": { "tint": "#12" } })",
         R"(Bad.json:1: "#12" is no colour; write "#rrggbb" or "#rrggbbaa")"},
        {R"({ "Screen": { "title": "Titel" }, "children": { "Title": {} } })",
         R"(Bad.json:1: unknown Label "Titel"; did you mean "Title"?)"},
        {R"({ "Screen": { "title": "Title" }, "children": { "Title": {} } })",
         R"(Bad.json:1: "Title" has no Label)"},
        {R"({ "Screen": { "row": "X" }, "children": { "A": { "children": { "X": {} } }, "B": { "children": { "X": {} } } } })",
         R"(Bad.json:1: several objects are called "X"; write a path)"},
        {R"({ "Screen": {}, "Button": { "click": "Clos" } })",
         R"(Bad.json:1: unknown method "Clos"; did you mean "Close"?)"},
        {R"({ "Screen": {}, "Button": { "click": { "method": "Close", "argument": 1 } } })",
         R"(Bad.json:1: "Close" doesn't take this argument)"},
        {R"({ "Screen": { "clips": [ { "Fad": {} } ] } })",
         R"(Bad.json:1: unknown kind of Clip "Fad"; did you mean "Fade"?)"},
        {R"({ "Screen": { "clips": [ { "Fade": { "track": "x" } } ] } })", R"(Bad.json:1: unknown id "x")"},
        {R"({ "extends": "God" })", R"(Bad.json:1: unknown template "God"; did you mean "Good"?)"},
        {R"({ "extends": "Bad" })", R"(Bad.json:1: "Bad" would extend itself)"},
        {R"({ "active": 1 })", R"(Bad.json:1: "active" wants true or false, not a whole number)"},
        {R"({ "Label": {}, "Label": {} })", R"(Bad.json:1: "Label" stands here twice)"},
        {"{\n\"Label\" {} }", "Bad.json:2: Missing a colon after a name of object member."},
    };
    Add("Good", "{}");
    for (const auto& [text, error] : cases) {
        const ErrorLog log;
        Add("Bad", text);
        EXPECT_EQ(engine.resources.Load<SceneObject>("Bad"), nullptr) << text;
        ASSERT_EQ(log.errors.size(), 1u) << text;
        EXPECT_EQ(log.errors[0], error);
    }
    EXPECT_TRUE(engine.components.FindObjects("Bad", Loaded::TemplatesToo).empty());
}

TEST_F(ResourcesTest, FindsOnlyWhatIsPacked) {
    const auto folder = std::filesystem::path(testing::TempDir()) / "packed";
    std::filesystem::create_directories(folder / "UI");
    std::ofstream(folder / "UI" / "Title.json") << "{}";
    std::ofstream(folder.parent_path() / "secret.json") << "{}";
    engine.resources.AddFolder(folder.string());
    EXPECT_TRUE(engine.resources.Load<SceneObject>("UI/Title"));
    for (const char* name : {"../secret", "/UI/Title", "UI/../UI/Title", "UI\\Title", "UI/title", ""})
        EXPECT_FALSE(engine.resources.Load<SceneObject>(name)) << name;
    std::filesystem::remove_all(folder);
}

TEST_F(ResourcesTest, ClipsSetFieldsByName) {
    auto& object = SceneObject::Create("object");
    auto& label = object.AddComponent<Label>();
    FieldBinding(label, "tint.y").Set(0.25);
    FieldBinding(label, "size").Set(7.9);
    FieldBinding(label, "term").SetValue(std::string("NEW"));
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
    EXPECT_THROW(FieldBinding(label, "term").Set(1), std::invalid_argument);
}

TEST_F(ResourcesTest, LoadsScenesInPlaceOfOthersOrBesideThem) {
    Add("Scenes/Battle",
        R"({ "children": { "Field": { "Screen": { "row": "Light" } }, "Light": { "Probe": {} } } })");
    const Ref<SceneObject> old = &SceneObject::Create("old");
    const Ref<SceneObject> kept = &SceneObject::Create("kept");
    engine.scenes.Keep(*kept);
    EXPECT_EQ(engine.scenes.Load("None"), nullptr);
    EXPECT_TRUE(old);

    Scene* scene = engine.scenes.Load("Battle", SceneMode::Beside);
    EXPECT_EQ(engine.scenes.GetAll().size(), 2u);
    EXPECT_EQ(&engine.scenes.GetLast(), scene);
    ASSERT_EQ(scene->GetRoots().size(), 2u);
    EXPECT_EQ(scene->GetRoots()[0]->FindComponent<Screen>()->row, scene->GetRoots()[1].get());

    const Ref<SceneLoad> load = engine.scenes.LoadOverFrames("Battle");
    EXPECT_LT(load->GetProgress(), 1);
    EXPECT_TRUE(old);
    for (int i = 0; i < 100 && load && load->GetProgress() < 1; ++i) engine.Step(0.01f);
    EXPECT_TRUE(load->GetScene());
    EXPECT_FALSE(old);
    EXPECT_TRUE(kept);
    EXPECT_EQ(engine.scenes.GetAll().size(), 1u);
    engine.scenes.Unload(engine.scenes.GetLast());
    EXPECT_TRUE(engine.scenes.GetLast().GetRoots().empty());
}

}  // namespace
}  // namespace engine
