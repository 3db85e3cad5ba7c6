/*
 * Checks which objects receive pointer, drag, scroll, hover and typing events, and in which order.
 * Probe components append their object's name and the callback to one shared string, which the
 * tests compare as a whole, so a wrong order fails as surely as a missing call. The fixture builds
 * canvases and images in pixels, puts input into the engine and steps one frame for each pointer
 * event that it sends. Other tests ask the raycasters or the handler functions directly.
 */
#include "engine/input/EventSystem.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Masks.h"
#include "engine/input/Button.h"
#include "engine/input/Input.h"
#include "engine/input/Raycasters.h"
#include "engine/input/WorldRays.h"
#include "engine/types/DefineType.h"

namespace engine {
namespace {

using Kind = WindowEvent::Kind;

// Shared by the probes of a test. TakeEvents empties it, so each comparison sees just what
// happened since the last one.
std::string events;
std::string TakeEvents() { return std::exchange(events, {}); }

void Note(const Component& component, std::string_view what) {
    // Each entry ends with a space, and so do the expected texts.
    events += component.GetSceneObject().name + '.' + std::string(what) + ' ';
}

class PressProbe : public Component,
                   public IPointerDownHandler,
                   public IPointerUpHandler,
                   public IPointerClickHandler {
public:
    void OnPointerDown(PointerEvent&) override { Note(*this, "down"); }
    void OnPointerUp(PointerEvent&) override { Note(*this, "up"); }
    void OnPointerClick(PointerEvent&) override { Note(*this, "click"); }
    ENGINE_CLASS(PressProbe, (Component, IPointerDownHandler, IPointerUpHandler, IPointerClickHandler))
};
ENGINE_TYPE(PressProbe);

class DragProbe : public Component,
                  public IPotentialDragHandler,
                  public IBeginDragHandler,
                  public IDragHandler,
                  public IEndDragHandler,
                  public IScrollHandler {
public:
    bool useThreshold = true;
    // Called before a drag begins, so the object can still decide whether a small movement is
    // enough to start one.
    void OnPotentialDrag(PointerEvent& event) override { event.useDragThreshold = useThreshold; }
    void OnBeginDrag(PointerEvent&) override { Note(*this, "begin"); }
    // Just the vertical part is noted, as the lists in these tests are dragged up and down.
    void OnDrag(PointerEvent& event) override { Note(*this, fmt::format("drag{}", event.delta.y)); }
    void OnEndDrag(PointerEvent&) override { Note(*this, "end"); }
    void OnScroll(PointerEvent& event) override { Note(*this, fmt::format("scroll{}", event.scrollDelta.y)); }
    ENGINE_CLASS(DragProbe, (Component, IPotentialDragHandler, IBeginDragHandler, IDragHandler,
                             IEndDragHandler, IScrollHandler))
};
ENGINE_TYPE(DragProbe);

class HoverProbe : public Component, public IPointerEnterHandler, public IPointerExitHandler {
public:
    void OnPointerEnter(PointerEvent&) override { Note(*this, "enter"); }
    void OnPointerExit(PointerEvent&) override { Note(*this, "exit"); }
    ENGINE_CLASS(HoverProbe, (Component, IPointerEnterHandler, IPointerExitHandler))
};
ENGINE_TYPE(HoverProbe);

class TypeProbe : public Component, public ISelectionHandler {
public:
    void OnSelected() override { Note(*this, "selected"); }
    void OnDeselected() override { Note(*this, "deselected"); }
    void OnTextTyped(const std::string& text) override { Note(*this, text); }
    void OnKeyTyped(int key) override { Note(*this, std::to_string(key)); }
    ENGINE_CLASS(TypeProbe, (Component, ISelectionHandler))
};
ENGINE_TYPE(TypeProbe);

// Destroys its object in the callback that "when" names.
class Suicide : public Component,
                public IPointerDownHandler,
                public IPointerUpHandler,
                public IPointerClickHandler,
                public IBeginDragHandler,
                public IDragHandler,
                public IPointerExitHandler {
public:
    std::string when;
    void End(std::string_view now) {
        // The component dies with its object here, so nothing may touch its members after this
        // call.
        if (when == now) DestroyNow(&GetSceneObject());
    }
    void OnPointerDown(PointerEvent&) override { End("down"); }
    void OnPointerUp(PointerEvent&) override { End("up"); }
    void OnPointerClick(PointerEvent&) override { End("click"); }
    void OnBeginDrag(PointerEvent&) override { End("begin"); }
    void OnDrag(PointerEvent&) override { End("drag"); }
    void OnPointerExit(PointerEvent&) override { End("exit"); }
    ENGINE_CLASS(Suicide, (Component, IPointerDownHandler, IPointerUpHandler, IPointerClickHandler,
                           IBeginDragHandler, IDragHandler, IPointerExitHandler))
};
ENGINE_TYPE(Suicide);

// A screen on which canvas units are pixels.
class EventSystemTest : public testing::Test {
protected:
    EventSystemTest() {
        engine.SetScreen({.width = 1242, .height = 2208});
        // The string is global and would otherwise carry over what an earlier test left in it.
        events.clear();
    }

