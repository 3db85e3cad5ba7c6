#pragma once

#include "base/serialization/Archive.h"
#include "battle/stepping/EcsSystems.h"

namespace battle {

class QuestGame;

// The base of systems that count the stars of a battle. For debugging, any number can be forced.
class DebugCompletionStatus : public IEcsSystem,
                              public IEcsCompletionStatusSystem,
                              public base::SerializableState {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Low); }
    void Inject(Injector& inject) override;

    QuestCompletionStatus GetCompletionStatus() const final;
    void SetDebugCompletionStatus(QuestCompletionStatus status) override;

protected:
    void State(base::Archive& ar) override;

    // Counts the stars by the rules of the game mode.
    virtual QuestCompletionStatus CalculateStatus() const = 0;

    Ptr<QuestGame> game;

private:
    QuestCompletionStatus debugResult = QuestCompletionStatus::None;
};

}  // namespace battle
