#pragma once

#include "meta/map/MapSideButton.h"

namespace meta {

// Leads to the last tower with coins.
class CoinsButton : public MapSideButton {
public:
    void Click() override;
    // Tells that no tower has any yet.
    widgets::SimpleHint& CreateHint() const { return ShowHint("HINTS/REWARD_PENDING"); }

protected:
    bool IsLocked() const override;
    bool IsReady() const override;
    base::DateTime GetNextTime() const override;

private:
    ENGINE_CLASS(CoinsButton, (MapSideButton))
};

}  // namespace meta
