#pragma once

#include <string>

#include "engine/text/Text.h"
#include "ui/dialogs/UIControlStack.h"

// A dialog as large as the screen.
class Chapter : public ui::UIControl {
public:
    void SetTitle(const std::string& text) { title->SetText(text); }

private:
    engine::Ref<engine::Text> title;

    ENGINE_CLASS(Chapter, (ui::UIControl), (title))
};

// Opens dialogs, hints and menus that scenes can't open by data alone.
class Dialogs : public engine::Component {
public:
    // Opens a sample dialog in the DialogMode "mode": a Chapter for full-screen modes, otherwise a question.
    void Open(const std::string& mode);
    // Opens several pop-ups, one over the other.
    void OpenSeveral();
    // These two open a hint or a menu that points at the target.
    void Hint(engine::RectTransform* target);
    void Menu(engine::RectTransform* target);
    // Shows a message that floats up. Localization terms are translated.
    void Say(const std::string& message);
    // Covers the screen while it loads a scene over several frames.
    void Load(const std::string& scene);

    void OnStart() override;

private:
    engine::Ref<ui::UIControlStack> stack;

    ENGINE_CLASS(Dialogs, (engine::Component), (stack, Open, OpenSeveral, Hint, Menu, Say, Load))
};
