/*
 * Gathers figures while a battle runs and prints them as one JSON line when it completes. Creation
 * clears the old figures, the first start takes a snapshot of the loaded resources, each frame
 * adds to the pace of the current speed, and completion writes everything out. The delay from
 * welcome to first hit is kept apart from this and printed by itself. The handlers are registered
 * with this object's address, so the destructor has to remove the same set that the constructor
 * added.
 */
#include "BattleReport.h"

#include <fmt/format.h>

#include <cmath>
#include <cstdio>

#include "base/json/JsonExtensions.h"
#include "battle/stepping/StateHash.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "meta/tutorial/UIHelloDialog.h"
#include "presentation/camera/VirtualCameraManager.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/pools/PoolSystem.h"

using battle_host::GamePlayer;

BattleReport::BattleReport(Showing& showing) : showing(showing) {
    const auto& hub = GamePlayer::GetGlobalEvents();
    hub->gameCreated.Add<&BattleReport::OnCreated>(this);
    hub->GameStarted.Add<&BattleReport::OnStarted>(this);
    hub->GameComplete.Add<&BattleReport::OnComplete>(this);
    hub->CharacterDamaged.Add<&BattleReport::OnDamaged>(this);
    ui::UIControl::passed.Add<&BattleReport::OnPassed>(this);
    engine::Engine::Get().At(engine::Phase::Cameras).Add<&BattleReport::OnFrame>(this);
}

BattleReport::~BattleReport() {
    const auto& hub = GamePlayer::GetGlobalEvents();
    hub->gameCreated.Remove<&BattleReport::OnCreated>(this);
    hub->GameStarted.Remove<&BattleReport::OnStarted>(this);
    hub->GameComplete.Remove<&BattleReport::OnComplete>(this);
    hub->CharacterDamaged.Remove<&BattleReport::OnDamaged>(this);
    ui::UIControl::passed.Remove<&BattleReport::OnPassed>(this);
    engine::Engine::Get().At(engine::Phase::Cameras).Remove<&BattleReport::OnFrame>(this);
}

void BattleReport::OnCreated() {
    ready.reset();
    speeds.clear();
    // Zero tells OnFrame that there is no earlier frame of this battle to measure from.
    steps = 0;
}

void BattleReport::OnStarted() {
    if (ready) return;
    ready = engine::Engine::Get().resources.GetLoaded();
    showing.costs = {};
}

void BattleReport::OnFrame() {
    const battle::QuestGame* const game = GamePlayer::Instance ? GamePlayer::Instance->GetGame() : nullptr;
    if (!game || !ready || game->IsComplete()) return;
    const engine::Time& time = engine::Engine::Get().time;
    const int32_t now = game->FrameCount();
    // The steps and time since the last frame belong to the speed noted then, not to the current
    // one. If the count went from 100 to 103 in 0.05 s and the speed was 2, speeds[2] gains 3
    // steps and 0.05 s.
    if (steps > 0) {
        Pace& pace = speeds[speed];
        pace.steps += now - steps;
        pace.seconds += time.unscaledFrame;
    }
    steps = now;
    speed = game->IsPaused() ? 0 : time.scale;
}

void BattleReport::OnPassed(const ui::UIControl& control, ui::UIControl::Moment moment) {
    if (moment == ui::UIControl::Moment::ShowBegin && control.IsType<meta::UIHelloDialog>())
        welcomedAt = engine::Engine::Get().time.realSeconds;
}

void BattleReport::OnDamaged(battle::DamageBlock) {
    // Only the first hit after a welcome prints; the reset below silences the others until the
    // dialog is shown again.
    if (!welcomedAt) return;
    fmt::print("{{\"firstBlowAfter\":{:.1f}}}\n", engine::Engine::Get().time.realSeconds - *welcomedAt);
    welcomedAt.reset();
}

void BattleReport::WriteSpeeds(base::JsonWriter& writer) const {
    WriteArray(writer, "speeds", [&] {
        for (const auto& [rate, pace] : speeds)
            WriteObject(writer, [&] {
                WriteProperty(writer, "speed", rate);
                WriteProperty(writer, "steps", pace.steps);
                // Rounds to hundredths: 12.346 becomes 12.35.
                WriteProperty(writer, "seconds", std::round(pace.seconds * 100) / 100);
            });
    });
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
        // Sixteen hexadecimal digits with leading zeros, so hashes have equal length: 255 gives
        // 00000000000000ff.
        WriteProperty(writer, "hash", fmt::format("{:016x}", battle::StateHash(game)));
        WriteArray(writer, "readAfterPlay", [&] {
            for (const std::string& name : engine::Engine::Get().resources.GetLoaded())
                if (ready && !ready->contains(name)) writer.Value(name);
        });
        WriteSpeeds(writer);
        const FrameCosts& costs = showing.costs;
        // Leaves only the lambda, so the line is still printed, just without the frame costs. It
        // also prevents a division by zero below.
        if (costs.frames == 0) return;
        // The mean per frame, to three decimals: 100 ms over 6 frames gives 16.667.
        WriteProperty(writer, "milliseconds", std::round(1000 * costs.milliseconds / costs.frames) / 1000);
        WriteProperty(writer, "longest", std::round(1000 * costs.longest) / 1000);
        WriteProperty(writer, "drawCalls", costs.drawCalls);
    });
    fmt::print("{}\n", writer.ToString());
    // Output to a pipe or file is buffered, so without this a reader would get the line late.
    std::fflush(stdout);
}
