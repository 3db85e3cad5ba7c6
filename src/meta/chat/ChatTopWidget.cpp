/*
 * Shows the chat's current page on a toggle slider and reports the player's choice of tab as a
 * page type. Of its two sliders one is active at a time, and InitSlider picks it by the clan. Set
 * then moves that slider and swaps the title, tabs and rules button for the other player's header
 * in a conversation.
 */
#include "meta/chat/ChatTopWidget.h"

#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(ChatTopWidget);

void ChatTopWidget::OnCreated() {
    uiToggleSliderTripple->OnValueChanged.Add(this,
                                              [this](int tab) { onValueChanged(static_cast<Type>(tab)); });
    uiToggleSliderDouble->OnValueChanged.Add(
        this, [this](int tab) { onValueChanged(tab == 0 ? Type::MainChannel : Type::UsersList); });
}

int ChatTopWidget::TabOf(Type type) const {
    const int tab = std::min(static_cast<int>(type), static_cast<int>(Type::UsersList));
    // The slider for players without a clan has two tabs, so an index of 2 becomes 1, the users
    // list.
    return isWithClan ? tab : std::min(tab, 1);
}

void ChatTopWidget::InitSlider(bool hasClan, Type type) {
    isWithClan = hasClan;
    uiToggleSliderTripple->GetSceneObject().SetActive(isWithClan);
    uiToggleSliderDouble->GetSceneObject().SetActive(!isWithClan);
    Slider().SetSlider(TabOf(type), false, false);
}

void ChatTopWidget::Set(Type type, bool animated, bool isBackShown) {
    const bool isConversation = type == Type::UserChannel;
    if (Slider().GetSelectedIndex() != TabOf(type)) Slider().SetSlider(TabOf(type), animated, false);
    for (const auto& tween : {titleTween, tabsTween, rulesButtonTween})
        tween->TryToggle(!isConversation, animated);
    headerUserTween->TryToggle(isConversation, animated);
    backButtonTween->TryToggle(isConversation && isBackShown, animated);
}

void ChatTopWidget::SetHeader(const net::Profile& profile) {
    nameText->SetText(profile.name);
    profile.AdjustTextForList(nameText);
    // Levels count from 0, so level 0 is shown as 1.
    levelText->SetText(std::to_string(profile.level + 1));
    avatar->SetAvatar(profile.avatar);
}

}  // namespace meta
