/*
 * Lists the account's news, one row for each entry, and marks it as read on the way out.
 * ClickRead() waits for the reply before hiding, while OnHide() makes its own call without
 * waiting.
 */
#include "shell/popups/UINewsScreen.h"

#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/news/NewsChannel.h"

using net::NewsChannel;

namespace shell {

ENGINE_TYPE(UINews);
ENGINE_TYPE(UINewsScreen);

void UINews::Init(const std::string& newTitle, const std::string& newText, bool isNew) {
    title->SetText(newTitle);
    text->SetText(newText);
    shieldNew->SetActive(isNew);
    back->SetAlpha(isNew ? 1 : 0.5f);
}

void UINewsScreen::UpdateScreen() {
    container->Sync(
        *newsTemplate, net::Account::Instance->newsChanel->newsList,
        [](UINews& row, const NewsChannel::News& news) { row.Init(news.title, news.text, !news.isRead); });
}

void UINewsScreen::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    UpdateScreen();
}

void UINewsScreen::ClickRead() {
    button->SetWaiterActive(true);
    Read({this, [this] { OnRead(); }});
}

void UINewsScreen::OnHide(bool animated) {
    BaseView::OnHide(animated);
    // The account can be gone by the time the screen hides.
    if (net::Account::Instance) Read({});
}

void UINewsScreen::Read(const engine::Event<>& complete) {
    NewsChannel& channel = *net::Account::Instance->newsChanel;
    // With nothing to mark, complete runs at once, so ClickRead() still closes the screen. The
    // check comes before front(), which needs a list that isn't empty.
    if (!channel.HasNews()) return complete();
    channel.MarkAsRead(channel.newsList.front().id, complete);
}

}  // namespace shell
