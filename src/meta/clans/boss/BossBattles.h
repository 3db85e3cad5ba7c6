#pragma once

namespace meta::BossBattles {

// A fight against the clan's boss. Refused, the player stays where he is, or comes back to the menus.
void Start(bool shouldStartAutomatically);

}  // namespace meta::BossBattles
