#pragma once

#include "ui/controls/UIControl.h"

namespace ui {

// Holds a dialog over the loading screen, where there is no UIControlStack. Destroyed with the dialog.
class OverLoading : public engine::Component {
public:
    // Instantiates the template "UIControls/" + the class's name. The caller fills and shows the dialog.
    template <class T>
    static T& Create() {
        return static_cast<T&>(Place(*UIControl::Load<T>()));
    }

private:
    static UIControl& Place(const UIControl& original);

    ENGINE_CLASS(OverLoading, (engine::Component))
};

}  // namespace ui
