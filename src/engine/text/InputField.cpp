#include "engine/text/InputField.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/graphics/ImageMesh.h"
#include "engine/input/ScreenPoints.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(TextCursor);
ENGINE_TYPE(InputField);

namespace {

// As WindowEvent::key has them; those without a character are the system's own numbers.
enum Key {
    kBackspace = 8,
    kEnter = 13,
    kEscape = 27,
    kDelete = 127,
    kHome = 0x4000004A,
    kEnd = 0x4000004D,
    kRight = 0x4000004F,
    kLeft = 0x40000050,
    kDown = 0x40000051,
    kUp = 0x40000052,
    kKeypadEnter = 0x40000058,
};

struct Edit {
    int key;
    bool (*apply)(TextInput& input);
};

constexpr Edit kEdits[] = {
    {kBackspace, [](TextInput& input) { return input.DeleteBackward(); }},
    {kDelete, [](TextInput& input) { return input.DeleteForward(); }},
    {kLeft, [](TextInput& input) { return input.MoveLeft(), false; }},
    {kRight, [](TextInput& input) { return input.MoveRight(), false; }},
    {kHome, [](TextInput& input) { return input.MoveTo(0), false; }},
    {kEnd, [](TextInput& input) { return input.MoveTo(input.Characters().size()), false; }},
};

// Seconds that the caret is seen, and then not.
constexpr double kBlink = 0.5;

}  // namespace

void TextCursor::Show(const Text& edited, const TextInput& input, bool isLit) {
    text = &edited;
    caret = input.Caret();
    selectionStart = input.SelectionStart();
    selectionEnd = input.SelectionEnd();
    hasCaret = isLit;
    SetColour(edited.GetColour());
    MarkVertices();
}

void TextCursor::Hide() {
    text = nullptr;
    MarkVertices();
}

void TextCursor::FillMesh(Mesh& mesh) {
    mesh.Clear();
    if (!text) return;
    const TextLayout& layout = text->GetLayout();
    const auto add = [&](float left, float bottom, float right, float top, float alpha) {
        Colour colour = GetColour();
        colour.a *= alpha;
        AddQuad(mesh, {left, bottom}, {right, top}, ToColour8(colour), {0, 0}, {1, 1});
    };
    const ShapedText& shaped = layout.Text();
    for (const TextLine& line : layout.Lines())
        for (uint32_t i = line.firstCluster; i < line.endCluster; ++i) {
            const TextCluster& cluster = shaped.clusters[i];
            if (cluster.firstCharacter < selectionStart || cluster.firstCharacter >= selectionEnd) continue;
            const float left = layout.LeftOf(i);
            add(left, line.baseline - line.descent, left + shaped.AdvanceOf(cluster, layout.FontSize()),
                line.baseline + line.ascent, 0.3f);
        }
    if (!hasCaret) return;
    const TextCaret place = layout.CaretAt(caret);
    const float width = std::max(2.0f, layout.FontSize() * 0.05f);
    add(place.x - width / 2, place.bottom, place.x + width / 2, place.top, 1);
}

void InputField::OnCreated() {
    if (!label) label = GetSceneObject().FindComponentBelow<Text>(Look::InactiveToo);
    if (!label) return;
    SceneObject& object = SceneObject::Create("Cursor", &label->GetSceneObject());
    cursor = &object.AddComponent<TextCursor>();
    cursor->takesHits = false;
    RectTransform& rect = cursor->GetRect();
    rect.SetAnchorMin({0, 0});
    rect.SetAnchorMax({1, 1});
    rect.SetSizeDelta({0, 0});
    rect.SetPivot(label->GetRect().GetPivot());
    rect.SetAnchoredPosition({0, 0});
    OnFieldsLoaded();
}

void InputField::OnFieldsLoaded() {
    if (!cursor) return;
    input.characterLimit = static_cast<size_t>(std::max(characterLimit, 0));
    input.multiLine = multiLine;
    // What is typed is shown as it is.
    label->SetRichText(false);
    label->SetWrap(multiLine);
    input.SetText(text);
    ShowText();
}

void InputField::OnEnabled() {
    // It may have been selected before it was seen.
    if (Engine::Get().eventSystem.GetSelected() == &GetSceneObject()) OnSelected();
    UpdateHeight();
}

void InputField::OnDisabled() {
    if (isBeingEdited) Deactivate();
    EndEditing();
}

void InputField::SetText(const std::string& value) { TakeChange(input.SetText(value)); }

void InputField::TakeChange(bool isChanged) {
    if (isChanged) text = input.Text();
    ShowText();
    if (isChanged) changed(text);
}

void InputField::ShowText() {
    if (!label) return;
    label->SetText(text);
    if (placeholder) placeholder->SetActive(text.empty());
    UpdateHeight();
    blinkStart = Engine::Get().time.realSeconds;
    ShowCursor();
}

