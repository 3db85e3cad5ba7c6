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

// Opens what scenes can't open by data alone, on the stack beside it.
class Dialogs : public engine::Component {
public:
    // A question in that mode, or a whole screen, over whatever is open.
    void Open(const std::string& mode);
    // A pop-up, another one over it, and so on.
    void OpenSeveral();
    // These point at something.
    void Hint(engine::RectTransform* target);
    void Menu(engine::RectTransform* target);
    // A term or any text floats up.
    void Say(const std::string& message);
    // Covers a scene that is loaded a part each frame.
    void Load(const std::string& scene);

    void OnStart() override;

private:
    engine::Ref<ui::UIControlStack> stack;

    ENGINE_CLASS(Dialogs, (engine::Component), (stack, Open, OpenSeveral, Hint, Menu, Say, Load))
};
