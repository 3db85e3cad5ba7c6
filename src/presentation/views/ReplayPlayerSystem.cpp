/*
 * During a replay, compares the recorded spells with the current step and sends a tip for the
 * matching hero shortly before each cast.
 */
#include "presentation/views/ReplayPlayerSystem.h"

#include <algorithm>

#include "battle/stepping/SimulationEvents.h"

namespace presentation {
namespace {

// How many steps before a cast the event is sent: half a second.
constexpr int32_t tipSteps = 16;

}  // namespace

void ReplayPlayerSystem::Simulate(battle::GameFrame& frame) {
    if (!game->IsReplay) return;
    for (const battle::SpellFrame& spell : stream->GetSpellFrameInfo())
        if (std::max(spell.frame - tipSteps, 0) == game->FrameCount())
            Tip(frame, static_cast<battle::HeroEnum>(spell.hero));
}

void ReplayPlayerSystem::Tip(battle::GameFrame& frame, battle::HeroEnum kind) {
    for (const battle::EntityRef& hero : frame.Heroes) {
        const auto config = frame.GetConfig(hero);
        if (!config || config->HeroType() != kind || battle::HeroUtils::IsGoldStaff(*config)) continue;
        // Returning here limits the tip to the first matching hero.
        return frame.Send(battle::TipSpellCastEvent{hero});
    }
}

}  // namespace presentation
