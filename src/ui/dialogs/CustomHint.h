#pragma once

#include <map>
#include <string>
#include <vector>

#include "ui/controls/BubbleBase.h"
#include "ui/controls/UIButton.h"

namespace ui {

// A menu beside a message or a player. Callers set its buttons, then place and show it as any bubble.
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

    // What the player is asked before a button counts.
    struct Data {
        TypeButton type;
        std::string confirmTitle;
        std::string confirmMessage;
    };

    // In this order, all equally wide. Throws std::out_of_range for a type that the template doesn't know.
    void SetButtons(float buttonWidth, const std::vector<TypeButton>& typesButton);
    // Of several for one type the first counts.
    void SetConfirmation(const std::vector<Data>& data);

    // What was chosen, and confirmed if need be.
    engine::Event<TypeButton> ClickedButton;

private:
    void ClickButton(TypeButton type);
    void ConfirmationHint(const Data& data);

    std::map<TypeButton, engine::Ref<UIButton>> buttons;
    std::map<TypeButton, Data> confirmationData;

    ENGINE_CLASS(CustomHint, (BubbleBase), (buttons))
};

}  // namespace ui
