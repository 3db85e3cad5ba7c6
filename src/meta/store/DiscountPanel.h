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

// Shows the picture that is named after the current discount, and hides the others.
class DiscountImage : public widgets::BaseView {
protected:
    void OnUpdateData(bool animated) override;

private:
    std::vector<engine::Ref<engine::Image>> discountImages;

    ENGINE_CLASS(DiscountImage, (widgets::BaseView), (discountImages))
};

// The discount on talents or hero upgrades, and when it ends. Hidden during the tutorial.
class DiscountPanel : public DiscountImage {
protected:
    void OnUpdateData(bool animated) override;

private:
    void Show(bool hasDiscount, std::string_view term, double factor, base::DateTime end);

    DiscountType discountType{};
    // Shown when there is no discount; may be null.
    engine::Ref<engine::SceneObject> disableObject;
    engine::Ref<engine::SceneObject> discountMessageObject;
    engine::Ref<engine::Text> discountMessageText;
    engine::Ref<ui::UITimer> discountTimer;
    // Frees the panel's place in a row when there is no discount; may be null.
    engine::Ref<engine::LayoutElement> layoutElement;

    ENGINE_CLASS(DiscountPanel, (DiscountImage),
                 (discountType, disableObject, discountMessageObject, discountMessageText, discountTimer,
                  layoutElement))
};

}  // namespace meta
