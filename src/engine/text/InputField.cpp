/*
 * Lets the user edit text in a label and draws the caret and selection over it. TextInput holds
 * the characters and the caret, the label shows the text, and TextCursor builds its mesh from the
 * label's layout. Typed text and keys change the TextInput, and TakeChange() then copies the
 * result to the text, refreshes the label and raises the event. Editing follows the selection of
 * the event system: Activate() and Deactivate() just change that selection, while OnSelected() and
 * EndEditing() switch the state.
 */
#include "engine/text/InputField.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/graphics/ImageMesh.h"
#include "engine/input/EventSystem.h"
#include "engine/input/ScreenPoints.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(TextCursor);
ENGINE_TYPE(InputField);

namespace {

// Values of WindowEvent::key. Keys without a character have SDL's numbers.
enum Key {
    Backspace = 8,
    Enter = 13,
    Escape = 27,
    Delete = 127,
    Home = 0x4000004A,
    End = 0x4000004D,
    Right = 0x4000004F,
    Left = 0x40000050,
    Down = 0x40000051,
    Up = 0x40000052,
    KeypadEnter = 0x40000058,
};

// An action for a key. It returns whether the text changed; moves of the caret return false
// through the comma operator, so that no change is reported.
struct Edit {
    int key;
    bool (*apply)(TextInput& input);
};

constexpr Edit edits[] = {
    {Key::Backspace, [](TextInput& input) { return input.DeleteBackward(); }},
    {Key::Delete, [](TextInput& input) { return input.DeleteForward(); }},
    {Key::Left, [](TextInput& input) { return input.MoveLeft(), false; }},
    {Key::Right, [](TextInput& input) { return input.MoveRight(), false; }},
    {Key::Home, [](TextInput& input) { return input.MoveTo(0), false; }},
    {Key::End, [](TextInput& input) { return input.MoveTo(input.GetCharacters().size()), false; }},
};

// The caret is visible for this many seconds, and then hidden for as many.
constexpr double blink = 0.5;

}  // namespace

void TextCursor::Show(const Text& edited, const TextInput& input, bool isLit) {
    text = &edited;
    caret = input.GetCaret();
    selectionStart = input.GetSelectionStart();
    selectionEnd = input.GetSelectionEnd();
    hasCaret = isLit;
    SetColor(edited.GetColor());
    MarkVertices();
}

// Without a text, FillMesh() leaves the mesh empty.
void TextCursor::Hide() {
    text = nullptr;
    MarkVertices();
}

void TextCursor::FillMesh(Mesh& mesh) {
    mesh.Clear();
    if (!text) return;
    const TextLayout& layout = text->GetLayout();
    const auto add = [&](float left, float bottom, float right, float top, float alpha) {
        Color color = GetColor();
        color.a *= alpha;
        AddQuad(mesh, {left, bottom}, {right, top}, ToColor8(color), {0, 0}, {1, 1});
    };
    const ShapedText& shaped = layout.GetText();
    for (const TextLine& line : layout.GetLines())
        for (uint32_t i = line.firstCluster; i < line.endCluster; ++i) {
            const TextCluster& cluster = shaped.clusters[i];
            // The end is exclusive: a selection from 2 to 5 covers the clusters that start at 2, 3
            // and 4, and an empty selection draws nothing.
            if (cluster.firstCharacter < selectionStart || cluster.firstCharacter >= selectionEnd) continue;
            const float left = layout.LeftOf(i);
            add(left, line.baseline - line.descent, left + shaped.AdvanceOf(cluster, layout.GetFontSize()),
                line.baseline + line.ascent, 0.3f);
        }
    if (!hasCaret) return;
    const TextCaret place = layout.CaretAt(caret);
    // The caret is a twentieth of the font size wide, but at least 2: size 60 gives 3, and size 24
    // would give 1.2 and gets 2.
    const float width = std::max(2.0f, layout.GetFontSize() * 0.05f);
    add(place.x - width / 2, place.bottom, place.x + width / 2, place.top, 1);
}

void InputField::OnCreated() {
    if (!label) label = GetSceneObject().FindComponentBelow<Text>(Look::InactiveToo);
    if (!label) return;
    // Creating the cursor runs hooks. Even if they destroy the label, this reference stays valid.
    const RectTransform& room = label->GetRect();
    // As a child of the label, the cursor moves along when KeepCaretInSight() shifts the label.
    auto& made = SceneObject::Create("Cursor", &label->GetSceneObject()).AddComponent<TextCursor>();
    cursor = &made;
    // Otherwise the cursor could catch the pointer in place of what lies under it.
    made.takesHits = false;
    RectTransform& rect = made.GetRect();
    rect.SetAnchorMin({0, 0});
    rect.SetAnchorMax({1, 1});
    rect.SetSizeDelta({0, 0});
    // With the same size and pivot as the label, both have the same local coordinates, so
    // positions from the layout can be used for the cursor's mesh unchanged.
    rect.SetPivot(room.GetPivot());
    rect.SetAnchoredPosition({0, 0});
    // OnFieldsLoaded() does nothing until there is a cursor, so the fields are applied now.
    OnFieldsLoaded();
}

