/*
 * Keeps a unit's actions in a stack and advances the topmost one by a step at a time. PushAction()
 * decides whether a new action gets in and where, then trims the stack, but starts nothing.
 * Simulate() compares the current action with previousAction to tell when to suspend, resume or
 * start one. Write() and Read() share one field order, and Read() ends by restoring the pointer
 * identity that Simulate() relies on.
 */
#include "battle/ai/actions/CharacterActionMachine.h"

#include "battle/ai/actions/ActionFactory.h"

namespace battle {

void CharacterActionMachine::Initialize(Action action) {
    buffer.Clear();
    previousAction = nullptr;
    defaultAction = std::move(action);
}

// The reference points into the machine itself and holds only until the stack or the default
// action changes, so callers that may change either copy the pointer.
const CharacterActionMachine::Action& CharacterActionMachine::Current() const {
    return buffer.Count() > 0 ? buffer[buffer.Count() - 1] : defaultAction;
}

void CharacterActionMachine::Simulate(GameFrame& frame) {
    // The copied pointer keeps the action alive: a death may destroy its own unit, which clears the buffer.
    const Action current = Current();
    if (!current) return;

    if (current != previousAction) {
        // The previous action may have left the stack since the last step, so it is suspended only
        // if it is still marked as started.
        if (previousAction && previousAction->IsStarted()) previousAction->OnSuspend(frame);
        previousAction = current;
        if (current->IsStarted()) {
            current->OnResume(frame);
        } else {
            current->OnStart(frame);
        }
    } else if (!current->IsStarted()) {
        current->OnStart(frame);
    }

    if (!current->Simulate(frame)) return;
    // The step may have pushed another action or cleared the stack. A default action is not in the
    // buffer, so it stays in place and runs again.
    if (buffer.Count() > 0 && buffer[buffer.Count() - 1] == current) buffer.RemoveAt(buffer.Count() - 1);
    current->OnComplete(frame);
    // Otherwise the next step could call OnSuspend() on an action that has already completed.
    previousAction = nullptr;
}

void CharacterActionMachine::PushAction(GameFrame& frame, Action action) {
    if (const Action current = Current()) {
        if (action->GetPriority() > current->GetPriority() && action->IsExclusive()) Flush(frame);
        // A stun (priority 50) is dropped during a knock-back (100), and so is a second stun
        // during the first, because equal priority is not enough.
        if (action->GetPriority() <= current->GetPriority() && action->IsInstant()) return;
    }
    InsertAction(std::move(action));
    CutLimit(frame);
    RemoveUnContinuousActions(frame);
}

void CharacterActionMachine::InsertAction(Action action) {
    // The new action is only compared with the bottom one, so of three actions it may end up below a less
    // important one. Fixing this would change how battles go.
    const bool above = buffer.Count() > 0 && action->GetPriority() >= buffer[0]->GetPriority();
    buffer.Insert(above ? 1 : 0, std::move(action));
}

void CharacterActionMachine::CutLimit(GameFrame& frame) {
    while (buffer.Count() > limit) {
        // Removal starts at the bottom. With 100 actions stacked, a new one that went in at index
        // 0 is itself the one removed.
        buffer[0]->OnRemove(frame);
        buffer.RemoveAt(0);
    }
}

void CharacterActionMachine::RemoveUnContinuousActions(GameFrame& frame) {
    for (int32_t i = buffer.Count() - 1; i >= 0; i--) {
        // The action just pushed has not started, so it survives this. Going from the top down
        // keeps the indices that are still to be visited valid.
        if (buffer[i]->IsContinuous() || !buffer[i]->IsStarted()) continue;
        buffer[i]->OnRemove(frame);
        buffer.RemoveAt(i);
    }
}

void CharacterActionMachine::RemoveAll(GameFrame& frame) {
    for (int32_t i = 0; i < buffer.Count(); i++) buffer[i]->OnRemove(frame);
    buffer.Clear();
}

void CharacterActionMachine::Flush(GameFrame& frame) {
    // The default action is moved out first, so the machine no longer holds it while OnRemove()
    // runs.
    if (const Action action = std::move(defaultAction)) action->OnRemove(frame);
    RemoveAll(frame);
}

void CharacterActionMachine::ResetToDefaultAction(GameFrame& frame) {
    RemoveAll(frame);
    SetDefaultAction(frame, defaultAction);
}

void CharacterActionMachine::SetDefaultAction(GameFrame& frame, Action action) {
    if (defaultAction) defaultAction->OnRemove(frame);
    defaultAction = std::move(action);
}

Ptr<BaseAction> CharacterActionMachine::GetAction(const EntityRef& effectRef) const {
    for (int32_t i = 0; i < buffer.Count(); i++) {
        if (buffer[i]->AttachedRef() == effectRef) return buffer[i].get();
    }
    return nullptr;
}

void CharacterActionMachine::RestoreVisual() const {
    if (const Action& current = Current()) current->RestoreVisual();
}

void CharacterActionMachine::Write(IWriter& writer) const {
    for (const Action& action : {defaultAction, previousAction}) {
        writer.Write(action != nullptr);
        if (action) WriteAction(*action, writer);
    }
    writer.Write(buffer.Count());
    for (int32_t i = 0; i < buffer.Count(); i++) WriteAction(*buffer[i], writer);
}

void CharacterActionMachine::Read(GameFrame& frame, const EntityRef& unit, IReader& reader) {
    Initialize(reader.ReadBool() ? ReadAction(frame, unit, reader) : nullptr);
    // This has to follow Initialize(), which clears previousAction.
    if (reader.ReadBool()) previousAction = ReadAction(frame, unit, reader);
    const int32_t count = reader.ReadCount();
    if (count > limit) throw base::StreamError("A unit has too many actions");
    for (int32_t i = 0; i < count; i++) buffer.Add(ReadAction(frame, unit, reader));
    JoinPreviousAction();
}

// Makes previousAction the same object as the running action, of which a snapshot contains two copies.
// Simulate() compares the pointers.
void CharacterActionMachine::JoinPreviousAction() {
    if (!previousAction || !previousAction->IsStarted()) return;
    const auto join = [&](const Action& action) {
        const bool same = action && action->Equals(*previousAction);
        if (same) previousAction = action;
        return same;
    };
    // Without the join, the next step would suspend the copy and resume the original, as if the
    // action had changed.
    bool joined = join(defaultAction);
    for (int32_t i = 0; i < buffer.Count() && !joined; i++) joined = join(buffer[i]);
    if (!joined) throw base::StreamError("A running action is missing from its unit's list");
}

}  // namespace battle
