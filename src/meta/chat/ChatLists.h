#pragma once

#include "engine/canvas/Image.h"
#include "engine/scroll/RecyclingList.h"
#include "engine/text/Text.h"
#include "meta/chat/rows/BaseMessageVH.h"
#include "net/chat/BaseChatListItemModel.h"
#include "net/chat/ChatManager.h"
#include "ui/controls/NotificationCircleMarkBase.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/WrittenText.h"
#include "ui/figures/AvatarImage.h"

namespace meta {

// A row for a player in one of the chat's lists.
class BaseChatItemHelper : public engine::RectComponent {
public:
    using Model = std::shared_ptr<net::BaseChatListItemModel>;

    virtual void UpdateViews(const Model& newModel);

    void OnClickedItem() { Clicked(model, TypeChatClick::Item); }
    void OnClickedIcon() { Clicked(model, TypeChatClick::Profile); }
    void OnClickUnblockUser() { Clicked(model, TypeChatClick::Unblock); }

    // Raised with the row's player, because the row may soon show another one.
    engine::Event<Model, TypeChatClick> Clicked;

protected:
    Model model;

private:
    ui::WrittenText nameText;
    engine::Ref<engine::Text> levelText;
    engine::Ref<ui::AvatarImage> cupImage;

    ENGINE_CLASS(BaseChatItemHelper, (engine::RectComponent),
                 (nameText, levelText, cupImage, OnClickedItem, OnClickedIcon, OnClickUnblockUser))
};

// A row for a conversation, with its last message.
class ChatUsersItem : public BaseChatItemHelper {
public:
    void UpdateViews(const Model& newModel) override;
    void OnClickedContextMenu();

private:
    engine::Ref<engine::Text> message, date;
    engine::Ref<ui::NotificationCircleMarkBase> notificationCircleMarkBase;
    engine::Ref<engine::RectTransform> targetRTDetails;

    ENGINE_CLASS(ChatUsersItem, (BaseChatItemHelper),
                 (message, date, notificationCircleMarkBase, targetRTDetails, OnClickedContextMenu))
};

// A scrolling list of players. Requests more rows before the player reaches its end.
class ChatItemListAdapter : public engine::RecyclingList {
public:
    using Rows = net::ChatManager::Rows;

    // Replaces the rows, but keeps the scroll position and speed.
    void UpdateModel(Rows newModel, bool hasMore);

    engine::Event<BaseChatItemHelper::Model, TypeChatClick> Clicked;
    engine::Event<> eventPreFetching;

    void OnCreated() override;

protected:
    std::unique_ptr<engine::RowHolder> CreateViewsHolder(int index) override;
    void UpdateViewsHolder(engine::RowHolder& holder) override;

private:
    void CheckMoreMessages();

    engine::Ref<BaseChatItemHelper> itemTemplate;
    int numberOfItemsBelowLastVisible = 10;
    Rows ListModel;
    bool NeedFetch = false;

    ENGINE_CLASS(ChatItemListAdapter, (engine::RecyclingList), (itemTemplate, numberOfItemsBelowLastVisible))
};

// The list of the player's conversations.
class ChatUsers : public ui::UIControl {
public:
    void ShowContent();
    void OnButtonClickedDeleteAll();

    engine::Event<BaseChatItemHelper::Model, TypeChatClick> Clicked;

    void OnCreated() override;

private:
    engine::Ref<ChatItemListAdapter> adapter;
    engine::Ref<engine::SceneObject> empty;
    engine::Ref<engine::Image> deleteAllImage;
    engine::Ref<engine::Material> grayMaterial;

    ENGINE_CLASS(ChatUsers, (ui::UIControl),
                 (adapter, empty, deleteAllImage, grayMaterial, OnButtonClickedDeleteAll))
};

// The list of players whom the player has blocked.
class ChatBlocklistDialog : public ui::UIControl {
public:
    void ShowContent();

    engine::Event<BaseChatItemHelper::Model, TypeChatClick> Clicked;

    void OnCreated() override;

private:
    engine::Ref<ChatItemListAdapter> adapter;
    engine::Ref<engine::SceneObject> empty;

    ENGINE_CLASS(ChatBlocklistDialog, (ui::UIControl), (adapter, empty))
};

}  // namespace meta
