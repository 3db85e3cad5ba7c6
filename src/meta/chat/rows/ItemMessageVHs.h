#pragma once

#include "battle_ui/abilities/UIAbilityView.h"
#include "meta/chat/rows/UserMessageVH.h"
#include "meta/clans/ClanHeader.h"

namespace meta {

// A message with a picture of the ability or cup that it is about.
class ItemMessageVH : public UserMessageVH {
protected:
    float GetItemWidth() const override;
    float PlaceItem(float from) override;

private:
    engine::Ref<engine::RectTransform> item;

    ENGINE_CLASS(ItemMessageVH, (UserMessageVH), (item))
};

// The message that a hero has a new ability.
class NewAbilityUserMessageVH : public ItemMessageVH {
public:
    void UpdateViews(const net::MessageRow& row) override;

private:
    engine::Ref<battle_ui::UIAbilityView> ability;

    ENGINE_CLASS(NewAbilityUserMessageVH, (ItemMessageVH), (ability))
};

// The message that a player has won a cup.
class NewCupUserMessageVH : public ItemMessageVH {
public:
    void UpdateViews(const net::MessageRow& row) override;

private:
    engine::Ref<engine::Image> cup;
    engine::Ref<foundation::NamedSprites> cups;

    ENGINE_CLASS(NewCupUserMessageVH, (ItemMessageVH), (cup, cups))
};

// An invitation to the clan of another player. A tap on the message opens the clan's page.
class InviteClanMessageVH : public UserMessageVH {
public:
    void UpdateViews(const net::MessageRow& row) override;
    void ClickedClanJoin();
    void ClickedMessageHandler();

protected:
    float GetLeastWidth() const override {
        return GetInvitation().Clan ? 760 : UserMessageVH::GetLeastWidth();
    }
    float PlaceFoot(float from) override;

private:
    const net::InviteClanMessageModel& GetInvitation() const {
        return static_cast<const net::InviteClanMessageModel&>(GetMessage());
    }

    engine::Ref<engine::RectTransform> clanHeaderTransform;
    engine::Ref<ClanHeader> clanHeader;
    engine::Ref<engine::SceneObject> joinButton;

    ENGINE_CLASS(InviteClanMessageVH, (UserMessageVH),
                 (clanHeaderTransform, clanHeader, joinButton, ClickedClanJoin, ClickedMessageHandler))
};

}  // namespace meta
