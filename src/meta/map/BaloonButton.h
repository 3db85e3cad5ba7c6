#pragma once

#include "meta/map/MapSideButton.h"

namespace meta {

// Scrolls the map to the balloon, or opens its screen directly.
class BaloonButton : public MapSideButton {
public:
    void Click() override;
    // Shows that the next balloon is still on its way.
    widgets::SimpleHint& CreateHint() const { return ShowHint("HINTS/BALOON_PENDING"); }
    void OpenBaloon();

protected:
    bool IsLocked() const override;
    bool IsReady() const override;
    base::DateTime GetNextTime() const override;

private:
    ENGINE_CLASS(BaloonButton, (MapSideButton))
};

}  // namespace meta
