#include "BattleReport.h"

#include <fmt/format.h>

#include <cstdio>

#include "base/json/JsonExtensions.h"
#include "battle/stepping/StateHash.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"

using battle_host::GamePlayer;

BattleReport::BattleReport() {
    const auto& hub = GamePlayer::GetGlobalEvents();
    hub->gameCreated.Add<&BattleReport::OnCreated>(this);
    hub->GameStarted.Add<&BattleReport::OnStarted>(this);
    hub->GameComplete.Add<&BattleReport::OnComplete>(this);
}

BattleReport::~BattleReport() {
    const auto& hub = GamePlayer::GetGlobalEvents();
    hub->gameCreated.Remove<&BattleReport::OnCreated>(this);
    hub->GameStarted.Remove<&BattleReport::OnStarted>(this);
    hub->GameComplete.Remove<&BattleReport::OnComplete>(this);
}

void BattleReport::OnStarted() {
    if (!ready) ready = engine::Engine::Get().resources.GetLoaded();
}

void BattleReport::OnComplete() {
    const GamePlayer& host = *GamePlayer::Instance;
    const battle::QuestGame& game = *host.GetGame();
    const auto status = game.GetSystem<battle::IEcsCompletionStatusSystem>();
    base::JsonWriter writer;
    WriteObject(writer, [&] {
        WriteProperty(writer, "battle", host.GetQuestID());
        WriteProperty(writer, "stars", status ? static_cast<int32_t>(status->GetCompletionStatus()) : 0);
        WriteProperty(writer, "steps", game.FrameCount() - game.StartedFrame);
        WriteProperty(writer, "hash", fmt::format("{:016x}", battle::StateHash(game)));
        WriteArray(writer, "readAfterPlay", [&] {
            for (const std::string& name : engine::Engine::Get().resources.GetLoaded())
                if (ready && !ready->contains(name)) writer.Value(name);
        });
    });
    fmt::print("{}\n", writer.ToString());
    std::fflush(stdout);
}
