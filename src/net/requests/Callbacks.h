#pragma once

#include <optional>

#include "engine/core/Event.h"
#include "net/account/SimpleReward.h"

// The commands of the server, grouped in headers. The functions return immediately. The reply is applied to
// the account and passed to the callback in a later frame. Empty optional values aren't sent.
namespace net::ServerRequest {

using Done = engine::Event<>;
// Called with whether the server agreed.
using Agreed = engine::Event<bool>;
using Reward = std::optional<SimpleReward>;

}  // namespace net::ServerRequest
