/*
 * Turns medal rewards into lines of text, one for each range of places, and shows them as a
 * SimpleHint list under a header that names the kind of contest.
 */
#include "widgets/hints/MedalHint.h"

#include <fmt/format.h>

#include <stdexcept>

#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "ui/controls/NameValidators.h"

using net::MedalReward, net::MedalType;

namespace widgets {

ENGINE_TYPE(MedalHint);

namespace {

// Places 4 to 10 with a count of 25 give "4 - 10", the rank word, a colon, the sprite and "25". If
// both places are equal, the number appears once.
std::string GenerateHintText(const MedalReward& reward, const char* sprite) {
    const std::string rank = ui::ToLowerCase(foundation::Terms::Say("LIST_RANK"));
    const std::string places = reward.placeFrom == reward.placeTo
                                   ? fmt::format("{} {} : ", reward.placeFrom, rank)
                                   : fmt::format("{} - {} {} : ", reward.placeFrom, reward.placeTo, rank);
    return places + fmt::format("<sprite name=\"{}\"> {}", sprite, reward.count);
}

}  // namespace

void MedalHint::Initialize(const std::vector<MedalReward>& rewards, const engine::Rect& anchor,
                           MedalType type, bool isAnyTouchSkipEnabled) {
    const bool isArena = type == MedalType::Arena;
    // Checked before any row is added, because the choices below treat whatever isn't Arena as
    // SurvivalTournament.
    if (!isArena && type != MedalType::SurvivalTournament) throw std::invalid_argument("Unknown medaltype");
    std::vector<std::string> lines;
    for (const MedalReward& reward : rewards)
        lines.push_back(GenerateHintText(reward, isArena ? "ArenaMedals" : "SurvivalMedals"));
    SimpleHint::Initialize(lines, anchor, isAnyTouchSkipEnabled);
    headerText->SetText(foundation::Terms::Say(isArena ? "HINTS/MEDAL_ARENA" : "HINTS/MEDAL_SURVIVAL"));
}

}  // namespace widgets
