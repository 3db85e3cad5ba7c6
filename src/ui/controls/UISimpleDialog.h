#pragma once

#include <string>

#include "engine/canvas/RectComponent.h"
#include "engine/core/Event.h"

namespace ui {

// A message with one button. It needs no dialog stack, so it can be shown at startup and after failures. The
// handler has to close it.
class UISimpleDialog : public engine::RectComponent {
public:
    // Shows a single dialog, which is kept when scenes change. A second message replaces the first, but the
    // first handler is still called as well.
    static void ShowExclusive(const std::string& caption, const std::string& message,
                              const std::string& button, const engine::Event<>& eventClose);
    static void DestroyDialog();
    static UISimpleDialog& Show(const std::string& caption, const std::string& message,
                                const std::string& button, const engine::Event<>& eventClose);

private:
    static inline engine::Ref<UISimpleDialog> dialog;

    ENGINE_CLASS(UISimpleDialog, (engine::RectComponent))
};

// Like UISimpleDialog, but with two buttons.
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
