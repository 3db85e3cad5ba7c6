#pragma once

#include "ui/controls/UICardBase.h"

namespace meta {

// A place of the barrack's grid, with the card in its middle.
class UICellItem : public engine::RectComponent {
public:
    void Set(ui::UICardBase& card);
    // None when it is another kind of card.
    template <class T>
    T* GetItem() const {
        return engine::As<T>(currentItem.Get());
    }

private:
    engine::Ref<ui::UICardBase> currentItem;

    ENGINE_CLASS(UICellItem, (engine::RectComponent))
};

}  // namespace meta
