#pragma once

#include "engine/canvas/RectComponent.h"
#include "engine/core/Event.h"
#include "net/chat/BaseChatMessageModel.h"

namespace meta {

// The action that a tap on a row or on one of its buttons requests.
enum class TypeChatClick { Message, Item, Avatar, Delete, Private, Block, Unblock, Profile };

// A row in a channel's list, reused for messages of the same class. The base class itself serves as the gap
// between two messages, and as an empty row for a message of an unknown type.
class BaseMessageVH : public engine::RectComponent {
public:
    virtual void UpdateViews(const net::MessageRow& row) { model = row; }
    // Fits the height of the row to its content at the current width.
    virtual void UpdateSize();
    // Hides the content but keeps the height. Used for a date that is pinned to the upper edge.
    void SetVisibleMyItemInList(bool isVisible);

    const net::MessageRow& GetModel() const { return model; }
    // The rectangle that the row's menu points at.
    engine::RectTransform& GetMenuTarget() const { return *container; }
    void ClickMessage() { Clicked(*this, TypeChatClick::Message); }

    engine::Event<BaseMessageVH&, TypeChatClick> Clicked;
    // Raised when the player wants the message translated into their language.
    engine::Event<BaseMessageVH&> Translated;

protected:
    engine::Ref<engine::RectTransform> container;

private:
    net::MessageRow model;

    ENGINE_CLASS(BaseMessageVH, (engine::RectComponent), (container, ClickMessage))
};

}  // namespace meta
