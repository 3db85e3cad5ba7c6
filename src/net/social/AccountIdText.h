#pragma once

#include "engine/scene/Component.h"

namespace net {

// Makes the text beside it the id of the account that was here last.
class AccountIdText : public engine::Component {
public:
    void OnStart() override;

private:
    ENGINE_CLASS(AccountIdText, (engine::Component))
};

}  // namespace net
