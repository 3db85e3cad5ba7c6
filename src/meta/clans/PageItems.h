#pragma once

#include "engine/text/Text.h"
#include "meta/profile/ProfileItem.h"
#include "net/clans/Clan.h"
#include "ui/controls/UIButton.h"

namespace meta {

// A free place in the clan, or the place that its next level adds.
class EmptyMemberItem : public engine::RectComponent {
public:
    // The place counts from 0.
    void SetPosition(int32_t place);
    void UpdateData();
    void SetLevelLimit(int32_t level);
    void ClickInvite();

private:
    engine::Ref<engine::Text> positionText, messageText;
    engine::Ref<engine::SceneObject> inviteButton;
    bool isFinalItem = false;

    ENGINE_CLASS(EmptyMemberItem, (engine::RectComponent),
                 (positionText, messageText, inviteButton, ClickInvite))
};

// A place reserved for an invited player.
class InviteMemberItem : public engine::RectComponent {
public:
    void UpdateData(const net::InviteMemberInfo& invite, int32_t place);
    void Click();
    void ClickRemove();

private:
    engine::Ref<ProfileItem> profileItem;
    engine::Ref<engine::Text> positionText;
    engine::Ref<engine::SceneObject> removeButton, waitingMark;
    std::shared_ptr<net::Profile> target;

    ENGINE_CLASS(InviteMemberItem, (engine::RectComponent),
                 (profileItem, positionText, removeButton, waitingMark, Click, ClickRemove))
};

}  // namespace meta
