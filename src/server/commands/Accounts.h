#pragma once

#include <optional>
#include <string>

#include "server/Family.h"

namespace server {

// Whether a player or a clan may be called so.
bool IsName(std::string_view name);
// The server has brought him along. They have the ids below all others.
bool IsResident(const Call& call, int64_t player);
// The player of an id as the client writes it.
std::optional<int64_t> FindPlayer(Call& call, std::string_view id);
std::string PlayerName(Call& call, int64_t player);
// The language that his client speaks: "en".
std::string PlayerLocale(Call& call, int64_t player);
void StorePlayerName(Call& call, int64_t player, std::string_view name);
void StoreAvatar(Call& call, std::string_view avatar);
// As names are looked for: great and small letters are the same.
std::string FoldName(std::string_view name);
// Something of the text can be seen, and nothing of it changes how the rest is shown.
bool IsReadable(std::string_view text);
// What the player writes for others, by its key. Refuses more than 500 letters or ten line breaks, and all
// other control characters.
std::string ReadWritten(Call& call, std::string_view key);
// When he was there last.
int64_t LastActionTime(Call& call, int64_t player);
void DeletePlayer(Call& call, int64_t player);
bool HasVersionReward(Call& call);
bool HasHighestLevel(Call& call);
// The player's level or clan is another one. At the highest level nobody is offered experience without a
// clan.
void ChangedUseForExp(Call& call);
// Whether the player's level has opened a part of the game.
bool IsActivityOpen(Call& call, std::string_view name);
void CheckActivity(Call& call, std::string_view name);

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
