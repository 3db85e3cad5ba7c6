/*
 * Shows conversations and blocked players in scrolling lists fed by the chat manager.
 * ShowContent() requests the rows and hands them to UpdateModel(), which resets the item count;
 * the recycling list then has rows created and filled from ListModel. Taps travel the other way: a
 * row raises Clicked with its player, the adapter repeats it, and ChatUsers or ChatBlocklistDialog
 * raises it once more for its owner. Scrolling near the end raises eventPreFetching, which
 * ChatUsers answers by loading more conversations.
 */
#include "meta/chat/ChatLists.h"

#include <algorithm>

#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/account/Profile.h"
#include "net/chat/Extensions.h"
#include "ui/dialogs/CustomHint.h"
#include "ui/emoji/EmojiAssetManager.h"
#include "widgets/hints/ConfirmationHint.h"

namespace meta {

using engine::ListEnd;

ENGINE_TYPE(BaseChatItemHelper);
ENGINE_TYPE(ChatUsersItem);
ENGINE_TYPE(ChatItemListAdapter);
ENGINE_TYPE(ChatUsers);
ENGINE_TYPE(ChatBlocklistDialog);

namespace {

// The result is dereferenced unchecked, so the row component must sit on the holder's root object,
// as CreateViewsHolder() arranges.
BaseChatItemHelper& RowOf(const engine::RowHolder& holder) {
    return *holder.GetRoot().GetSceneObject().FindComponent<BaseChatItemHelper>();
}

}  // namespace

void BaseChatItemHelper::UpdateViews(const Model& newModel) {
    model = newModel;
    const net::Profile& profile = *model->profile;
    nameText->SetText(profile.name);
    profile.AdjustTextForList(nameText);
    // Levels count from zero in the profile: level 0 is shown as 1, level 9 as 10.
    levelText->SetText(std::to_string(profile.level + 1));
    cupImage->SetAvatar(profile.avatar);
}

void ChatUsersItem::UpdateViews(const Model& newModel) {
    BaseChatItemHelper::UpdateViews(newModel);
    // The cast is unchecked, so a list whose template is this row may only be given UsersItemModel
    // rows.
    const auto& user = static_cast<const net::UsersItemModel&>(*newModel);
    // Tags are broken before Process() runs, so this touches only the message's own text and
    // nothing that the emoji step adds. Line breaks become spaces to keep the preview from
    // spreading over several lines.
    std::string line = net::BreakTags(user.message);
    std::ranges::replace(line, '\n', ' ');
    message->SetText(ui::EmojiAssetManager::Instance().Process(line).text);
    date->SetText(net::Extensions::GetDateText(user.dateTime, net::Extensions::DateForm::List));
    notificationCircleMarkBase->Set(user.unreadCount);
}

void ChatUsersItem::OnClickedContextMenu() {
    using ui::BubbleBase, ui::CustomHint;
    const bool isBlocked = net::Account::Instance->chatManager->IsInBlocklist(model->idProfile);
    auto& menu = BubbleBase::Create<CustomHint>(
        {BubbleBase::Settings::Preset::ByEdgeAndCenterView, nullptr, targetRTDetails.Get(), false});
    constexpr float buttonWidth = 600;
    menu.SetButtons(buttonWidth,
                    {CustomHint::TypeButton::Profile, CustomHint::TypeButton::Delete,
                     isBlocked ? CustomHint::TypeButton::Unblock : CustomHint::TypeButton::Block});
    // Keeps the player for whom the menu was opened. Reading the row's model at the time of the
    // tap could delete or block whoever the row shows by then.
    menu.ClickedButton.Add(this, [this, player = model](CustomHint::TypeButton button) {
        switch (button) {
            case CustomHint::TypeButton::Delete:
                return Clicked(player, TypeChatClick::Delete);
            case CustomHint::TypeButton::Block:
                return Clicked(player, TypeChatClick::Block);
            case CustomHint::TypeButton::Unblock:
                return Clicked(player, TypeChatClick::Unblock);
            // Of the three buttons set above, only Profile is left for this branch.
            default:
                return Clicked(player, TypeChatClick::Profile);
        }
    });
    menu.SetSize();
    menu.SetBubble();
    menu.Show();
}

void ChatItemListAdapter::OnCreated() {
    RecyclingList::OnCreated();
    valueChanged.Add(this, [this](const glm::vec2&) { CheckMoreMessages(); });
}

void ChatItemListAdapter::UpdateModel(Rows newModel, bool hasMore) {
    // Replace the rows before ResetItems(), because UpdateViewsHolder() indexes ListModel with the
    // item positions of the new count.
    ListModel = std::move(newModel);
    NeedFetch = hasMore;
    ResetItems(static_cast<int>(ListModel.size()), ListEnd::Start, /*keepsVelocity=*/true);
}

void ChatItemListAdapter::CheckMoreMessages() {
    // The number of rows up to and including the last one held, or 0 without holders. With 50 rows
    // and a limit of 10, a last index of 39 leaves 10 rows and requests nothing; index 40 leaves 9
    // and requests more.
    const int below = GetHolders().empty() ? 0 : GetHolders().back()->GetItemIndex() + 1;
    if (!NeedFetch || GetCount() - below >= numberOfItemsBelowLastVisible) return;
    // Cleared before the event, so that scrolling on doesn't repeat the request, and a handler
    // that calls UpdateModel() at once can still set it again.
    NeedFetch = false;
    eventPreFetching();
}

std::unique_ptr<engine::RowHolder> ChatItemListAdapter::CreateViewsHolder(int) {
    BaseChatItemHelper& row = engine::Instantiate(itemTemplate, &GetContent()->GetSceneObject());
    row.GetSceneObject().SetActive(true);
    // Connected once per created row. The player comes with the event, so the handler stays right
    // when the row is reused for another item.
    row.Clicked.Add(this, [this](const auto& player, TypeChatClick click) { Clicked(player, click); });
    return std::make_unique<engine::RowHolder>(row.GetRect());
}

void ChatItemListAdapter::UpdateViewsHolder(engine::RowHolder& holder) {
    const auto& model = ListModel[static_cast<size_t>(holder.GetItemIndex())];
    holder.GetRoot().GetSceneObject().name = model->profile->name;
    RowOf(holder).UpdateViews(model);
}

void ChatUsers::OnCreated() {
    adapter->Clicked.Add(this, [this](const auto& player, TypeChatClick click) { Clicked(player, click); });
    adapter->eventPreFetching.Set(nullptr,
                                  [] { net::Account::Instance->chatManager->LoadMorePrivateChannel(); });
}

void ChatUsers::ShowContent() {
    net::Account::Instance->chatManager->UsersList([this](const net::ChatManager::Rows& rows, bool hasMore) {
        adapter->UpdateModel(rows, hasMore);
        // While more conversations can be loaded, an empty result isn't final, so the notice stays
        // hidden.
        empty->SetActive(rows.empty() && !hasMore);
        deleteAllImage->SetMaterial(rows.empty() ? grayMaterial.Get() : nullptr);
        // If the player has deleted all loaded conversations, load the next ones.
        if (rows.empty() && hasMore) adapter->eventPreFetching();
    });
}

void ChatUsers::OnButtonClickedDeleteAll() {
    // A copy, so the loop below runs over a fixed list even if a deletion changes the manager's
    // own.
    const net::ChatManager::Users users = net::Account::Instance->chatManager->PrivateUsers();
    if (users.empty()) return;
    // Delete only the conversations that exist now, not those that begin before the player confirms.
    widgets::ConfirmationHint::Ask(deleteAllImage->GetRect(),
                                   {this, [users] {
                                        net::ChatManager& chat = *net::Account::Instance->chatManager;
                                        for (const auto& user : users)
                                            chat.RequestDeletePrivateChannel(user->channel->ID, {});
                                    }});
}

void ChatBlocklistDialog::OnCreated() {
    adapter->Clicked.Add(this, [this](const auto& player, TypeChatClick click) { Clicked(player, click); });
}

void ChatBlocklistDialog::ShowContent() {
    net::Account::Instance->chatManager->Blocklist([this](const net::ChatManager::Rows& rows, bool hasMore) {
        adapter->UpdateModel(rows, hasMore);
        // Here the notice depends on the rows alone; hasMore only goes to the adapter.
        empty->SetActive(rows.empty());
    });
}

}  // namespace meta
