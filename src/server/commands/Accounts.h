#pragma once

#include <optional>
#include <string>

#include "server/Family.h"

namespace server {

// An id as the client writes it. 0 for another text.
int64_t ToId(std::string_view text);
// Whether a player or a clan may be called so.
bool IsName(std::string_view name);
// The player of such an id.
std::optional<int64_t> FindPlayer(Call& call, std::string_view id);
std::string PlayerName(Call& call, int64_t player);
// When he was there last.
int64_t LastActionTime(Call& call, int64_t player);
void DeletePlayer(Call& call, int64_t player);
bool HasVersionReward(Call& call);

// Some of the client's steps of the tutorial.
enum class TutorialStep { Chest = 6, Chest2 = 9, Finish = 11 };
// The tutorial only goes on. A step that isn't earned changes nothing.
void StoreTutorialStep(Call& call, TutorialStep step);
// The one that the command brings along, if it does.
void TakeTutorialStep(Call& call);
bool HasFinishedTutorial(Call& call);

// Another way into an account; the older ones stay.
struct LogInPair {
    std::string login;
    std::string password;
};
LogInPair MakeLogIn(Call& call, int64_t player);

}  // namespace server
