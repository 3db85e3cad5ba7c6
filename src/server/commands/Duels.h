#pragma once

#include <string>
#include <string_view>

#include "server/Call.h"

namespace server {

// The duel that is offered with an opponent, by his profile's id. Refuses when there is none.
std::string FindDuelWith(Call& call, std::string_view profile);

}  // namespace server
