#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "net/requests/Callbacks.h"

namespace net {

namespace ServerRequest {

// Commands for testers and administrators.
void GoToTheFuture(int64_t seconds, Done callback = {});
void PLZGiveMeTheMoney(int32_t gold, int32_t gems, int32_t stars, Done callback = {});
void CompleteAllTasks();
void ResetAllTasks();
// Calls back with another player's log-in and password.
void GetAuthData(std::string_view accountId, engine::Event<const std::string&, const std::string&> callback,
                 Done refused = {});

}  // namespace ServerRequest
}  // namespace net