void InputField::OnFieldsLoaded() {
    if (!cursor || !label) return;
    // A negative limit counts as 0, which means no limit.
    input.characterLimit = static_cast<size_t>(std::max(characterLimit, 0));
    input.multiLine = multiLine;
    // Typed text is shown as it is, without reading tags.
    label->SetRichText(false);
    label->SetWrap(multiLine);
    input.SetText(text);
    ShowText();
}

void InputField::OnEnabled() {
    // If the field was selected while it was disabled, editing begins now.
    if (Engine::Get().eventSystem.GetSelected() == &GetSceneObject()) OnSelected();
    UpdateHeight();
}

void InputField::OnDisabled() {
    if (isBeingEdited) Deactivate();
    // If the deselection has already ended the editing, this second call does nothing.
    EndEditing();
}

void InputField::SetText(const std::string& value) { TakeChange(input.SetText(value)); }

// The text is shown even if it didn't change, because the caret or the selection may have moved.
// The event comes last, so that its handlers find the field up to date.
void InputField::TakeChange(bool isChanged) {
    if (isChanged) text = input.GetText();
    ShowText();
    if (isChanged) changed(text);
}

void InputField::ShowText() {
    if (!label) return;
    label->SetText(text);
    if (placeholder) placeholder->SetActive(text.empty());
    UpdateHeight();
    // Blinking starts over, so that the caret is visible right after an edit or a move.
    blinkStart = Engine::Get().time.realSeconds;
    ShowCursor();
}

void InputField::ShowCursor() {
    KeepCaretInSight();
    if (!cursor || !label) return;
    // With half a second for each phase, the caret is hidden 0.7 s after the start and visible
    // again at 1.2 s, where the remainder is 0.2.
    isLit = isBeingEdited && std::fmod(Engine::Get().time.realSeconds - blinkStart, 2 * blink) < blink;
    if (isBeingEdited)
        cursor->Show(*label, input, isLit);
    else
        cursor->Hide();
}

void InputField::OnUpdate() {
    if (!isBeingEdited) return;
    // A canvas group around the field can lock it without a call to SetInteractable(), so this is
    // checked on each update.
    if (!IsInteractable()) return Deactivate();
    const bool isNowLit = std::fmod(Engine::Get().time.realSeconds - blinkStart, 2 * blink) < blink;
    // The cursor is refreshed just when its visibility flips, not on each frame.
    if (isNowLit != isLit) ShowCursor();
}

void InputField::OnRectSizeChanged() {
    // With another width, lines may break elsewhere, which changes the height.
    const float width = GetRect().GetSize().x;
    // UpdateHeight() changes the height alone. If that leads back here, the width is the same and
    // the calls end.
    if (std::exchange(fittedWidth, width) != width) UpdateHeight();
    if (isBeingEdited) ShowCursor();
}

void InputField::UpdateHeight() {
    if (!label || !multiLine || maxHeight <= 0) return;
    RectTransform& rect = GetRect();
    const Text& shown = *label;
    const TextCaret line = shown.GetLayout().CaretAt(0);
    const glm::vec4& margins = shown.GetMargins();
    // An empty text still gets the height of one line.
    const float content = std::max(shown.GetPreferredSize(1), line.top - line.bottom + margins.y + margins.w);
    // What the field adds around its label is kept. With a field of 60, a label of 40 and a
    // content of 90, the height becomes 90 + 20 = 110, or maxHeight if that is less.
    const float around = rect.GetSize().y - shown.GetRect().GetSize().y;
    const float height = std::min(content + around, maxHeight);
    // Tiny differences from rounding mustn't raise heightChanged.
    if (std::abs(height - rect.GetSize().y) < 0.01f) return;
    rect.SetSize(1, height);
    heightChanged(height);
}

// Finds how far the label must move so that the caret lies within the label's unmoved area. For an
// area from 0 to 100, a text from 0 to 250 and a caret at 180, the first clamp allows -150 to 0
// and the second -180 to -80. An offset of 0 thus becomes -80, which puts the caret at the right
// edge.
void InputField::KeepCaretInSight() {
    if (!label) return;
    const Text& shown = *label;
    const Rect room = shown.GetRect().GetRect();
    const Rect bounds = shown.GetBounds();
    const TextCaret caret = shown.GetLayout().CaretAt(input.GetCaret());
    const auto fit = [&](float offset, float low, float high, float textLow, float textHigh, float caretLow,
                         float caretHigh) {
        // After editing, the text returns to its start.
        if (!isBeingEdited) return 0.0f;
        // A text that is longer than the field never leaves empty room at either end.
        const float first = high - textHigh, last = low - textLow;
        offset = textHigh - textLow <= high - low ? 0 : std::clamp(offset, first, last);
        // A caret higher than the area would put the lower bound above the upper one, which
        // std::clamp doesn't allow; std::min prevents that.
        return std::clamp(offset, std::min(low - caretLow, high - caretHigh), high - caretHigh);
    };
    glm::vec2 wanted(fit(scrolled.x, room.x, room.GetRight(), bounds.x, bounds.GetRight(), caret.x, caret.x),
                     0);
    if (multiLine)
        wanted.y = fit(scrolled.y, room.y, room.GetTop(), bounds.y, bounds.GetTop(), caret.bottom, caret.top);
    if (wanted == scrolled) return;
    RectTransform& rect = shown.GetRect();
    // Adds just the difference to the last offset, so the label keeps the position it was given
    // otherwise.
    rect.SetAnchoredPosition(rect.GetAnchoredPosition() + wanted - scrolled);
    scrolled = wanted;
}

