#pragma once

#include <functional>

#include "engine/text/InputField.h"
#include "meta/profile/ProfileItem.h"
#include "net/chat/ChatManager.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UIControl.h"
#include "ui/lists/ObjectPool.h"

namespace meta {

class ChatRulesDialog : public ui::UIControl {
    ENGINE_CLASS(ChatRulesDialog, (ui::UIControl))
};

// Lets a moderator choose the reason for a ban.
class ChatSelectBanDialog : public ui::UIControl {
public:
    engine::Event<net::TypeBan> onSelect;

    void OnStart() override;

private:
    engine::Ref<ui::UIButton> buttonTemplate;
    engine::Ref<engine::SceneObject> rows;

    ENGINE_CLASS(ChatSelectBanDialog, (ui::UIControl), (buttonTemplate, rows))
};

// A row in the results of SearchChatProfileDialog.
class SearchChatProfileItem : public engine::RectComponent {
public:
    void UpdateData(const std::shared_ptr<net::Profile>& newProfile);
    void ClickItem() { Clicked(*profile); }

    engine::Event<const net::Profile&> Clicked;

private:
    engine::Ref<engine::Text> idText;
    engine::Ref<ProfileItem> profileItem;
    std::shared_ptr<net::Profile> profile;

    ENGINE_CLASS(SearchChatProfileItem, (engine::RectComponent), (idText, profileItem, ClickItem))
};

// Finds other players by their id or a part of their name.
class SearchChatProfileDialog : public ui::UIControl {
public:
    void ClickSearch();

    engine::Event<const net::Profile&> onSelectProfile;

    void OnCreated() override;

private:
    void ShowFound(const net::ChatManager::Profiles& profiles);
    void SetInteractableControls(bool isActive);

    engine::Ref<SearchChatProfileItem> itemTemplate;
    engine::Ref<ui::ObjectPool> contentRect;
    engine::Ref<engine::InputField> input;
    engine::Ref<ui::UIButton> searchButton;
    // The last searched text. Ending the input starts a search, and a tap on the button would start another.
    std::string searched;

    ENGINE_CLASS(SearchChatProfileDialog, (ui::UIControl),
                 (itemTemplate, contentRect, input, searchButton, ClickSearch))
};

}  // namespace meta
