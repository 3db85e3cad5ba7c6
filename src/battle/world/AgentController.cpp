/*
 * Sets up the four sides of a battle and fills in how each regards every side, itself included.
 */
#include "battle/world/AgentController.h"

namespace battle {

void AllegianceData::Initialize() {
    PlayerController = AgentController(AgentType::Player);
    EnemyController = AgentController(AgentType::Enemy);
    GoldHeroController = AgentController(AgentType::GoldHero);
    NeutralAgentController = AgentController(AgentType::Neutral);

    using enum AllegianceType;
    // Rows are the side that judges and columns the side judged, both in the order of AgentType
    // and of the list below. Row 1, column 2 makes gold heroes enemies of the Enemy side; Neutral
    // is neutral even to itself.
    const AllegianceType attitudes[AgentController::count][AgentController::count] = {
        {Friendly, Enemy, Friendly, Neutral},
        {Enemy, Friendly, Enemy, Neutral},
        {Friendly, Enemy, Friendly, Neutral},
        {Neutral, Neutral, Neutral, Neutral},
    };
    AgentController* const controllers[] = {&PlayerController, &EnemyController, &GoldHeroController,
                                            &NeutralAgentController};
    for (int32_t from = 0; from < AgentController::count; from++) {
        for (int32_t to = 0; to < AgentController::count; to++)
            controllers[from]->SetAllegiance(*controllers[to], attitudes[from][to]);
    }
}

}  // namespace battle
