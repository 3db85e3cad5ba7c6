#pragma once

#include <map>
#include <string>
#include <vector>

#include "ui/controls/BubbleBase.h"
#include "ui/controls/UIButton.h"

namespace ui {

// A context menu for a message or a player. Callers set its buttons, then place and show it like any bubble.
class CustomHint : public BubbleBase {
public:
    // clang-format off
    enum class TypeButton {
        None, Delete, Private, Profile, Block, Unblock, Kick, Clear,
        Reply, PickName, Copy, Invite, Leader, Translate, CopyTranslated, Ban,
    };
    BOOST_DESCRIBE_NESTED_ENUM(TypeButton, None, Delete, Private, Profile, Block, Unblock, Kick, Clear,
                               Reply, PickName, Copy, Invite, Leader, Translate, CopyTranslated, Ban)
    // clang-format on

    // The question that the player has to confirm before a button takes effect.
    struct Data {
        TypeButton type;
        std::string confirmTitle;
        std::string confirmMessage;
    };

    // Shows these buttons in this order. Throws std::out_of_range for a type that the template doesn't list.
    void SetButtons(float buttonWidth, const std::vector<TypeButton>& typesButton);
    // Adds questions to buttons. If a type has several, the first is used.
    void SetConfirmation(const std::vector<Data>& data);

    // Raised when a button was tapped and, if it has a question, confirmed.
    engine::Event<TypeButton> ClickedButton;

private:
    void ClickButton(TypeButton type);
    void ConfirmationHint(const Data& data);

    std::map<TypeButton, engine::Ref<UIButton>> buttons;
    std::map<TypeButton, Data> confirmationData;

    ENGINE_CLASS(CustomHint, (BubbleBase), (buttons))
};

}  // namespace ui
