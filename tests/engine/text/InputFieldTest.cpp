/*
 * Drives an InputField through a whole Engine with made-up window events and checks its text,
 * events, caret and height. Type, Press and Tap queue input and then run the engine by a step, so
 * that the field has seen it when they return. The fixture's listeners write changes and endings
 * into events, and TakeEvents empties it, so a check sees just what happened since the one before.
 * Tests that need several lines load a second resource that extends the first.
 */
#include "engine/text/InputField.h"

#include <gtest/gtest.h>

#include "engine/Probe.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/input/Input.h"
#include "engine/input/Raycasters.h"
#include "engine/resources/Resources.h"

namespace engine {
namespace {

using Kind = WindowEvent::Kind;

constexpr int leftKey = 0x40000050, upKey = 0x40000052;

// A field of 200 x 50 units in the middle of a canvas of 400 x 400 pixels.
class InputFieldTest : public testing::Test {
protected:
    // Screen and reference size agree, so a unit is a pixel. The field covers x from 100 to 300
    // and y from 175 to 225. Its label is 5 units smaller on each side and covers x from 105 to
    // 295. The places used in the tests follow from this.
    InputFieldTest() {
        engine.referenceSize = {400, 400};
        engine.SetScreen({.width = 400, .height = 400});
        engine.resources.Add("Field", [] {
            return R"({
                "rect": "center 200 50", "Image": {},
                "InputField": { "label": "Label", "placeholder": "Hint", "maxHeight": 120 },
                "children": {
                    "Hint": { "rect": "fill", "Text": "Your name" },
                    "Label": { "rect": "fill 5", "Text": { "size": 30 } }
                } })";
        });
        SceneObject& canvas = SceneObject::Create("Canvas");
        canvas.AddComponent<Canvas>();
        canvas.AddComponent<CanvasRaycaster>();
        field = &Instantiate(engine.resources.Load<InputField>("Field"), &canvas);
        field->changed.Add(nullptr, [this](const std::string& text) { events += text + ";"; });
        field->ended.Add(nullptr, [this](const std::string& text) { events += "end " + text + ";"; });
    }

    void Type(const std::string& text) {
        engine.input.Add({.kind = Kind::Text, .text = text});
        engine.Step(0.02f);
    }
    void Press(int key) {
        engine.input.Add({.kind = Kind::KeyDown, .key = key});
        engine.input.Add({.kind = Kind::KeyUp, .key = key});
        engine.Step(0.02f);
    }
    void Tap(const glm::vec2& place) {
        for (const Kind kind : {Kind::PointerDown, Kind::PointerUp}) {
            engine.input.Add({.kind = kind, .position = place});
            engine.Step(0.02f);
        }
    }
    std::string TakeEvents() { return std::exchange(events, {}); }

    Engine engine;
    InputField* field;
    std::string events;
};

TEST_F(InputFieldTest, IsEditedFromATapUntilAnother) {
    // Nothing is being edited yet, so this text must leave no trace in the events below.
    Type("lost");
    Tap({200, 200});
    EXPECT_TRUE(field->IsBeingEdited());
    const SceneObject& hint = *field->GetSceneObject().FindChild("Hint");
    EXPECT_TRUE(hint.IsActive());
    Type("a");
    Type("bé");
    // Key 8 is the backspace. It has to remove é whole, though that takes two bytes in UTF-8.
    Press(8);
    EXPECT_EQ(TakeEvents(), "a;abé;ab;");
    EXPECT_FALSE(hint.IsActive());
    EXPECT_EQ(field->GetLabel()->GetText(), "ab");
    // This is inside the field but left of the label, so the caret goes before the first letter.
    Tap({103, 200});
    Type("<b>");
    EXPECT_EQ(TakeEvents(), "<b>ab;");
    Tap({10, 10});
    EXPECT_EQ(TakeEvents(), "end <b>ab;");
    EXPECT_FALSE(field->IsBeingEdited());
    field->Activate();
    // In a field of one line, Enter ends the editing. The text is the same as before, so no change
    // is reported.
    Press(13);
    EXPECT_EQ(TakeEvents(), "end <b>ab;");
    field->SetText("x");
    EXPECT_EQ(TakeEvents(), "x;");
}

