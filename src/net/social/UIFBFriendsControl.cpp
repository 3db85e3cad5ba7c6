/*
 * Builds the friends list in two steps: IFriends supplies names and ids, then the server adds the
 * game profile of those it knows. Both are merged in names, from which UpdateData() rebuilds the
 * rows. The control listens to account updates only between OnShow() and OnHide(), and each
 * showing requests the friends again.
 */
#include "net/social/UIFBFriendsControl.h"

#include <fmt/chrono.h>
#include <fmt/format.h>

#include <algorithm>

#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "foundation/injection/IoCContainer.h"
#include "foundation/time/Clock.h"
#include "net/account/AccountHelper.h"
#include "net/account/Events.h"
#include "net/requests/Replies.h"

namespace net {

ENGINE_TYPE(UIFriendItem);
ENGINE_TYPE(UIFBFriendsControl);

namespace {

std::string DayOf(base::DateTime moment) {
    // Converts to local time before cutting off the hours, since the day can differ: at UTC+2,
    // 23:30 UTC on the 5th is 01:30 on the 6th, and the text ends in "-06".
    const std::chrono::year_month_day day(std::chrono::floor<std::chrono::days>(foundation::ToLocal(moment)));
    return fmt::format("{}-{:02}-{:02}", int{day.year()}, unsigned{day.month()}, unsigned{day.day()});
}

}  // namespace

void UIFriendItem::Initialize(const FBFriend& shown) {
    // Without a login there is no game profile to describe, so the name stands alone.
    if (shown.login.empty()) return nameText->SetText(shown.name);
    nameText->SetText(fmt::format(
        "{} ({})  {}", shown.name, shown.login,
        shown.online ? foundation::Terms::Say("FRIENDS/ONLINE")
                     : foundation::Terms::Say("FRIENDS/LAST_SEEN") + " " + DayOf(shown.lastActionTime)));
}

void UIFBFriendsControl::OnShow(bool animated) {
    UIControl::OnShow(animated);
    // This row is the template for the others, so it stays hidden itself.
    friendItem->GetSceneObject().SetActive(false);
    Events::EventAccountUpdated.Add<&UIFBFriendsControl::UpdateData>(this);
    GetFriendsPlayingThisGame();
}

void UIFBFriendsControl::OnHide(bool animated) {
    Events::EventAccountUpdated.Remove<&UIFBFriendsControl::UpdateData>(this);
    UIControl::OnHide(animated);
}

void UIFBFriendsControl::GetFriendsPlayingThisGame() {
    names.clear();
    const auto friends = foundation::ObjectExtensions::Find<IFriends>();
    if (!friends) return UpdateData();
    friends->GetFriends({this, [this](std::vector<FBFriend> found) {
                             names = std::move(found);
                             GetFriendsProfiles();
                         }});
}

void UIFBFriendsControl::GetFriendsProfiles() {
    Command("FBGetFriends")
        .Write([this](base::JsonWriter& writer) {
            WriteArray(writer, "list", [&] {
                for (const FBFriend& known : names) writer.Value(known.fbUiserId);
            });
        })
        .Send([self = engine::Ref<UIFBFriendsControl>(this)](const base::JsonValue& reply) {
            if (self) self->TakeProfiles(reply);
        });
}

void UIFBFriendsControl::TakeProfiles(const base::JsonValue& reply) {
    GetArray(reply, "profiles", [this](base::JsonValue profile) {
        // Matches by id, so the order of the reply doesn't matter, and profiles of people who
        // aren't in the list are skipped.
        const auto known = std::ranges::find(names, profile["fb"].AsString(), &FBFriend::fbUiserId);
        if (known == names.end()) return;
        known->id = profile["id"].AsString();
        known->login = profile["name"].AsString();
        // The server sends this as text, and the comparison is exact: "true" would count as
        // offline.
        known->online = profile["online"].AsString() == "True";
        AccountHelper::GetLocalTime(profile, "lastActionTime", known->lastActionTime);
    });
    UpdateData();
}

void UIFBFriendsControl::UpdateData() {
    // Removes everything inside content, so the template row must be placed elsewhere.
    for (const auto& row : content->GetChildren()) engine::Destroy(row.get());
    for (const FBFriend& known : names) {
        auto& row = engine::Instantiate(friendItem.Get(), content.Get());
        // A copy of the hidden template starts hidden too.
        row.GetSceneObject().SetActive(true);
        row.Initialize(known);
    }
}

}  // namespace net
