#pragma once

#include <boost/describe/enum.hpp>
#include <vector>

#include "engine/canvas/Image.h"
#include "engine/layout/LayoutElement.h"
#include "engine/text/Text.h"
#include "ui/controls/UITimer.h"
#include "widgets/BaseView.h"

namespace meta {

enum class DiscountType { Talents, Upgrade };
BOOST_DESCRIBE_ENUM(DiscountType, Talents, Upgrade);

// Of several pictures, the one of the occasion that the server names.
class DiscountImage : public widgets::BaseView {
protected:
    void OnUpdateData(bool animated) override;

private:
    std::vector<engine::Ref<engine::Image>> discountImages;

    ENGINE_CLASS(DiscountImage, (widgets::BaseView), (discountImages))
};

// Tells by how much talents or heroes' levels are cheaper now, and until when. A new player learns first.
class DiscountPanel : public DiscountImage {
protected:
    void OnUpdateData(bool animated) override;

private:
    void Show(bool hasDiscount, std::string_view term, double factor, base::DateTime end);

    DiscountType discountType{};
    // What stands in its place otherwise, or nothing.
    engine::Ref<engine::SceneObject> disableObject;
    engine::Ref<engine::SceneObject> discountMessageObject;
    engine::Ref<engine::Text> discountMessageText;
    engine::Ref<ui::UITimer> discountTimer;
    // Takes no room in its row without a discount. Not every row has one.
    engine::Ref<engine::LayoutElement> layoutElement;

    ENGINE_CLASS(DiscountPanel, (DiscountImage),
                 (discountType, disableObject, discountMessageObject, discountMessageText, discountTimer,
                  layoutElement))
};

}  // namespace meta
