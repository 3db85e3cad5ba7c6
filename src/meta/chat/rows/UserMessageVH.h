#pragma once

#include "engine/canvas/Image.h"
#include "meta/chat/rows/BaseMessageVH.h"
#include "meta/chat/rows/MessageContentTextUser.h"
#include "meta/chat/rows/MessageTimeAndNotifilcation.h"
#include "net/chat/UserMessageModel.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/WrittenText.h"
#include "ui/figures/AvatarImage.h"
#include "widgets/RankImage.h"

namespace meta {

// A message from a player, in a bubble that fits its text. Own messages are on the right, all others on the
// left. Of consecutive messages by another player, the first shows their avatar and name.
class UserMessageVH : public BaseMessageVH {
public:
    void UpdateViews(const net::MessageRow& row) override;
    void UpdateSize() override;

    void ClickAvatar() { Clicked(*this, TypeChatClick::Avatar); }
    void ClickTranslate() { Translated(*this); }

protected:
    net::UserMessageModel& GetMessage() const { return static_cast<net::UserMessageModel&>(*GetModel()); }
    virtual float GetLeastWidth() const { return 200; }
    // The width of the picture left of the text, including the gap between them; 0 without a picture.
    virtual float GetItemWidth() const { return 0; }
    // These two place the picture, and the content below the text, at the distance "from" below the top of
    // the bubble. They return the height of what they have placed.
    virtual float PlaceItem(float /*from*/) { return 0; }
    virtual float PlaceFoot(float /*from*/) { return 0; }

private:
    bool IsHead() const { return !GetMessage().IsMy && GetMessage().IsFirstSameID; }
    bool IsTranslationOffered() const;
    void ShowAuthor();
    void ShowBubble();

    engine::Ref<engine::RectTransform> bubble;
    engine::Ref<engine::Image> background, corner;
    engine::Ref<engine::RectTransform> nameContent;
    ui::WrittenText userName;
    engine::Ref<engine::Text> levelText;
    engine::Ref<widgets::RankImage> rank;
    engine::Ref<ui::AvatarImage> cupImage;
    engine::Ref<ui::UIButton> avatar, translateButton;
    engine::Ref<engine::SceneObject> translateIcon;
    engine::Ref<MessageContentTextUser> textContent, translatedTextContent;
    engine::Ref<engine::RectTransform> separateLine;
    engine::Ref<MessageTimeAndNotifilcation> timeAndNotification;

    ENGINE_CLASS(UserMessageVH, (BaseMessageVH),
                 (bubble, background, corner, nameContent, userName, levelText, rank, cupImage, avatar,
                  translateButton, translateIcon, textContent, translatedTextContent, separateLine,
                  timeAndNotification, ClickAvatar, ClickTranslate))
};

}  // namespace meta