TEST_F(InputFieldTest, AsksItsValidatorForEachCharacter) {
    field->SetValidator([](std::u32string_view text, size_t place, char32_t character) -> char32_t {
        if (character >= '0' && character <= '9') return U'\0';
        // Turns the first letter into a capital: 'j' is 106, and 106 - 32 is 74, 'J'.
        return place == 0 && text.empty() ? character - 32 : character;
    });
    field->Activate();
    Type("j1ohn");
    Type("7");
    // Several characters typed at once give one event, and a text that is refused as a whole gives
    // none.
    EXPECT_EQ(TakeEvents(), "John;");
}

TEST_F(InputFieldTest, AnswersOnlyWhileItMay) {
    field->SetInteractable(false);
    Tap({200, 200});
    EXPECT_FALSE(field->IsBeingEdited());
    field->SetInteractable(true);
    Tap({200, 200});
    EXPECT_TRUE(field->IsBeingEdited());
    field->GetSceneObject().AddComponent<CanvasGroup>().SetInteractable(false);
    // The group is given a step to take effect, whereas hiding the object below has to end the
    // editing at once.
    engine.Step(0.02f);
    EXPECT_FALSE(field->IsBeingEdited());
    EXPECT_EQ(TakeEvents(), "end ;");
    field->GetSceneObject().FindComponent<CanvasGroup>()->SetInteractable(true);

    // A field that is activated while it is hidden is edited as soon as it is shown.
    field->GetSceneObject().SetActive(false);
    field->Activate();
    EXPECT_FALSE(field->IsBeingEdited());
    field->GetSceneObject().SetActive(true);
    EXPECT_TRUE(field->IsBeingEdited());
    field->GetSceneObject().SetActive(false);
    EXPECT_FALSE(field->IsBeingEdited());
    EXPECT_EQ(TakeEvents(), "end ;");
}

TEST_F(InputFieldTest, KeepsTheCaretInSight) {
    field->Activate();
    const auto caretPlace = [&] {
        const Text& label = *field->GetLabel();
        const auto caret = label.GetSceneObject().FindChild("Cursor")->FindComponent<TextCursor>();
        const auto vertices = caret->GetRenderer().mesh.GetVertices();
        // Without vertices no caret is drawn. Otherwise the last vertex gives its place on the
        // canvas.
        return vertices.empty() ? -1 : label.GetTransform().ToWorld(vertices.back().position).x;
    };
    Type("a long text that has no room");
    EXPECT_NEAR(caretPlace(), 295, 3);
    // The text has 28 characters, so this brings the caret to its start, and the label must scroll
    // back until it shows at the left edge, 105.
    for (int i = 0; i < 28; ++i) Press(leftKey);
    EXPECT_NEAR(caretPlace(), 105, 3);
    Tap({10, 10});
    EXPECT_EQ(caretPlace(), -1);
}