bool InputField::IsInteractable() const {
    return interactable && GetGroupState(GetSceneObject()).interactable;
}

void InputField::SetInteractable(bool value) {
    interactable = value;
    if (!value && isBeingEdited) Deactivate();
}

void InputField::Activate() {
    if (IsInteractable()) Engine::Get().eventSystem.Select(&GetSceneObject());
}

void InputField::Deactivate() {
    EventSystem& events = Engine::Get().eventSystem;
    // Another object's selection must stay, so it is cleared only if it is this field.
    if (events.GetSelected() == &GetSceneObject()) events.Select(nullptr);
}

void InputField::OnSelected() {
    if (isBeingEdited || !IsInteractable()) return;
    // Set before ShowText(), because the cursor and the scrolling depend on it.
    isBeingEdited = true;
    ShowText();
    activated();
}

void InputField::EndEditing() {
    // The flag is cleared first, so `ended` is raised once for each editing, and ShowCursor()
    // hides the cursor and scrolls back.
    if (!std::exchange(isBeingEdited, false)) return;
    ShowCursor();
    ended(text);
}

void InputField::OnTextTyped(const std::string& utf8) {
    if (isBeingEdited) TakeChange(input.Insert(utf8));
}

void InputField::OnKeyTyped(int key) {
    if (!isBeingEdited) return;
    if (key == Key::Enter || key == Key::KeypadEnter) return multiLine ? OnTextTyped("\n") : Deactivate();
    // Escape ends the editing but keeps what was typed.
    if (key == Key::Escape) return Deactivate();
    if (key == Key::Up || key == Key::Down) return MoveByLines(key == Key::Up ? -1 : 1);
    const auto edit = std::ranges::find(edits, key, &Edit::key);
    if (edit != std::end(edits)) TakeChange(edit->apply(input));
}

// Looks for the character at the same x, one caret height away from the caret's middle. As y
// points up, -1 must add to it: a caret from 10 to 30 has its middle at 20, and the line above is
// looked up at 40.
void InputField::MoveByLines(int lines) {
    if (!label) return;
    const TextLayout& layout = label->GetLayout();
    const TextCaret caret = layout.CaretAt(input.GetCaret());
    const float middle = (caret.bottom + caret.top) / 2;
    const float distance = (caret.top - caret.bottom) * static_cast<float>(-lines);
    input.MoveTo(layout.CharacterAt(caret.x, middle + distance));
    ShowText();
}

// Needs a label. If the screen point can't be mapped into it, the caret stays where it is.
size_t InputField::FindCharacter(const PointerEvent& event) const {
    const auto point = ScreenPointToLocal(label->GetRect(), event.position, event.pressCamera.Get());
    return point ? label->GetLayout().CharacterAt(point->x, point->y) : input.GetCaret();
}

void InputField::OnPointerClick(PointerEvent& event) {
    // Selecting text by dragging also ends with a click, which mustn't move the caret.
    if (!label || event.button != PointerButton::Primary || event.isDragging) return;
    Activate();
    // Activate() may be refused, and handlers it runs may remove the label, so both are checked
    // again.
    if (!isBeingEdited || !label) return;
    input.MoveTo(FindCharacter(event));
    ShowText();
}

void InputField::OnPotentialDrag(PointerEvent& event) {
    if (isBeingEdited && label) {
        // The press sets the caret, which becomes the fixed end of a selection if a drag follows.
        input.MoveTo(FindCharacter(event));
        ShowText();
        return;
    }
    // While the field isn't being edited, a drag scrolls the list around it.
    event.dragTarget = FindHandler<IDragHandler>(GetSceneObject().GetParent());
    // The new target is told as well, since it missed the press that this field received.
    CallHandlers(event.dragTarget.Get(), &IPotentialDragHandler::OnPotentialDrag, event);
}

void InputField::OnDrag(PointerEvent& event) {
    if (!isBeingEdited || !label) return;
    // Passing true extends the selection to this character instead of just moving the caret.
    input.MoveTo(FindCharacter(event), true);
    ShowText();
}

}  // namespace engine
