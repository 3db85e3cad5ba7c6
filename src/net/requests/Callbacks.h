#pragma once

#include <optional>

#include "engine/core/Event.h"
#include "net/account/SimpleReward.h"

// Every command that the server knows stands in a header of its family. A call returns at once; the reply is
// applied to the account, and then told to the callback, inside a later frame. What is optional and absent
// isn't sent.
namespace net::ServerRequest {

using Done = engine::Event<>;
// Whether the server agreed.
using Agreed = engine::Event<bool>;
using Reward = std::optional<SimpleReward>;

}  // namespace net::ServerRequest
