#pragma once

#include "widgets/BaseView.h"

namespace meta {

// The button that opens the shop of a seasonal event, shown while the event lasts.
class EventButton : public widgets::BaseView {
public:
    virtual void Click() = 0;

protected:
    void OnUpdateData(bool animated) override;
    virtual bool HasEvent() const = 0;

private:
    engine::Ref<engine::SceneObject> button;

    ENGINE_CLASS(EventButton, (widgets::BaseView), (button, Click))
};

class NYEventButton : public EventButton {
public:
    void Click() override;

private:
    bool HasEvent() const override;

    ENGINE_CLASS(NYEventButton, (EventButton))
};

class SVEventButton : public EventButton {
public:
    void Click() override;

private:
    bool HasEvent() const override;

    ENGINE_CLASS(SVEventButton, (EventButton))
};

}  // namespace meta
