/*
 * Turns the loaded fields of a state machine into the definition that its lookups read. Loading
 * merges the three data parts over those of the extended machine, if there is one, and builds from
 * the result. The lookups return indices and pointers into that definition, so these hold only
 * until it is built again.
 */
#include "engine/animation/StateMachine.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/animation/MachineReader.h"
#include "engine/core/Log.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(StateBehaviour);
ENGINE_TYPE(StateMachine);

int StateMachine::Layer::Find(std::string_view state) const {
    const auto found = std::ranges::find(states, state, &State::name);
    return found == states.end() ? -1 : static_cast<int>(found - states.begin());
}

int StateMachine::FindParameter(int id) const {
    const auto found = std::ranges::find(built.parameters, id, &Parameter::id);
    return found == built.parameters.end() ? -1 : static_cast<int>(found - built.parameters.begin());
}

const StateMachine::Clip* StateMachine::FindClip(std::string_view name) const {
    const auto found = built.clips.find(name);
    return found == built.clips.end() ? nullptr : &found->second;
}

void StateMachine::TellUnknown(std::string_view state) const {
    // emplace() reports true only for a name that isn't in the set yet, so the log stays short
    // even if the same state is requested in each frame.
    if (told.emplace(state).second) LogError(fmt::format("{} has no state \"{}\"", GetName(), state));
}

void StateMachine::OnFieldsLoaded() {
    if (extends) {
        // The merged data replaces the machine's own, so a machine that extends this one also
        // receives what this one inherited. The extended machine must have merged its own fields
        // before.
        parameters.data = MergeData(extends->parameters.data, parameters.data);
        clips.data = MergeData(extends->clips.data, clips.data);
        layers.data = MergeData(extends->layers.data, layers.data);
    }
    built = ReadMachine(parameters.data, clips.data, layers.data);
}

}  // namespace engine
