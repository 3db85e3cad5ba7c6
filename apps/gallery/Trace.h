#pragma once

#include <string>
#include <typeinfo>

#include "foundation/audio/ClipPreset.h"
#include "ui/controls/UIControl.h"

// Writes down what happens, a line each with its time: which handlers of which objects are called, which
// screens come and go, which sounds are played, and what is asked of the rest of the game. Repeated lines, as
// of a drag, share one.
class Trace : public engine::Object {
public:
    Trace();

    void Save(const std::string& path) const;

private:
    void NoteCall(const std::type_info& handler, const engine::SceneObject& object);
    void NoteScreen(const ui::UIControl& control, ui::UIControl::Moment moment);
    void NoteSound(const foundation::ClipPreset& preset) { Note("Sound", preset.GetName()); }
    void NoteAsked(const std::string& question) { Note("Asked", question); }
    void Note(std::string_view what, std::string_view about);

    std::string text;
    std::string last;
};
