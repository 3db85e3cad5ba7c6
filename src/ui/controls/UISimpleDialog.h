#pragma once

#include <string>

#include "engine/canvas/RectComponent.h"
#include "engine/core/Event.h"

namespace ui {

// A message with one button that needs nothing else to run: for the start, and for when something fails. It
// doesn't close itself; the handler does that.
class UISimpleDialog : public engine::RectComponent {
public:
    // One at a time, over all scenes. A second message takes the place of the first, whose handler still
    // runs.
    static void ShowExclusive(const std::string& caption, const std::string& message,
                              const std::string& button, const engine::Event<>& eventClose);
    static void DestroyDialog();
    static UISimpleDialog& Show(const std::string& caption, const std::string& message,
                                const std::string& button, const engine::Event<>& eventClose);

private:
    static inline engine::Ref<UISimpleDialog> dialog;

    ENGINE_CLASS(UISimpleDialog, (engine::RectComponent))
};

// The same with two buttons.
class UISimpleDialogTwoButtons : public engine::RectComponent {
public:
    static void Show(const std::string& caption, const std::string& message, const std::string& button1,
                     const std::string& button2, const engine::Event<>& event1,
                     const engine::Event<>& event2);
    static void DestroyDialog();

private:
    static inline engine::Ref<UISimpleDialogTwoButtons> dialog;

    ENGINE_CLASS(UISimpleDialogTwoButtons, (engine::RectComponent))
};

}  // namespace ui
