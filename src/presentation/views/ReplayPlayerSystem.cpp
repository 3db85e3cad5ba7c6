#include "presentation/views/ReplayPlayerSystem.h"

#include <algorithm>

#include "battle/stepping/SimulationEvents.h"

namespace presentation {
namespace {

// Half a second.
constexpr int32_t tipSteps = 16;

}  // namespace

void ReplayPlayerSystem::Initialize() {
    spellFrames.clear();
    for (battle::SpellFrame spell : stream->GetSpellFrameInfo()) {
        spell.frame = std::max(spell.frame - tipSteps, 0);
        spellFrames.push_back(spell);
    }
}

void ReplayPlayerSystem::Simulate(battle::GameFrame& frame) {
    if (!game->IsReplay) return;
    for (size_t i = spellFrames.size(); i-- > 0;) {
        if (spellFrames[i].frame != game->FrameCount()) continue;
        Tip(frame, static_cast<battle::HeroEnum>(spellFrames[i].hero));
        spellFrames.erase(spellFrames.begin() + static_cast<ptrdiff_t>(i));
    }
}

void ReplayPlayerSystem::Tip(battle::GameFrame& frame, battle::HeroEnum kind) {
    for (const battle::EntityRef& hero : frame.Heroes) {
        const auto config = frame.GetConfig(hero);
        if (!config || config->HeroType() != kind || battle::HeroUtils::IsGoldStaff(*config)) continue;
        return frame.Send(battle::TipSpellCastEvent{hero});
    }
}

}  // namespace presentation
