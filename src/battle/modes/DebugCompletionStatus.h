#pragma once

#include "base/serialization/Archive.h"
#include "battle/stepping/EcsSystems.h"

namespace battle {

class QuestGame;

// The base of systems that rate a battle. A developer can end the battle with any result.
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

    // Rates the battle by the rules of its mode.
    virtual QuestCompletionStatus CalculateStatus() const = 0;

    Ptr<QuestGame> game;

private:
    QuestCompletionStatus debugResult = QuestCompletionStatus::None;
};

}  // namespace battle
