/*
 * Keeps the current battle in the preferences, so that it can go on after the game was closed. The
 * text lies under a key made of the account's id and the game version, and a second key for the
 * account names the version that saved an unfinished battle. A newer version uses that name to
 * find and delete a battle it doesn't try to read. What is stored is gathered from the host, the
 * running game and the account's survival data.
 */
#include "battle_host/saving/ReplaySaver.h"

#include <fmt/format.h>

#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"
#include "base/serialization/BitStreamWriter.h"
#include "base/serialization/Compressor.h"
#include "battle/combat/abilities/BoostersSystem.h"
#include "battle/stepping/QuestGame.h"
#include "battle_host/GamePlayer.h"
#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/storage/Preferences.h"
#include "foundation/settings/StoredValues.h"
#include "net/account/Account.h"
#include "net/survival/SurvivalManager.h"

using foundation::GetPreferences;

namespace battle_host::ReplaySaver {
namespace {

// The preferences key for the game version in which the battle was interrupted.
std::string VersionKey() { return fmt::format("LastGame_{}", net::Account::Instance->id); }
// For account 42 and version 1.5 this gives "LastGame_42_1.5", while VersionKey() is
// "LastGame_42". Passing another version gives the key of the battle which that version saved.
std::string Key(std::string_view version = engine::Engine::Get().version) {
    return fmt::format("{}_{}", VersionKey(), version);
}

// Battles against a clan boss and adventures can't be continued, but their results must not be lost.
bool IsWorthKeeping(const GamePlayer& host) {
    const battle::QuestGame* const game = host.GetGame();
    if (!game || !game->IsValid || game->IsReplay || !game->GamePlaying || game->QuestInfo->fakeGame)
        return false;
    // Decided before the mode is looked at, so a finished battle of any mode is kept as long as
    // its result is open. The modes excluded below are excluded only while they are being played.
    if (game->IsComplete()) return host.IsResultOpen();
    return host.GetGameType() != battle::GameType::clanBoss &&
           host.GetGameType() != battle::GameType::adventure;
}

TempReplay Describe(GamePlayer& host) {
    TempReplay kept;
    kept.title = host.GameTitle;
    kept.gameName = host.GameName;
    kept.shouldStartAutomatically = host.ShouldStartAutomatically;
    kept.cachedPositions = host.GetCachedPositions();

    const battle::QuestGame& game = *host.GetGame();
    kept.isOver = game.IsComplete();
    kept.boosters = game.GetSystem<battle::BoostersSystem>()->Boosters;
    const net::SurvivalManager& runs = *net::Account::Instance->survivalManager;
    // Other battles leave these members at their defaults, so the survival data of the account
    // isn't mistaken for theirs.
    if (game.QuestInfo->IsSurvivalQuest()) {
        kept.uuid = runs.uuid;
        kept.ticketId = runs.ticketId;
        kept.SurvivalReward = runs.currentGameReward;
    }
    kept.ReplayInfo = host.GameInfo();
    // A reference to the object that GameInfo() returned, not a copy, so the assignments below
    // change that object too.
    battle::ReplayInfo& record = *kept.ReplayInfo;
    record.gameId = host.GameID;
    record.profileID = net::Account::Instance->id;
    record.questInfo = game.QuestInfo;
    record.survivalPart.stage = runs.stage;
    base::BitStreamWriter writer;
    game.Write(writer);
    // The state is binary, so it is compressed into a string that fits into the JSON text.
    record.frame = base::Compressor::CompressToString(writer.GetSerializedData());
    return kept;
}

}  // namespace

void AddReplay() {
    GamePlayer* const host = GamePlayer::Instance.Get();
    // The account is checked first, because the keys and the description both read it.
    if (!net::Account::Instance || !host || !IsWorthKeeping(*host)) return;
    base::JsonWriter writer;
    WriteObject(writer, [&] { Describe(*host).Serialize(writer); });
    GetPreferences().SetString(Key(), writer.ToString());
    // Only an unfinished battle sets the version. One that was saved only after its end is
    // therefore not reported by RemoveOlderReplay.
    if (!host->GetGame()->IsComplete())
        GetPreferences().SetString(VersionKey(), engine::Engine::Get().version);
    GetPreferences().Flush();
}

void RemoveReplay() {
    if (!net::Account::Instance) return;
    GetPreferences().Delete(Key());
    GetPreferences().Delete(VersionKey());
}

bool RemoveOlderReplay() {
    const std::string version = GetPreferences().GetString(VersionKey());
    // If the stored version is 1.4 and 1.5 is running, the text of 1.4 and the version key are
    // deleted. If both are 1.5, everything stays for GetReplay.
    if (version.empty() || version == engine::Engine::Get().version) return false;
    GetPreferences().Delete(Key(version));
    GetPreferences().Delete(VersionKey());
    return true;
}

// Looks only for the key, so GetReplay can still return nothing if the text can't be read.
bool HasReplay() { return GetPreferences().Has(Key()); }

std::optional<TempReplay> GetReplay() {
    const std::string text = GetPreferences().GetString(Key());
    if (text.empty()) return {};
    try {
        const base::JsonDocument document(text);
        // The constructor throws if the record is missing. That ends in the same handler as broken
        // JSON, so the caller sees both as no saved battle.
        return TempReplay(document.Root());
    } catch (const std::exception& error) {
        engine::LogError(fmt::format("The interrupted battle can't be read: {}", error.what()));
        return {};
    }
}

}  // namespace battle_host::ReplaySaver
