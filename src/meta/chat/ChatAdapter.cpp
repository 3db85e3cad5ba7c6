/*
 * Shows the messages of one channel as a recycling list, with the oldest at index 0 and the newest
 * at the end. BindChannel() starts the channel, and once that is ready ShowPrepared() subscribes
 * to its messages and fills the list. From then on message events insert, remove and redraw rows,
 * while OnUpdate() reacts to movement by loading older messages and marking visible ones as read.
 * An index in the list is also an index into the channel's data, so both must change in step.
 * Replies hold the channel weakly and compare it with the bound one, since another may have been
 * opened meanwhile.
 */
#include "meta/chat/ChatAdapter.h"

#include <algorithm>
#include <typeinfo>

#include "engine/scene/Hooks.h"
#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "foundation/time/Clock.h"
#include "net/account/Events.h"
#include "net/chat/Extensions.h"
#include "net/chat/MachineTranslator.h"
#include "ui/controls/UITimer.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/ChangeLanguageDialog.h"
#include "widgets/marks/NotificationMarkManager.h"

namespace meta {

using engine::ListEnd;

ENGINE_TYPE(ChatAdapter);

namespace {

// Compares the exact type, unlike dynamic_cast, which would also match derived kinds. News about
// abilities and cups is therefore not taken for a plain user message, and the order of the tests
// in FindTemplate() doesn't matter.
template <class Model>
bool Is(const net::BaseChatMessageModel& row) {
    return typeid(row) == typeid(Model);
}

}  // namespace

void ChatAdapter::OnCreated() {
    RecyclingList::OnCreated();
    attachmentHeader->Init(*this, static_cast<EventMessageVH&>(*baseEventMessagePrefab));
    stickToHeadTween->Hide(false);
    waiter->Hide(false);
    // Movement just raises a flag. OnUpdate() does the work at most once per frame, however many
    // changes arrive.
    valueChanged.Add(this, [this](const glm::vec2&) { isPositionChanged = true; });
    resized.Add(this, [this] { isPositionChanged = true; });
    net::Events::EventAccountUpdated.Add<&ChatAdapter::RebuildAll>(this);
    // Set before FollowDay() is subscribed, otherwise its first tick would take the difference for
    // midnight.
    today = net::Extensions::GetDayKey(foundation::Now());
    ui::UITimer::StartTick();
    ui::UITimer::Tick.Add<&ChatAdapter::FollowDay>(this);
}

void ChatAdapter::OnDestroyed() {
    // Comes before the base class is torn down, because it still stops the scrolling and empties
    // the list.
    UnbindChannel();
    RecyclingList::OnDestroyed();
}

// ---- The channel.

void ChatAdapter::BindChannel(Channel newChannel) {
    // The parameter is a copy of its own, so the current channel can be bound again although this
    // call sets the member to null.
    UnbindChannel();
    channel = std::move(newChannel);
    ShowIfEmpty();
    if (!channel) return;
    SetLoading(true);
    // When the channel is cleared, its messages have to be loaded again.
    channel->GetMessages().EventClear.Set(this, [this] { BindChannel(channel); });
    // The answer may come after the list is destroyed or after another channel is bound. In both
    // cases it must not fill the list.
    channel->Start([list = engine::Ref(this), started = std::weak_ptr(channel)] {
        if (list && list->channel == started.lock()) list->ShowPrepared();
    });
}

void ChatAdapter::UnbindChannel() {
    // The member becomes null first, so that OnUpdate() and RebuildAll() return early if they are
    // reached during the steps below. Without a bound channel nothing happens, so repeated calls
    // do no harm.
    const Channel before = std::exchange(channel, nullptr);
    if (!before) return;
    StopScrolling();
    StopMovement();
    // Cancels a pending countdown, which would otherwise go on for the next channel.
    readIn = 0;
    SetLoading(false);
    net::ChatData::Messages& messages = before->GetMessages();
    for (auto* const event : {&messages.EventHead, &messages.EventInsert, &messages.EventRemove})
        event->Clear();
    messages.EventClear.Clear();
    before->UpdateView.Clear();
    before->End();
    attachmentHeader->SetMessages(nullptr);
    stickToHeadTween->TryToggle(false, true);
    // The rows look up their messages through the channel, so none may remain once it is gone.
    ResetItems(0);
}

void ChatAdapter::ShowPrepared() {
    // Subscribes here and not in BindChannel(), because messages that arrive during loading are
    // already in the data that ResetItems() counts below. Handling them as insertions too would
    // count them twice.
    net::ChatData::Messages& messages = channel->GetMessages();
    messages.EventHead.Add<&ChatAdapter::AddToHead>(this);
    messages.EventInsert.Add<&ChatAdapter::OnInsert>(this);
    messages.EventRemove.Add<&ChatAdapter::OnRemoveMessage>(this);
    channel->UpdateView.Add<&ChatAdapter::RebuildAll>(this);
    SetLoading(false);
    ShowIfEmpty();
    const int count = static_cast<int>(messages.Data().size());
    ResetItems(count);
    // Starts at the label above the unread messages, or else at the newest message.
    const bool isAtLabel = std::exchange(channel->IsScrollToUnreadLabel, false);
    // The request for the label was cleared when it was read, so it works once and the next
    // opening starts at the newest message. With a view of 800 and a bottom padding of 20, the
    // offset for the newest row is 780, which keeps the padding free.
    isAtLabel ? ScrollTo(channel->GetIndexScrollToUnreadLabel())
              : ScrollTo(count - 1, GetViewSize() - paddingBottom, 1);
    attachmentHeader->SetMessages(messages.shared_from_this());
    CountUnread();
    // Makes OnUpdate() check the position although nobody has scrolled. This starts the countdown
    // for read messages, and loads older ones if the channel has more and the first rows are
    // already near.
    isPositionChanged = true;
}

// The loading indicator fades in, so that it can't be seen when loading is quick.
void ChatAdapter::SetLoading(bool isLoading) { waiter->TryToggle(isLoading, true); }

// Shows a text if there are no messages. A conversation has no channel before its first message.
void ChatAdapter::ShowIfEmpty() {
    empty->SetActive(!channel || (channel->IsDonePrepare() && !channel->GetMessages().GetFirstMessage()));
}

// ---- Added and removed messages.

void ChatAdapter::AddToHead(const Change& change) {
    // Has to be read before the rows are inserted, because they move the end of the content away
    // from the view.
    const bool isFollowing = IsStickedToHead();
    ShowIfEmpty();
    InsertItems(change.index, change.count, ListEnd::Start);
    // Comes after the insertion, because Rebuild() finds messages by the rows' indexes, which must
    // match the data again.
    Rebuild(change.forceRebuildItem);
    if (isFollowing) StickToHead();
}

void ChatAdapter::OnInsert(const Change& change) {
    // Stop the list if it springs back from its upper end, otherwise it would scroll away from the new rows.
    const bool isBeyond = GetContentInset(ListEnd::Start) > 0;
    ShowIfEmpty();
    // For example, an inset of 40 means the list is pulled beyond its upper end, so false is
    // passed and the movement stops. With an inset of -200 it may go on.
    InsertItems(change.index, change.count, ListEnd::Finish, !isBeyond);
    Rebuild(change.forceRebuildItem);
}

void ChatAdapter::OnRemoveMessage(const Change& change) {
    ShowIfEmpty();
    // The count must equal the number of messages removed from the data, otherwise RowAt() would
    // read past the end.
    RemoveItems(change.index, change.count, ListEnd::Finish);
    Rebuild(change.forceRebuildItem);
}

// Redraws those of the given messages that have a row now, comparing pointers. Others need
// nothing, since UpdateViewsHolder() reads the message afresh when a row is made for it. A
// negative index marks a holder without a message.
void ChatAdapter::Rebuild(const std::vector<net::MessageRow>& rows) {
    for (size_t i = 0; i < GetHolders().size(); i++) {
        const int index = GetHolders()[i]->GetItemIndex();
        if (index >= 0 && std::ranges::count(rows, RowAt(index)) > 0) Redraw(index);
    }
}

void ChatAdapter::RebuildAll() {
    // Account updates and the daily tick can come while no channel is bound or while it is still
    // loading.
    if (!channel || !channel->IsDonePrepare()) return;
    for (size_t i = 0; i < GetHolders().size(); i++)
        if (const int index = GetHolders()[i]->GetItemIndex(); index >= 0) Redraw(index);
    attachmentHeader->UpdateCustom(true);
}

// Redraws the dates at the player's midnight, because "Today" becomes "Yesterday".
void ChatAdapter::FollowDay() {
    const int32_t now = net::Extensions::GetDayKey(foundation::Now());
    // Stores the new day while comparing, so the rows are redrawn once: with the keys 100, 101,
    // 101 only the second tick does it.
    if (std::exchange(today, now) != now) RebuildAll();
}

// May be called while the server's data is read. CallHook() catches exceptions, which would end the
// connection.
void ChatAdapter::Redraw(int index) {
    engine::CallHook(*this, [&] { UpdateItem(index, ListEnd::Finish); });
}

// ---- Rows.

const net::MessageRow& ChatAdapter::RowAt(int index) const {
    // Needs a bound channel and an index within its data, and checks neither. The reference points
    // into that data, so it must not be kept across a change of the messages.
    return channel->GetMessages().Data()[static_cast<size_t>(index)];
}

BaseMessageVH& ChatAdapter::FindTemplate(const net::BaseChatMessageModel& row) const {
    if (Is<net::UserMessageModel>(row)) return *baseMessagePrefab;
    if (Is<net::InviteClanMessageModel>(row)) return *myClanWelcomePrefab;
    if (Is<net::NewAbilityUserMessageModel>(row)) return *abilityMessagePrefab;
    if (Is<net::NewCupUserMessageModel>(row)) return *cupMessagePrefab;
    if (Is<net::SpacingMessageModel>(row) || Is<net::BaseChatMessageModel>(row)) return *spacingMessagePrefab;
    // The remaining types share the event template. A new kind of user message also ends up here
    // until it gets a test of its own.
    return *baseEventMessagePrefab;
}

std::unique_ptr<engine::RowHolder> ChatAdapter::CreateViewsHolder(int index) {
    BaseMessageVH& row =
        engine::Instantiate(engine::Ref(&FindTemplate(*RowAt(index))), &GetContent()->GetSceneObject());
    row.Clicked.Add(this,
                    [this](BaseMessageVH& clicked, TypeChatClick click) { MessageClicked(clicked, click); });
    row.Translated.Add(this, [this](BaseMessageVH& clicked) {
        // Reads the model at the time of the tap, because the row may be reused for another
        // message after it was created. This way translates into the game's language without
        // asking.
        Translate(std::static_pointer_cast<net::UserMessageModel>(clicked.GetModel()), false);
    });
    return std::make_unique<engine::RowHolder>(row.GetRect());
}

void ChatAdapter::UpdateViewsHolder(engine::RowHolder& holder) {
    const net::MessageRow& row = RowAt(holder.GetItemIndex());
    holder.GetRoot().GetSceneObject().name = row->ID;
    GetMessageRow(holder).UpdateViews(row);
}

// Reuses a row only for a message of exactly the same type. This is stricter than comparing
// templates: a ban event and a tournament event share one, yet don't share rows.
bool ChatAdapter::IsRecyclable(const engine::RowHolder& holder, int index) const {
    const net::BaseChatMessageModel& shown = *GetMessageRow(holder).GetModel();
    const net::BaseChatMessageModel& wanted = *RowAt(index);
    return typeid(shown) == typeid(wanted);
}

float ChatAdapter::UpdateItemSizeOnTwinPass(engine::RowHolder& holder) {
    // The row has to adapt to its new content before the base class measures it.
    GetMessageRow(holder).UpdateSize();
    return RecyclingList::UpdateItemSizeOnTwinPass(holder);
}

// ---- Scrolling and read messages.

void ChatAdapter::StickToHead() {
    // Leaves the list alone while the player is touching it, and when there is nothing to scroll.
    if (GetCount() == 0 || IsTouched() || GetContentSize() <= 0) return;
    stickToHeadTween->TryToggle(false, true);
    // Replace a running scroll, otherwise it would jump by a whole row in its last frame.
    StopScrolling();
    SmoothScrollTo(GetCount() - 1, 0.3f, GetViewSize() - paddingBottom, 1,
                   [this] { isPositionChanged = true; });
}

void ChatAdapter::OnUpdate() {
    if (!channel || !channel->IsDonePrepare()) return;
    // The flag is cleared even during a programmed scroll, when the position is not examined. That
    // is why StickToHead() raises it again when its scroll ends.
    if (std::exchange(isPositionChanged, false) && !IsScrolling()) {
        ToggleStick();
        PositionChanged();
    }
    // The countdown stands still while an earlier request to mark messages is in progress.
    if (readIn <= 0 || channel->IsProcessMarkRead()) return;
    readIn -= engine::Engine::Get().time.unscaledFrame;
    if (readIn <= 0) MarkReadLastVisible();
}

void ChatAdapter::ToggleStick() {
    constexpr float nearEnd = 30;
    // Shows the button when more than 30 units of content lie below the view: at an inset of -100
    // it appears, at -10 it is hidden.
    stickToHeadTween->TryToggle(GetContentInset(ListEnd::Finish) < -nearEnd, true);
}

void ChatAdapter::PositionChanged() {
    const int oldest = GetHolders().empty() ? 0 : GetHolders().front()->GetItemIndex();
    if (channel->HasMore && !channel->IsProcessLoadMore() && oldest < numberOfItemsBelowLastVisible)
        LoadMore();
    // Messages count as read 0.5 s after the last movement. IsMoving() ignores the slow end of a scroll.
    if (IsMoving() || readIn <= 0) readIn = 0.5f;
}

void ChatAdapter::LoadMore() {
    SetLoading(true);
    channel->Loading([list = engine::Ref(this), asked = std::weak_ptr(channel)] {
        if (!list || list->channel != asked.lock()) return;
        list->SetLoading(false);
        // Has the position checked again, so that another batch is requested if the oldest row is
        // still too near the start.
        list->isPositionChanged = true;
    });
}

// Marks the messages as read up to the newest one that is fully visible.
void ChatAdapter::MarkReadLastVisible() {
    constexpr float mostHidden = -15;
    for (auto holder = GetHolders().rbegin(); holder != GetHolders().rend(); ++holder) {
        const int index = (*holder)->GetItemIndex();
        const net::MessageRow& row = RowAt(index);
        // Going from the newest row upwards, skips rows that are fake, already read or hidden by
        // more than 15 units at the lower edge. An inset of -10 still passes, -40 doesn't. If no
        // row qualifies, nothing is sent.
        if (row->IsFake() || row->IndexNumber <= channel->LastReadMe ||
            GetItemInset(index, ListEnd::Finish) < mostHidden)
            continue;
        channel->MarkReadMessagesChannel(*row, [list = engine::Ref(this), read = std::weak_ptr(channel)] {
            if (list && list->channel == read.lock()) list->CountUnread();
        });
        return;
    }
}

void ChatAdapter::CountUnread() const {
    using enum ui::MarkType;
    widgets::NotificationMarkManager::Instance()[channel->IsPrivate() ? ChatPrivateUnread : ChatClanUnread]
        .SetCount(channel->UnreadCount);
}

// ---- Translations.

void ChatAdapter::Translate(const std::shared_ptr<net::UserMessageModel>& message, bool withDialog) {
    const std::string& current = engine::Engine::Get().localization.GetLanguage();
    // Without the dialog the target is the game's current language. With it, that language is
    // merely the preselected one.
    if (!withDialog) return AddTranslation(message, current);
    const auto fill = [&](widgets::ChangeLanguageDialog& dialog) {
        dialog.Locale = current;
        dialog.onOkButtonClickedEvent.Set(
            this, [this, message](const std::string& language) { AddTranslation(message, language); });
    };
    ui::UIControlStack::GetActive()->Show<widgets::ChangeLanguageDialog>(ui::DialogMode::Popup, fill);
}

void ChatAdapter::AddTranslation(const std::shared_ptr<net::UserMessageModel>& message,
                                 const std::string& language) {
    // Set before the redraw, so that the row can show that a translation is under way.
    message->IsTranslating = true;
    Rebuild({message});
    net::MachineTranslator::Instance().AddTranslationRequestAuto(
        message->GetOriginalMessage(), language,
        {nullptr, [asked = std::weak_ptr(channel), message](const net::TranslationArguments& result) {
             message->IsTranslating = false;
             // A failed request leaves the earlier translation, if there is one, as it was.
             if (result.IsSuccess) message->SetTranslated(result.TransladedText);
             // Update the channel instead of this list, which is gone if the chat was reopened meanwhile.
             if (const Channel kept = asked.lock()) kept->UpdateView();
         }});
}

}  // namespace meta
