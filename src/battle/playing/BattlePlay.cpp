#include "battle/playing/BattlePlay.h"

#include <algorithm>

#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"
#include "base/serialization/BitStreamReader.h"
#include "base/serialization/BitStreamWriter.h"
#include "battle/combat/abilities/BoostersSystem.h"
#include "battle/combat/abilities/SmartSpellCastSystem.h"
#include "battle/levels/HeroesLocation.h"
#include "battle/modes/StartupGame.h"
#include "battle/modes/campaign/CampaignGameResult.h"
#include "battle/modes/clan_boss/ClanBossGameResult.h"
#include "battle/modes/duel/DuelGameResult.h"
#include "battle/modes/survival/SurvivalGameResult.h"
#include "battle/playing/Refuse.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/StreamPlaybackSystem.h"

namespace battle {
namespace {

// Whether a snapshot belongs to the given level. The units are only compared for campaign levels: snapshots
// of adventures lack them, and those of other modes are generated.
bool IsSameLevel(const QuestInfo& stored, const QuestInfo& level) {
    const auto form = [&](const QuestInfo& info) {
        base::BitStreamWriter writer;
        base::FieldWriter ar(writer);
        ar(info.mapName);
        if (level.IsCampaignQuest()) ar(info.levelDistance, info.entities);
        return writer.GetSerializedData();
    };
    return stored.questType == level.questType && form(stored) == form(level);
}

// Appends to a snapshot how often boosters were used. The battle's result needs these numbers, but the state
// lacks them. Snapshots in battle records end before this part.
void WriteUses(base::BitStreamWriter& writer, const QuestGame& game) {
    base::JsonWriter uses;
    WriteObject(uses, [&] { game.GetSystem<BoostersSystem>()->Boosters.Serialize(uses); });
    writer.Write(uses.ToString());
}

void ReadUses(base::BitStreamReader& reader, const QuestGame& game) {
    const base::JsonDocument uses(reader.ReadString().value_or("{}"));
    game.GetSystem<BoostersSystem>()->Boosters.Deserialize(uses.Root());
}

std::shared_ptr<QuestGame> Make(const ReplayInfo& record, const BattlePlay::Settings& settings) {
    auto game = StartupGame::Create(record.questInfo);
    game->IsReplay = record.replay.has_value();
    try {
        StartupGame::Fill(*game, record, false);
        if (settings.addVisuals) settings.addVisuals(*game);
        game->Initialize();
    } catch (const std::exception& error) {
        Refuse("The level can't be played: {}", error.what());
    }
    return game;
}

}  // namespace

BattlePlay::BattlePlay(std::shared_ptr<ReplayInfo> record, Settings settings)
    : BattlePlay(record, settings, Make(*record, settings)) {}

BattlePlay::BattlePlay(std::shared_ptr<ReplayInfo> record, Settings settings, std::shared_ptr<QuestGame> game)
    : record(std::move(record)), settings(std::move(settings)), game(std::move(game)) {
    GameMediator& bus = this->game->Mediator();
    subscriptions.Add<&BattlePlay::OnProcess>(bus, this);
    subscriptions.Add<&BattlePlay::OnContinue>(bus, this);
}

void BattlePlay::Begin() {
    game->PostInitialize(record->heroesConfigs, record->pvpPart.GoldHeroLevel0());
    CheckSquad();
    game->GetSystem<SmartSpellCastSystem>()->AutoCast = settings.isAutomatic && !IsReplay();
    if (!IsReplay()) game->SendCommand({InputCode::Play, Command::localPlayer, record->seed});
}

void BattlePlay::Restore(std::span<const uint8_t> snapshot, std::string_view name) {
    base::BitStreamReader reader(snapshot);
    try {
        game->Read(reader);
        if (reader.BitsLeft() >= 8) ReadUses(reader, *game);
    } catch (const std::exception& error) {
        Refuse("{} is no snapshot of a battle: {}", name, error.what());
    }
    if (!IsSameLevel(*game->QuestInfo, *record->questInfo)) Refuse("{} belongs to another level", name);
    game->Restored = true;
    // The snapshot only contains the commands up to its step. The log has the later ones.
    if (IsReplay()) game->GetSystem<StreamPlaybackSystem>()->Initialize();
    GoOn();
}

std::vector<uint8_t> BattlePlay::Save() const {
    base::BitStreamWriter writer;
    game->Write(writer);
    WriteUses(writer, *game);
    return writer.GetSerializedData();
}

void BattlePlay::GoOn() {
    game->GetSystem<SmartSpellCastSystem>()->AutoCast = settings.isAutomatic && !IsReplay();
    while (nextInput < settings.inputs.size() && settings.inputs[nextInput].step < Steps()) nextInput++;
}

// Refuses a squad whose units, including the gold carrier, don't fit on the field.
void BattlePlay::CheckSquad() const {
    const Configs& heroes = game->CurrentFrame->heroes;
    if (std::ranges::all_of(heroes, [](const auto& hero) { return HeroUtils::IsGoldStaff(*hero); }))
        Refuse("No hero is given: see --squad");
    const auto& area = HeroesLocation::startArea1;
    for (const auto& hero : heroes) {
        if (hero->HeroType() == HeroEnum::Unknown) Refuse("{} is no hero", hero->GetName());
        // Adding the gold runner has cleared the position of a hero who stood in its place.
        if (!hero->IsValidPosition()) Refuse("{} stands on GoldRunner", hero->GetName());
        if (!HeroesLocation::IsInStartRect(area, hero->position, hero->GetVisualRadiusFP()))
            Refuse("{} stands outside the field", hero->GetName());
        const auto others = HeroesLocation::CanLocateCharacterWithOthers(area, *hero, hero->position, heroes);
        if (others.Count() > 0) Refuse("{} stands on {}", hero->GetName(), others[0]->GetName());
    }
}

// If play never begins, as in some snapshots, all steps count toward maxSteps. A replay ends with its log.
bool BattlePlay::IsOver() const {
    const int32_t steps = game->GamePlaying || IsReplay() ? Steps() : game->FrameCount();
    return game->IsComplete() || steps >= settings.maxSteps;
}

bool BattlePlay::Step() {
    if (IsOver()) return false;
    const int32_t before = game->FrameCount();
    SendInputs();
    // Simulate() throws if the level gives a unit values that its behaviour can't handle.
    try {
        game->Simulate();
    } catch (const std::exception& error) {
        Refuse("The battle broke off at step {}: {}", Steps(), error.what());
    }
    // FrameCount() stays the same if the log of a replay ends before the battle.
    return game->FrameCount() != before;
}

void BattlePlay::SendInputs() {
    for (; nextInput < settings.inputs.size() && settings.inputs[nextInput].step <= Steps(); nextInput++)
        game->SendCommand(settings.inputs[nextInput].command);
}

// Resets the counters, as the battle screen does after it has reported them to the server.
void BattlePlay::OnProcess(const SurvivalProcessEvent&) {
    game->GetSystem<BoostersSystem>()->Boosters.Clear();
    game->CurrentFrame->statistics.ClearGemResurrect();
}

// Leaves the run unless a later input continues it.
void BattlePlay::OnContinue(const GameContinueDialogueEvent&) {
    const auto goesOn = [](const Input& input) { return input.command.Is(InputCode::TournamentContinue); };
    if (!IsReplay() && std::none_of(settings.inputs.begin() + static_cast<ptrdiff_t>(nextInput),
                                    settings.inputs.end(), goesOn)) {
        game->SendCommand({InputCode::TournamentExit, Command::localPlayer});
    }
}

BattlePlay::Outcome BattlePlay::GetOutcome() const {
    if (!game->IsComplete()) return Outcome::Unfinished;
    if (game->QuestInfo->IsSurvivalQuest()) return Outcome::Over;
    const auto status = game->GetSystem<IEcsCompletionStatusSystem>()->GetCompletionStatus();
    return status == QuestCompletionStatus::None ? Outcome::Lost : Outcome::Won;
}

std::unique_ptr<GameResultBase> BattlePlay::MakeResult() const {
    switch (game->QuestInfo->questType) {
        case GameType::arena:
            return std::make_unique<DuelGameResult>(*game);
        case GameType::survival:
            return std::make_unique<SurvivalGameResult>(*game);
        case GameType::clanBoss:
            return std::make_unique<ClanBossGameResult>(*game);
        default:
            return std::make_unique<CampaignGameResult>(*game);
    }
}

}  // namespace battle
