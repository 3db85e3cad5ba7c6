#pragma once

#include <string>
#include <vector>

#include "base/text/DateTime.h"
#include "engine/text/Text.h"
#include "net/social/SocialManager.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/WrittenText.h"

namespace net {

// A friend in the social network. For friends who play the game, "login" is their name in the game.
struct FBFriend {
    std::string name;
    std::string login;
    std::string id;
    std::string url;
    std::string fbUiserId;
    bool online = false;
    base::DateTime lastActionTime = base::MinDateTime;
};

// Provides the list of friends. May call back in a later frame.
class IFriends {
public:
    virtual ~IFriends() = default;
    virtual void GetFriends(engine::Event<std::vector<FBFriend>> callback) = 0;
};

class UIFriendItem : public engine::Component {
public:
    void Initialize(const FBFriend& shown);

private:
    ui::WrittenText nameText;

    ENGINE_CLASS(UIFriendItem, (engine::Component), (nameText))
};

class UIFBFriendsControl : public ui::UIControl {
public:
protected:
    void OnShow(bool animated) override;
    void OnHide(bool animated) override;

private:
    void GetFriendsPlayingThisGame();
    void GetFriendsProfiles();
    void TakeProfiles(const base::JsonValue& reply);
    void UpdateData();

    engine::Ref<UIFriendItem> friendItem;
    engine::Ref<engine::SceneObject> content;
    std::vector<FBFriend> names;

    ENGINE_CLASS(UIFBFriendsControl, (ui::UIControl), (friendItem, content))
};

}  // namespace net
