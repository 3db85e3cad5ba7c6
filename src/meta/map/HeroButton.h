#pragma once

#include "widgets/BaseView.h"

namespace meta {

// Whom the player's way through the towers brings next. He glows once his tower is open.
class HeroButton : public widgets::BaseView {
public:
    void Click();

protected:
    void OnUpdateData(bool animated) override;

private:
    void ShowFigure(const std::string& name);
    void RemoveFigure();

    engine::Ref<engine::SceneObject> content, container;
    engine::Ref<engine::SceneObject> currentHeroObject, effectObject;

    ENGINE_CLASS(HeroButton, (widgets::BaseView), (content, container, Click))
};

}  // namespace meta
