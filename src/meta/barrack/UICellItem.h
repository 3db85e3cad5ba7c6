#pragma once

#include "ui/controls/UICardBase.h"

namespace meta {

// A cell of the barrack's grid, with a card in its center.
class UICellItem : public engine::RectComponent {
public:
    void Set(ui::UICardBase& card);
    // Returns the card, or null if it isn't a T.
    template <class T>
    T* GetItem() const {
        return engine::As<T>(currentItem.Get());
    }

private:
    engine::Ref<ui::UICardBase> currentItem;

    ENGINE_CLASS(UICellItem, (engine::RectComponent))
};

}  // namespace meta
