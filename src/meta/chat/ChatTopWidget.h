#pragma once

#include "engine/text/Text.h"
#include "net/account/Profile.h"
#include "net/chat/ChatManager.h"
#include "ui/controls/UIToggleSlider.h"
#include "ui/controls/UITweens.h"
#include "ui/controls/WrittenText.h"
#include "ui/figures/AvatarImage.h"

namespace meta {

// The bar above the chat: tabs for the pages or, in a conversation, the name of the other player.
class ChatTopWidget : public engine::RectComponent {
public:
    using Type = net::ChatScreenType;

    // There is a tab for the clan's channel only if isWithClan is set.
    void InitSlider(bool isWithClan, Type type);
    bool IsWithClan() const { return isWithClan; }
    void Set(Type type, bool animated, bool isBackShown);
    void SetHeader(const net::Profile& profile);

    engine::Event<Type> onValueChanged;

    void OnCreated() override;

private:
    int TabOf(Type type) const;
    ui::UIToggleSlider& Slider() const { return isWithClan ? *uiToggleSliderTripple : *uiToggleSliderDouble; }

    engine::Ref<ui::UIToggleSlider> uiToggleSliderTripple, uiToggleSliderDouble;
    engine::Ref<ui::UITween> titleTween, tabsTween, rulesButtonTween, headerUserTween, backButtonTween;
    ui::WrittenText nameText;
    engine::Ref<engine::Text> levelText;
    engine::Ref<ui::AvatarImage> avatar;
    bool isWithClan = false;

    ENGINE_CLASS(ChatTopWidget, (engine::RectComponent),
                 (uiToggleSliderTripple, uiToggleSliderDouble, titleTween, tabsTween, rulesButtonTween,
                  headerUserTween, backButtonTween, nameText, levelText, avatar))
};

}  // namespace meta
