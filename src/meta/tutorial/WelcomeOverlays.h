#pragma once

#include "battle_host/shell/IWelcomeOverlays.h"

namespace meta {

class WelcomeOverlays : public battle_host::IWelcomeOverlays {
public:
    void Create(battle::GameType type, engine::Transform& parent) override;
};

}  // namespace meta
