/*
 * Checks components that fill or switch child objects: a pool, a list, a boss shown as a figure or
 * a picture, toggles with two faces, and an avatar. The boss is a template that refers to others
 * by name, so the constructor adds them all before a test loads it. What is visible is read from
 * the active flags of the children, since hidden ones stay in the scene.
 */
#include "ui/UiTest.h"
#include "ui/controls/TwoFaceToggle.h"
#include "ui/figures/AvatarImage.h"
#include "ui/figures/BossThumbnail.h"
#include "ui/lists/ObjectPool.h"
#include "ui/lists/UISimpleList.h"

namespace ui {
namespace {

// Shows pictures of bosses in a list.
struct ListsTest : UiTest {
    ListsTest() {
        Add("Sprites", R"({ "NamedSprites": { "sprites": [] } })");
        // Golem is the one name with a figure. The arm of that figure starts inactive, which shows
        // whether colours reach hidden parts too.
        Add("Figures",
            R"({ "NamedTemplates": { "templates": [{ "id": "Golem", "template_": "Figure" }] } })");
        Add("Figure", R"({ "Image": {}, "children": { "Arm": { "active": false, "Image": {} } } })");
        Add("Boss",
            R"({ "BossThumbnail": { "sprites": "Sprites", "skeletons": "Figures", "staticImage": "Picture", "skeletonContainer": "Body" },
            "children": { "Picture": { "Image": {} }, "Body": {} } })");
    }
    // Each active child needs a BossThumbnail, as the search result is used unchecked. The names
    // come in the order of the children.
    static std::string Names(const engine::SceneObject& parent) {
        std::string names;
        for (const auto& child : parent.GetChildren())
            if (child->IsActive()) names += child->FindComponent<BossThumbnail>()->GetModel().name + ' ';
        return names;
    }

    const BossThumbnail& GetOriginal() { return *engine.resources.Load<BossThumbnail>("Boss"); }
};

TEST_F(ListsTest, APoolShowsEachItemOnce) {
    auto& pool = Make<ObjectPool>(R"({ "ObjectPool": {} })");
    const engine::SceneObject& list = pool.GetSceneObject();
    std::vector<BossThumbnailModel> models{{"A"}, {"B"}, {"C"}};
    pool.Sync(GetOriginal(), models);
    EXPECT_EQ(Names(list), "A B C ");
    models = {{"D"}};
    const auto views = pool.Sync(GetOriginal(), models);
    EXPECT_EQ(Names(list), "D ");
    // One view shows D and the other two are hidden for later use, so there are still three
    // children.
    EXPECT_EQ(list.GetChildren().size(), 3);
    // A view may be destroyed without the pool being told. The pool then has to reuse the two that
    // are left and make one more.
    engine::DestroyNow(&views[0]->GetSceneObject());
    models = {{"E"}, {"F"}, {"G"}};
    pool.Sync(GetOriginal(), models);
    EXPECT_EQ(Names(list), "E F G ");
    EXPECT_EQ(list.GetChildren().size(), 3);
}

TEST_F(ListsTest, AContentIsAsHighAsItsItems) {
    const auto& list = Make<UISimpleList>(R"({ "rect": "center 200 300", "ScrollView": { "content": "Rows" },
        "UISimpleList": { "scrollRect": ".", "content": "Rows", "itemsCount": 7, "itemSize": 90 },
        "children": { "Rows": { "rect": "top 10" } } })");
    const auto& rows =
        static_cast<engine::RectTransform&>(list.GetSceneObject().FindChild("Rows")->GetTransform());
    // 7 items of 90 make 630, which replaces the height of 10 from the description. The width is
    // that of the list.
    EXPECT_EQ(rows.GetSize(), glm::vec2(200, 630));
}

TEST_F(ListsTest, ABossIsAFigureOrAPicture) {
    auto& boss = engine::Instantiate(&GetOriginal(), &canvas);
    boss.Populate({"Golem", {1, 0, 0, 0.5f}});
    const engine::SceneObject& object = boss.GetSceneObject();
    EXPECT_FALSE(object.FindChild("Picture")->IsActive());
    // The description of the boss has no CanvasGroup, so one is added at run time.
    EXPECT_EQ(object.FindComponent<engine::CanvasGroup>()->GetAlpha(), 0.5f);
    const auto& figure = *object.FindChild("Body")->GetChildren().at(0);
    EXPECT_EQ(figure.FindChild("Arm")->FindComponent<engine::Image>()->GetColor(),
              engine::Color(1, 0, 0, 0.5f));
    // The third field asks for the picture even though a figure exists under this name.
    boss.Populate({"Golem", engine::white, true});
    EXPECT_TRUE(object.FindChild("Picture")->IsActive());
    EXPECT_FALSE(object.FindChild("Body")->IsActive());
}

TEST_F(ListsTest, AFaceGivesWayToTheOther) {
    for (const char* kind : {"ToggleWithFade", "ToggleWithRotate"}) {
        SCOPED_TRACE(kind);
        auto& toggle =
            Make<TwoFaceToggle>(std::string(R"({ ")") + kind + R"(": { "control1": "A", "control2": "B" },
            "children": { "A": { "rect": "fill", "CanvasGroup": {} }, "B": { "rect": "fill", "CanvasGroup": {} } } })");
        const auto seen = [&] {
            std::string names;
            for (const auto& child : toggle.GetSceneObject().GetChildren())
                if (child->IsActive()) names += child->name;
            return names;
        };
        const engine::Event<> done(nullptr, [this] { log += "done "; });
        // A change without animation calls no event: the log is still empty further down.
        toggle.SetMode(false, false, done);
        EXPECT_EQ(seen(), "A");
        toggle.SetMode(true, true, done);
        // Repeating a call while its change is running must not lead to a second event.
        toggle.SetMode(true, true, done);
        Wait(0.05f);
        // While a card turns over, only the face at the front is visible.
        EXPECT_EQ(seen(), std::string_view(kind) == "ToggleWithFade" ? "AB" : "A");
        EXPECT_EQ(TakeLog(), "");
        // Turning back halfway doesn't wait for an animation: the event comes once and A is alone
        // again at once.
        toggle.SetMode(false, true, done);
        EXPECT_EQ(TakeLog(), "done ");
        EXPECT_EQ(seen(), "A");
        toggle.SetMode(true, true, done);
        // An instant change drops the running animation together with its event, so nothing is
        // logged even half a second later.
        toggle.SetMode(false, false, done);
        Wait(0.5f);
        EXPECT_EQ(TakeLog(), "");
        EXPECT_EQ(seen(), "A");
    }
}

TEST_F(ListsTest, AnUnknownAvatarIsTheFirst) {
    auto& avatar = Make<AvatarImage>(R"({ "AvatarImage": {}, "children": { "Orc": {}, "Elf": {} } })");
    const engine::SceneObject& object = avatar.GetSceneObject();
    avatar.SetAvatar("Elf");
    EXPECT_FALSE(object.FindChild("Orc")->IsActive());
    // No child has this name, so the first child is shown, and the Elf chosen before has to go.
    avatar.SetAvatar("Dwarf");
    EXPECT_TRUE(object.FindChild("Orc")->IsActive());
    EXPECT_FALSE(object.FindChild("Elf")->IsActive());
}

}  // namespace
}  // namespace ui
