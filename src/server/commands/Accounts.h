#pragma once

#include <optional>
#include <string>

#include "server/Family.h"

namespace server {

// Whether this is a valid name for a player or a clan.
bool IsName(std::string_view name);
// Whether the player was created by the server. Residents have the lowest ids.
bool IsResident(const Call& call, int64_t player);
// Finds a player by the id that a client has sent as text.
std::optional<int64_t> FindPlayer(Call& call, std::string_view id);
std::string PlayerName(Call& call, int64_t player);
// The language of the player's client, like "en".
std::string PlayerLocale(Call& call, int64_t player);
// How far the local time of the player's device is ahead of UTC, in milliseconds.
int64_t UtcOffset(Call& call);
void StorePlayerName(Call& call, int64_t player, std::string_view name);
void StoreAvatar(Call& call, std::string_view avatar);
// Folds the case of a name, so that searches ignore it.
std::string FoldName(std::string_view name);
// Whether the text has visible letters, and no characters that change how the rest is displayed.
bool IsReadable(std::string_view text);
// Returns an argument that other players will read. Refuses more than 500 letters or ten line breaks, and all
// other control characters.
std::string ReadWritten(Call& call, std::string_view key);
// When the player was last online.
int64_t LastActionTime(Call& call, int64_t player);
void DeletePlayer(Call& call, int64_t player);
bool HasVersionReward(Call& call);
bool HasHighestLevel(Call& call);
// Call this when the player's level or clan has changed. Experience is only offered while the player or their
// clan can use it, so this may update the shop and the advertisements.
void ChangedUseForExp(Call& call);
// Whether the player's level has opened a part of the game.
bool IsActivityOpen(Call& call, std::string_view name);
void CheckActivity(Call& call, std::string_view name);

// Steps of the client's tutorial that the server knows.
enum class TutorialStep { Chest = 6, Chest2 = 9, Finish = 11 };
// Stores the player's progress in the tutorial. Earlier steps and those not earned yet are ignored.
void StoreTutorialStep(Call& call, TutorialStep step);
// Stores the tutorial step that the command contains, if any.
void TakeTutorialStep(Call& call);
bool HasFinishedTutorial(Call& call);

// A further log-in for an existing account. Older ones stay valid.
struct LogInPair {
    std::string login;
    std::string password;
};
LogInPair MakeLogIn(Call& call, int64_t player);

}  // namespace server