void InputField::ShowCursor() {
    if (!cursor || !label) return;
    KeepCaretInSight();
    isLit = isBeingEdited && std::fmod(Engine::Get().time.realSeconds - blinkStart, 2 * kBlink) < kBlink;
    if (isBeingEdited)
        cursor->Show(*label, input, isLit);
    else
        cursor->Hide();
}

void InputField::OnUpdate() {
    if (!isBeingEdited) return;
    if (!IsInteractable()) return Deactivate();
    const bool isNowLit = std::fmod(Engine::Get().time.realSeconds - blinkStart, 2 * kBlink) < kBlink;
    if (isNowLit != isLit) ShowCursor();
}

void InputField::OnRectSizeChanged() {
    if (isBeingEdited) ShowCursor();
}

void InputField::UpdateHeight() {
    if (!label || !multiLine || maxHeight <= 0) return;
    auto& rect = static_cast<RectTransform&>(GetTransform());
    const TextCaret line = label->GetLayout().CaretAt(0);
    const glm::vec4& margins = label->GetMargins();
    const float content =
        std::max(label->GetPreferredSize(1), line.top - line.bottom + margins.y + margins.w);
    const float around = rect.GetSize().y - label->GetRect().GetSize().y;
    const float height = std::min(content + around, maxHeight);
    if (std::abs(height - rect.GetSize().y) < 0.01f) return;
    rect.SetSize(1, height);
    heightChanged(height);
}

void InputField::KeepCaretInSight() {
    const Rect room = label->GetRect().GetRect();
    const Rect bounds = label->GetBounds();
    const TextCaret caret = label->GetLayout().CaretAt(input.Caret());
    const auto fit = [&](float offset, float low, float high, float textLow, float textHigh, float caretLow,
                         float caretHigh) {
        if (!isBeingEdited) return 0.0f;
        // No empty room beside a text that is longer than its field.
        const float first = high - textHigh, last = low - textLow;
        offset = textHigh - textLow <= high - low ? 0 : std::clamp(offset, first, last);
        return std::clamp(offset, std::min(low - caretLow, high - caretHigh), high - caretHigh);
    };
    glm::vec2 wanted(fit(scrolled.x, room.x, room.GetRight(), bounds.x, bounds.GetRight(), caret.x, caret.x),
                     0);
    if (multiLine)
        wanted.y = fit(scrolled.y, room.y, room.GetTop(), bounds.y, bounds.GetTop(), caret.bottom, caret.top);
    if (wanted == scrolled) return;
    RectTransform& rect = label->GetRect();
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
    if (events.GetSelected() == &GetSceneObject()) events.Select(nullptr);
}

void InputField::OnSelected() {
    if (isBeingEdited || !IsInteractable()) return;
    isBeingEdited = true;
    ShowText();
    activated();
}

void InputField::EndEditing() {
    if (!std::exchange(isBeingEdited, false)) return;
    ShowCursor();
    ended(text);
}

void InputField::OnTextTyped(const std::string& utf8) {
    if (isBeingEdited) TakeChange(input.Insert(utf8));
}

void InputField::OnKeyTyped(int key) {
    if (!isBeingEdited) return;
    if (key == kEnter || key == kKeypadEnter) return multiLine ? OnTextTyped("\n") : Deactivate();
    if (key == kEscape) return Deactivate();
    if (key == kUp || key == kDown) return MoveByLines(key == kUp ? -1 : 1);
    const auto edit = std::ranges::find(kEdits, key, &Edit::key);
    if (edit != std::end(kEdits)) TakeChange(edit->apply(input));
}

void InputField::MoveByLines(int lines) {
    if (!label) return;
    const TextLayout& layout = label->GetLayout();
    const TextCaret caret = layout.CaretAt(input.Caret());
    const float middle = (caret.bottom + caret.top) / 2;
    const float distance = (caret.top - caret.bottom) * static_cast<float>(-lines);
    input.MoveTo(layout.CharacterAt(caret.x, middle + distance));
    ShowText();
}

size_t InputField::FindCharacter(const PointerEvent& event) const {
    const auto point = ScreenPointToLocal(label->GetRect(), event.position, event.pressCamera.Get());
    return point ? label->GetLayout().CharacterAt(point->x, point->y) : input.Caret();
}

void InputField::OnPointerClick(PointerEvent& event) {
    // A click also ends each drag that selects.
    if (!label || event.button != PointerButton::Primary || event.isDragging) return;
    Activate();
    if (!isBeingEdited) return;
    input.MoveTo(FindCharacter(event));
    ShowText();
}

void InputField::OnPotentialDrag(PointerEvent& event) {
    if (isBeingEdited && label) {
        input.MoveTo(FindCharacter(event));
        ShowText();
        return;
    }
    // The list around it may be dragged.
    event.dragTarget = FindHandler<IDragHandler>(GetSceneObject().GetParent());
    CallHandlers(event.dragTarget.Get(), &IPotentialDragHandler::OnPotentialDrag, event);
}

void InputField::OnDrag(PointerEvent& event) {
    if (!isBeingEdited || !label) return;
    input.MoveTo(FindCharacter(event), true);
    ShowText();
}

}  // namespace engine
