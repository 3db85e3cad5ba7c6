#pragma once

#include <string>

#include "ui/dialogs/UIControlStack.h"

// Opens what scenes can't open by data alone, on the stack beside it.
class Dialogs : public engine::Component {
public:
    // A question in that mode, over whatever is open.
    void Open(const std::string& mode);
    void CloseAll();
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

    ENGINE_CLASS(Dialogs, (engine::Component), (stack, Open, CloseAll, Hint, Menu, Say, Load))
};
