#pragma once

#include <fstream>
#include <set>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/core/Object.h"
#include "foundation/audio/ClipPreset.h"
#include "ui/controls/UIControl.h"

// Records what happens, a line each with its time: calls of event handlers with their objects, screens that
// open and close, sounds, and everything passed to Note(). Repeated lines, as in a drag, become one.
class Trace : public engine::Object {
public:
    Trace();

    void WriteTo(const std::string& name) { file.open(name); }

    // Adds a line such as "PointerClick Canvas/Play".
    void Note(std::string_view kind, std::string_view about);
    // Returns the next line of one of these kinds, without its time, or null.
    const std::string* Next(std::span<const std::string> kinds);

private:
    void NoteCall(const std::type_info& handler, const engine::SceneObject& object);
    void NoteScreen(const ui::UIControl& control, ui::UIControl::Moment moment);
    void NoteOpened(std::string_view path);
    void NoteSound(const foundation::ClipPreset& preset) { Note("Sound", preset.GetName()); }

    std::ofstream file;
    std::vector<std::string> lines;
    std::set<std::string> opened;
    size_t told = 0;
};
