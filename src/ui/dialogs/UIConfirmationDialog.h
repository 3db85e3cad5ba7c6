#pragma once

#include <optional>
#include <string>

#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "ui/controls/UIControl.h"

namespace ui {

// Asks the player to confirm something. The handler is called after the dialog has hidden. Closing it without
// the first button counts as "no".
class UIConfirmationDialog : public UIControl {
public:
    enum class ButtonColor { Green, Red, Yellow, Blue, Legend, Purp, Violet };

    // Without a title or buttonLabel the template's text stays.
    void Init(const std::string& message, engine::Event<> okHandler, engine::Event<> cancelHandler = {},
              const std::optional<std::string>& title = {},
              const std::optional<std::string>& buttonLabel = {},
              ButtonColor buttonColor = ButtonColor::Green);

    void Ok();
    void Cancel();

    // If set, called instead of hiding the dialog.
    engine::Event<> okClicked, cancelClicked;

protected:
    void OnHideComplete(bool animated) override;

private:
    engine::Ref<engine::Text> messageText, titleText, buttonText;
    engine::Ref<engine::Image> buttonImage;
    engine::Ref<engine::Sprite> greenSprite, redSprite, yellowSprite, blueSprite, legendSprite, purpSprite,
        violetSprite;
    engine::Event<> okHandler, cancelHandler;
    bool result = false;

    ENGINE_CLASS(UIConfirmationDialog, (UIControl),
                 (messageText, titleText, buttonText, buttonImage, greenSprite, redSprite, yellowSprite,
                  blueSprite, legendSprite, purpSprite, violetSprite, Ok, Cancel))
};

}  // namespace ui
