#pragma once

#include "battle/stepping/QuestGame.h"
#include "engine/core/Event.h"
#include "engine/text/Text.h"
#include "foundation/injection/IoCContainer.h"

namespace battle_ui {

// Counts seconds and hundredths down while the battle runs, at its speed. Minutes aren't shown.
class UIMilisecondsTimer : public engine::Component {
public:
    void Init(float seconds);
    void UpdateTime(float seconds);
    float Current() const { return currentTime; }

    engine::Event<float> Updated, Completed;

    void OnUpdate() override;

private:
    engine::Ref<engine::Text> timerLabel;
    float currentTime = 0;

    std::shared_ptr<battle::QuestGame> game;
    INJECTED(game)

    ENGINE_CLASS(UIMilisecondsTimer, (engine::Component), (timerLabel))
};

}  // namespace battle_ui