    // Without a camera the canvas stays in its default mode and lies over the pictures of the
    // cameras. The raycaster is needed for its images to be hit at all.
    SceneObject& AddCanvas(std::string name = "Canvas", Camera* camera = nullptr) {
        SceneObject& object = SceneObject::Create(std::move(name));
        auto& canvas = object.AddComponent<Canvas>();
        object.AddComponent<CanvasRaycaster>();
        if (camera) {
            canvas.SetWorldCamera(camera);
            canvas.SetMode(CanvasMode::Camera);
        }
        return object;
    }
    // Adds an image. "place" is measured from the parent's lower left corner.
    SceneObject& AddImage(std::string name, SceneObject& parent, const Rect& place) {
        SceneObject& object = SceneObject::Create(std::move(name), &parent);
        RectTransform& rect = object.AddComponent<Image>().GetRect();
        // With the anchors and the pivot in the lower left corner, the anchored position is the
        // distance from the parent's corner and the size delta is the size itself.
        rect.SetAnchorMin({0, 0});
        rect.SetAnchorMax({0, 0});
        rect.SetPivot({0, 0});
        rect.SetAnchoredPosition(place.GetPosition());
        rect.SetSizeDelta(place.GetSize());
        return object;
    }
    // Each event gets a frame of its own, so the event system has handled it before the next one
    // arrives.
    void Send(Kind kind, const glm::vec2& position, int pointer = 0) {
        engine.input.Add({.kind = kind, .pointer = pointer, .position = position});
        engine.Step(0.02f);
    }
    // Moves a finger to one of these positions in each frame, and releases it at the last one.
    std::string Swipe(const std::vector<glm::vec2>& places) {
        // The list must not be empty. With a single place the finger goes down and up without
        // moving, which makes a tap.
        Send(Kind::PointerDown, places.front());
        for (size_t i = 1; i < places.size(); ++i) Send(Kind::PointerMoved, places[i]);
        Send(Kind::PointerUp, places.back());
        return TakeEvents();
    }
    std::string Tap(const glm::vec2& place) { return Swipe({place}); }
    std::string NameHits(const glm::vec2& place) {
        std::string names;
        // The names come in the order of the hits, topmost first.
        for (const PointerHit& hit : engine.eventSystem.RaycastAll({.position = place}))
            names += hit.object->name + ' ';
        return names;
    }