// The label may be destroyed by any hook or event of the field.
TEST_F(InputFieldTest, GoesOnWhenItsLabelIsTakenAway) {
    engine.resources.Add("Chat", [] {
        return R"({ "extends": "Field", "InputField": { "multiLine": true },
            "changes": { "Label": { "Probe": {} }, "Hint": { "Probe": {} } } })";
    });
    using Prepare = void (*)(InputField & field, const std::function<void(const char*, const char*)>& endIn);
    // Each entry makes the label vanish at another moment: in a hook of a child, on activation or
    // on a change of height. The last two destroy only the Text component and leave its object.
    const Prepare moments[] = {
        [](InputField&, const auto& endIn) { endIn("Label", "rectSizeChanged"); },
        [](InputField&, const auto& endIn) { endIn("Hint", "disabled"); },
        [](InputField& field, const auto&) {
            field.activated.Add(&field, [&field] { DestroyNow(&field.GetLabel()->GetSceneObject()); });
        },
        [](InputField& field, const auto&) {
            field.activated.Add(&field, [&field] { DestroyNow(field.GetLabel()); });
        },
        [](InputField& field, const auto&) {
            field.heightChanged.Add(&field, [&field](float) { DestroyNow(field.GetLabel()); });
        },
    };
    const ErrorLog log;
    for (const Prepare& prepare : moments) {
        SceneObject& shelf = SceneObject::Create("Shelf", field->GetSceneObject().GetParent());
        // The chat stays inactive with its shelf, so probes and listeners are in place before it
        // is first shown.
        shelf.SetActive(false);
        InputField& chat = Instantiate(engine.resources.Load<InputField>("Chat"), &shelf);
        prepare(chat, [&chat](const char* child, const char* hook) {
            auto* probe = chat.GetSceneObject().FindChild(child)->FindComponent<Probe>();
            probe->On(hook, [&chat](Probe&) {
                // The hook may run again after the label is gone.
                if (Text* label = chat.GetLabel()) DestroyNow(&label->GetSceneObject());
            });
        });
        shelf.SetActive(true);
        Tap({200, 200});
        Type("two words that wrap around, again and again");
        chat.GetRect().SetSize(0, 100);
        for (const int key : {8, upKey, 13}) Press(key);
        Tap({200, 200});
        // Confirms that the prepared moment was reached; otherwise the round would have shown
        // nothing.
        EXPECT_FALSE(chat.GetLabel()) << "moment " << &prepare - moments;
        DestroyNow(&shelf);
    }
    // A new field adds the cursor to its label, whose hook destroys the label here.
    SceneObject& object = SceneObject::Create("Late", field->GetSceneObject().GetParent());
    SceneObject& label = SceneObject::Create("Label", &object);
    label.AddComponent<Text>();
    label.AddComponent<Probe>().On("childrenChanged", [&](Probe&) { DestroyNow(&label); });
    auto& late = object.AddComponent<InputField>();
    EXPECT_FALSE(late.GetLabel());
    late.Activate();
    Type("lost");
    EXPECT_EQ(log.errors, std::vector<std::string>());
}

TEST_F(InputFieldTest, GrowsWithItsLines) {
    engine.resources.Add("Chat",
                         [] { return R"({ "extends": "Field", "InputField": { "multiLine": true } })"; });
    // From here on field means the new one, which the fixture's listeners are not attached to.
    field = &Instantiate(engine.resources.Load<InputField>("Chat"), field->GetSceneObject().GetParent());
    std::vector<float> heights;
    field->heightChanged.Add(nullptr, [&](float height) { heights.push_back(height); });
    field->Activate();
    Type("one");
    EXPECT_TRUE(heights.empty());
    Press(13);
    ASSERT_EQ(heights.size(), 1u);
    // After Enter the label holds two lines, so half its preferred height is one line. The 10
    // added below is the margin of 5 above and below the label.
    const float line = field->GetLabel()->GetPreferredSize(1) / 2;
    EXPECT_NEAR(heights[0], 2 * line + 10, 0.1f);
    Type("two words that wrap around, again and again");
    // The wrapped text needs more room, but maxHeight stops the growth.
    EXPECT_EQ(heights.back(), 120);
    for (int i = 0; i < 9; ++i) Press(upKey);
    Type("X");
    // The first line is "one", so X may stand at 0 to 3. If it were missing, npos would fail the
    // comparison.
    EXPECT_EQ(field->GetText().find('X') < 4, true) << field->GetText();
    field->SetText("two words");
    EXPECT_NEAR(heights.back(), line + 10, 0.1f);
    field->GetRect().SetSize(0, 100);
    EXPECT_NEAR(heights.back(), 2 * line + 10, 0.1f) << "a narrower field needs a second line";
}

}  // namespace
}  // namespace engine
