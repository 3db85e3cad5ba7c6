#pragma once

#include "engine/scene/Component.h"

namespace net {

// Writes the id of the last account on this device into the text of the same object.
class AccountIdText : public engine::Component {
public:
    void OnStart() override;

private:
    ENGINE_CLASS(AccountIdText, (engine::Component))
};

}  // namespace net