    Engine engine;
};

TEST_F(EventSystemTest, ClicksWhatIsPressedAndReleased) {
    SceneObject& button = AddImage("Button", AddCanvas(), {100, 100, 200, 100});
    button.AddComponent<PressProbe>();
    // The label covers the middle of the button and has no handlers, so a press at 200, 150 hits
    // the label and is passed up to the button.
    AddImage("Label", button, {50, 25, 100, 50});
    // The button spans x from 100 to 300. Leaving it and coming back still clicks, a release
    // outside gives no click, and a press that began outside doesn't reach the button at all.
    const struct {
        std::vector<glm::vec2> places;
        std::string_view events;
    } cases[] = {
        {{{200, 150}}, "Button.down Button.up Button.click "},
        {{{200, 150}, {100, 100}}, "Button.down Button.up Button.click "},  // includes its lower left corner
        {{{200, 150}, {300, 150}}, "Button.down Button.up "},               // but not its right edge
        {{{200, 150}, {400, 150}, {200, 150}}, "Button.down Button.up Button.click "},
        {{{99, 150}, {200, 150}}, ""},
    };
    for (const auto& one : cases) EXPECT_EQ(Swipe(one.places), one.events);
}

TEST_F(EventSystemTest, DragsAListByItsButtons) {
    SceneObject& list = AddImage("List", AddCanvas(), {0, 0, 400, 1000});
    auto& drag = list.AddComponent<DragProbe>();
    AddImage("Button", list, {0, 100, 400, 100}).AddComponent<PressProbe>();
    // A movement of 20 pixels still counts as a click, while 25 pixels start a drag. The list then
    // takes over: the button gets its release right after the drag begins, but no click.
    EXPECT_EQ(Swipe({{50, 150}, {50, 170}}), "Button.down Button.up Button.click ");
    EXPECT_EQ(Swipe({{50, 150}, {50, 175}, {50, 150}}),
              "Button.down List.begin Button.up List.drag25 List.drag-25 List.end ");
    drag.useThreshold = false;
    // Without the threshold a single pixel is enough.
    EXPECT_EQ(Swipe({{50, 150}, {50, 151}}), "Button.down List.begin Button.up List.drag1 List.end ");
    // Unlike a button in it, the dragged object itself is still clicked.
    list.AddComponent<PressProbe>();
    // The place 50, 300 lies above the button, so the list is both pressed and dragged. Its
    // release and click come before the end of the drag.
    EXPECT_EQ(Swipe({{50, 300}, {50, 301}}), "List.down List.begin List.drag1 List.up List.click List.end ");

    // A wheel event carries the amount of scrolling in its position, not a place, so the pointer
    // has to be moved over the list first. It lies on the button, which doesn't handle scrolling,
    // and the list above it in the hierarchy gets the event.
    engine.input.Add({.kind = Kind::PointerMoved, .position = {50, 150}});
    engine.input.Add({.kind = Kind::Wheel, .position = {0, -2}});
    engine.Step(0.02f);
    EXPECT_EQ(TakeEvents(), "List.scroll-2 ");
}

TEST_F(EventSystemTest, FindsWhatIsDrawnOnTop) {
    SceneObject& world = SceneObject::Create("World");
    auto& low = world.AddComponent<Camera>();
    low.depth = 12;
    auto& high = SceneObject::Create("High").AddComponent<Camera>();
    high.depth = 14;
    // Moving the camera must not change the hits, since its canvas goes with it.
    high.GetTransform().SetPosition({10, 20, 30});
    SceneObject& upper = AddCanvas("Upper", &high);
    AddImage("High", upper, {0, 0, 500, 500});
    AddImage("Low", AddCanvas("Lower", &low), {0, 0, 500, 500});
    SceneObject& overlay = AddCanvas("Overlay");
    AddImage("First", overlay, {0, 0, 100, 100});
    AddImage("Second", overlay, {0, 0, 100, 100});
    SceneObject& figure = SceneObject::Create("Figure");
    figure.AddComponent<HitBox>().size = {2, 2, 1};
    figure.GetTransform().SetPosition({0, 0, 20});
    world.AddComponent<WorldRaycaster>();

    // The overlay comes first, and in it the later sibling. Then follow the canvases of the
    // cameras, the one with depth 14 before the one with 12.
    EXPECT_EQ(NameHits({50, 50}), "Second First High Low ");
    EXPECT_EQ(NameHits({400, 400}), "High Low ");
    // This place is outside the images and close to the middle of the screen at 621, 1104, where
    // the box stands 20 units in front of the lower camera.
    EXPECT_EQ(NameHits({600, 1100}), "Figure ");
    // Pointer events pass through a group that doesn't block raycasts.
    upper.AddComponent<CanvasGroup>().SetBlocksRaycasts(false);
    EXPECT_EQ(NameHits({400, 400}), "Low ");
    // The camera now covers the right half of the screen, from x = 621. The place at 400 is
    // outside it, so its canvas isn't hit there either.
    low.viewport = {0.5f, 0, 0.5f, 1};
    EXPECT_EQ(NameHits({400, 400}), "");
}

TEST_F(EventSystemTest, HearsNestedCanvasesOnlyThroughRaycasters) {
    SceneObject& canvas = AddCanvas();
    SceneObject& blocker = AddImage("Blocker", canvas, {0, 0, 500, 500});
    AddImage("Panel", canvas, {0, 0, 500, 500});
    EXPECT_EQ(NameHits({50, 50}), "Panel Blocker ");
    // A canvas of its own takes the blocker away from the outer raycaster, and nothing hears it
    // until it gets a raycaster too. The order then stays that of the hierarchy until sorting is
    // overridden.
    auto& own = blocker.AddComponent<Canvas>();
    EXPECT_EQ(NameHits({50, 50}), "Panel ");
    auto& raycaster = blocker.AddComponent<CanvasRaycaster>();
    EXPECT_EQ(NameHits({50, 50}), "Panel Blocker ");
    own.overrideSorting = true;
    own.sortingOrder = 1;
    EXPECT_EQ(NameHits({50, 50}), "Blocker Panel ");
    // Each raycaster answers for the images of its own canvas alone, so no image is reported
    // twice.
    EXPECT_EQ(raycaster.Raycast({.position = {50, 50}}).size(), 1u);
    EXPECT_EQ(canvas.FindComponent<CanvasRaycaster>()->Raycast({.position = {50, 50}}).size(), 1u);
    // Switching the inner canvas off silences the blocker; it doesn't fall back to the outer
    // canvas.
    own.SetEnabled(false);
    EXPECT_EQ(NameHits({50, 50}), "Panel ");
}

TEST_F(EventSystemTest, LeavesOutWhatMasksCut) {
    SceneObject& frame = AddImage("Frame", AddCanvas(), {100, 100, 100, 100});
    // Placed at -100 from a frame that starts at 100, the content covers 0 to 500 on the screen.
    // So 50, 50 is inside the content but outside the frame.
    SceneObject& content = AddImage("Content", frame, {-100, -100, 500, 500});
    EXPECT_EQ(NameHits({50, 50}), "Content ");
    auto& mask = frame.AddComponent<RectMask>();
    EXPECT_EQ(NameHits({50, 50}), "");
    EXPECT_EQ(NameHits({150, 150}), "Content Frame ");
    // An image that isn't maskable is hit even where the mask would cut it.
    content.FindComponent<Image>()->maskable = false;
    EXPECT_EQ(NameHits({50, 50}), "Content ");
    content.FindComponent<Image>()->maskable = true;
    // The first mask is switched off so that the next checks depend on the ShapeMask alone.
    mask.SetEnabled(false);
    frame.AddComponent<ShapeMask>();
    EXPECT_EQ(NameHits({50, 50}), "");
    frame.FindComponent<Image>()->SetEnabled(false);
    EXPECT_EQ(NameHits({50, 50}), "Content ") << "a mask without an enabled image clips nothing";
}

TEST_F(EventSystemTest, ButtonsKeepToTheirGroups) {
    SceneObject& canvas = AddCanvas();
    SceneObject& panel = AddImage("Panel", canvas, {0, 0, 500, 500});
    SceneObject& object = AddImage("Button", panel, {0, 0, 100, 100});
    auto& button = object.AddComponent<Button>();
    button.click.Add(&button, [] { events += "clicked "; });
    EXPECT_EQ(Tap({50, 50}), "clicked ");
    // The group is on the parent, and the button obeys it. A group on the button itself that
    // ignores its parents lifts this again.
    panel.AddComponent<CanvasGroup>().SetInteractable(false);
    EXPECT_EQ(Tap({50, 50}), "");
    object.AddComponent<CanvasGroup>().SetIgnoreParentGroups(true);
    EXPECT_EQ(Tap({50, 50}), "clicked ");
    button.interactable = false;
    EXPECT_EQ(Tap({50, 50}), "");
    button.interactable = true;
    // The pointer -1 is what the window reports for the right mouse button, and it must not click.
    Send(Kind::PointerDown, {50, 50}, -1);
    Send(Kind::PointerUp, {50, 50}, -1);
    EXPECT_EQ(TakeEvents(), "");
}

TEST_F(EventSystemTest, TellsWhatAFingerEntersAndLeaves) {
    SceneObject& panel = AddImage("Panel", AddCanvas(), {0, 0, 500, 500});
    panel.AddComponent<HoverProbe>();
    AddImage("Card", panel, {0, 0, 100, 100}).AddComponent<HoverProbe>();
    Send(Kind::PointerDown, {50, 50});
    // The innermost object is told first. Both are entered, since the card lies inside the panel.
    EXPECT_EQ(TakeEvents(), "Card.enter Panel.enter ");
    Send(Kind::PointerMoved, {200, 50});
    // The finger is still on the panel, so only the card is left.
    EXPECT_EQ(TakeEvents(), "Card.exit ");
    Send(Kind::PointerUp, {200, 50});
    // A lifted finger is nowhere, so the panel is left although the position hasn't changed.
    EXPECT_EQ(TakeEvents(), "Panel.exit ");
}

TEST_F(EventSystemTest, SendsWhatIsTypedToTheSelectedObject) {
    SceneObject& canvas = AddCanvas();
    SceneObject& field = AddImage("Field", canvas, {0, 0, 100, 100});
    field.AddComponent<TypeProbe>();
    AddImage("Other", canvas, {200, 0, 100, 100});
    // Sends a letter and a held key in one frame. The repeated key is delivered like a first
    // press.
    const auto type = [&] {
        engine.input.Add({.kind = Kind::Text, .text = "ä"});
        engine.input.Add({.kind = Kind::KeyDown, .key = 13, .isRepeated = true});
        engine.Step(0.02f);
        return TakeEvents();
    };
    // Nothing is selected yet, so the input is lost.
    EXPECT_EQ(type(), "");
    engine.eventSystem.Select(&field);
    EXPECT_EQ(type(), "Field.selected Field.ä Field.13 ");
    // Tapping the selected field keeps it selected and tells it nothing. Tapping an object that
    // can't be selected takes the selection away.
    EXPECT_EQ(Tap({50, 50}), "");
    EXPECT_EQ(Tap({250, 50}), "Field.deselected ");
    EXPECT_EQ(type(), "");
}

TEST_F(EventSystemTest, LetsGoWithoutAClickWhenSwitchedOff) {
    SceneObject& button = AddImage("Button", AddCanvas(), {0, 0, 100, 100});
    button.AddComponent<PressProbe>();
    Send(Kind::PointerDown, {50, 50});
    engine.eventSystem.SetEnabled(false);
    // The release is sent in the next step, without a click, so the button doesn't stay pressed
    // while the system is off.
    engine.Step(0.02f);
    EXPECT_EQ(TakeEvents(), "Button.down Button.up ");
    EXPECT_EQ(Tap({50, 50}), "");
    engine.eventSystem.SetEnabled(true);
    EXPECT_EQ(Tap({50, 50}), "Button.down Button.up Button.click ");
}

TEST_F(EventSystemTest, OutlivesWhatEndsInsideItsCallbacks) {
    SceneObject& canvas = AddCanvas();
    for (const char* when : {"down", "up", "click", "begin", "drag", "exit"}) {
        SceneObject& object = AddImage("Object", canvas, {0, 0, 100, 100});
        object.AddComponent<Suicide>().when = when;
        // The reference becomes empty when its object is destroyed, so it can be checked after the
        // swipe.
        const Ref<SceneObject> ref = &object;
        // One swipe reaches all six callbacks: 30 pixels are enough to start a drag, the finger
        // stays on the object, which is therefore also clicked, and lifting it makes it leave.
        Swipe({{50, 50}, {80, 50}, {60, 50}});
        EXPECT_FALSE(ref) << when;
    }
}

TEST_F(EventSystemTest, CallsHandlersOnRequest) {
    SceneObject& canvas = AddCanvas();
    canvas.AddComponent<PressProbe>();
    SceneObject& panel = AddImage("Panel", canvas, {0, 0, 100, 100});
    panel.AddComponent<PressProbe>();
    panel.AddComponent<PressProbe>();
    SceneObject& card = AddImage("Card", panel, {0, 0, 100, 100});
    PointerEvent event;
    // The card has no handler, so the search ends at the nearest ancestor with one.
    EXPECT_EQ(FindHandler<IPointerDownHandler>(&card), &panel);
    // CallHandlers looks at the card alone and returns false, since nobody took the event.
    // CallHandlersAbove goes on to the ancestors and calls both probes of the panel, then that of
    // the canvas.
    EXPECT_FALSE(CallHandlers(&card, &IPointerDownHandler::OnPointerDown, event));
    CallHandlersAbove(card, &IPointerDownHandler::OnPointerDown, event);
    EXPECT_EQ(TakeEvents(), "Panel.down Panel.down Canvas.down ");
    // The comparison keeps the canvas's own probe enabled. With both probes of the panel disabled,
    // the search passes over the panel.
    for (auto* probe : panel.FindComponentsAbove<PressProbe>())
        if (&probe->GetSceneObject() == &panel) probe->SetEnabled(false);
    EXPECT_EQ(FindHandler<IPointerDownHandler>(&card), &canvas);
}

}  // namespace
}  // namespace engine
