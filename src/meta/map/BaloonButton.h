#pragma once

#include "meta/map/MapSideButton.h"

namespace meta {

// Leads to the balloon, or opens at once what it carries.
class BaloonButton : public MapSideButton {
public:
    void Click() override;
    // Tells that the next one is still on its way.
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
