#pragma once

#include "meta/map/MapSideButton.h"

namespace meta {

// Collects the coins of all towers, after scrolling to the last of these towers.
class CoinsButton : public MapSideButton {
public:
    void Click() override;
    // Shows that no tower has coins yet.
    widgets::SimpleHint& CreateHint() const { return ShowHint("HINTS/REWARD_PENDING"); }

protected:
    bool IsLocked() const override;
    bool IsReady() const override;
    base::DateTime GetNextTime() const override;

private:
    ENGINE_CLASS(CoinsButton, (MapSideButton))
};

}  // namespace meta
