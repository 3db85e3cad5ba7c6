#pragma once

#include "engine/input/PointerHandlers.h"
#include "engine/text/Text.h"
#include "engine/text/TextInput.h"

namespace engine {

// The caret and the selection, over the text that is being edited.
class TextCursor : public MaskableGraphic {
public:
    void Show(const Text& edited, const TextInput& input, bool isLit);
    void Hide();

protected:
    void FillMesh(Mesh& mesh) override;

private:
    Ref<const Text> text;
    size_t caret = 0;
    size_t selectionStart = 0;
    size_t selectionEnd = 0;
    bool hasCaret = false;

    ENGINE_CLASS(TextCursor, (MaskableGraphic))
};

// A field for one or several lines of text. Editing begins with a tap or Activate(), and ends with a tap
// elsewhere; in a field for one line also with the enter key.
class InputField : public RectComponent,
                   public ISelectionHandler,
                   public IPointerClickHandler,
                   public IPotentialDragHandler,
                   public IDragHandler {
public:
    const std::string& GetText() const { return text; }
    // Sets the text without asking the validator.
    void SetText(const std::string& value);
    // Filters each character that is typed or pasted.
    void SetValidator(TextValidator value) { input.validator = std::move(value); }
    // The component that shows the text.
    Text* GetLabel() const { return label.Get(); }

    void Activate();
    void Deactivate();
    bool IsBeingEdited() const { return isBeingEdited; }
    // Whether the field and all canvas groups around it are interactable.
    bool IsInteractable() const;
    void SetInteractable(bool value);

    // Fits the height of a field that can grow (see maxHeight) to its text.
    void UpdateHeight();

    Event<const std::string&> changed;
    Event<> activated;
    Event<const std::string&> ended;
    // Raised with the new height of the field.
    Event<float> heightChanged;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate() override;
    void OnRectSizeChanged() override;

    void OnSelected() override;
    void OnDeselected() override { EndEditing(); }
    void OnTextTyped(const std::string& utf8) override;
    void OnKeyTyped(int key) override;
    void OnPointerClick(PointerEvent& event) override;
    void OnPotentialDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;

private:
    void OnFieldsLoaded() override;

    void TakeChange(bool isChanged);
    void ShowText();
    void ShowCursor();
    void KeepCaretInSight();
    void MoveByLines(int lines);
    size_t FindCharacter(const PointerEvent& event) const;
    void EndEditing();

    Ref<Text> label;
    // Shown while there is no text.
    Ref<SceneObject> placeholder;
    std::string text;
    int characterLimit = 0;  // 0: no limit
    bool multiLine = false;
    // A field for several lines grows up to this height; with 0 it keeps its own.
    float maxHeight = 0;
    bool interactable = true;

    TextInput input;
    Ref<TextCursor> cursor;
    glm::vec2 scrolled{0};  // how far the label is moved to show the caret
    float fittedWidth = 0;  // the width for which the height was last computed
    double blinkStart = 0;
    bool isLit = false;
    bool isBeingEdited = false;

    ENGINE_CLASS(InputField,
                 (RectComponent, ISelectionHandler, IPointerClickHandler, IPotentialDragHandler,
                  IDragHandler),
                 (label, placeholder, text, characterLimit, multiLine, maxHeight, interactable, SetText,
                  Activate, Deactivate, SetInteractable))
};

}  // namespace engine
