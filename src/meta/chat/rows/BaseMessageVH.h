#pragma once

#include "engine/canvas/RectComponent.h"
#include "engine/core/Event.h"
#include "net/chat/BaseChatMessageModel.h"

namespace meta {

// What a touch on a row asks for.
enum class TypeChatClick { Message, Item, Avatar, Delete, Private, Block, Unblock, Profile };

// A row of a channel: it shows one message after the other, all of the same class. By itself it is as high as
// the gap that it stands for, and nothing for what this client doesn't know.
class BaseMessageVH : public engine::RectComponent {
public:
    virtual void UpdateViews(const net::MessageRow& row) { model = row; }
    // Fits the row to what it shows, at its present width.
    virtual void UpdateSize();
    // Not yet read what it shows: a day that is pinned elsewhere hides here.
    void SetVisibleMyItemInList(bool isVisible);

    const net::MessageRow& GetModel() const { return model; }
    // Where its menu points.
    engine::RectTransform& GetMenuTarget() const { return *container; }
    void ClickMessage() { Clicked(*this, TypeChatClick::Message); }

    engine::Event<BaseMessageVH&, TypeChatClick> Clicked;
    // It is to be translated into the player's language.
    engine::Event<BaseMessageVH&> Translated;

protected:
    engine::Ref<engine::RectTransform> container;

private:
    net::MessageRow model;

    ENGINE_CLASS(BaseMessageVH, (engine::RectComponent), (container, ClickMessage))
};

}  // namespace meta
