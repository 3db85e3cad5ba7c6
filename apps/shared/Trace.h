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

// Writes down what happens, a line each with its time: which handlers of which objects are called, which
// screens come and go, which sounds are played, and what else it is told. Repeated lines, as of a drag, share
// one.
class Trace : public engine::Object {
public:
    Trace();

    void WriteTo(const std::string& name) { file.open(name); }

    // "PointerClick", "Canvas/Play"
    void Note(std::string_view kind, std::string_view about);
    // The next line, without its time, that begins with one of the kinds; none when there is no more.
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
