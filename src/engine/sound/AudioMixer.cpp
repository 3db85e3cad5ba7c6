/*
 * Builds the tree of sound groups from its data and links parameter names to numbers in it.
 * Loading creates the groups first, then maps each parameter to the address of a group's volume or
 * pitch, so setting a parameter changes the group directly. Gain is computed on demand, up through
 * the parents, so such a change reaches the child groups at the next call.
 */
#include "engine/sound/AudioMixer.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(AudioMixer);

float AudioGroup::GetGain() const {
    // 20 dB less is a tenth of the amplitude: -20 gives 0.1, and inside a parent of -20 the result
    // is 0.01.
    const float own = volume <= -80 ? 0 : std::pow(10.0f, volume / 20);
    return parent ? own * parent->GetGain() : own;
}

bool AudioMixer::SetParameter(std::string_view name, float value) {
    const auto found = values.find(name);
    if (found != values.end()) *found->second = value;
    return found != values.end();
}

float AudioMixer::GetParameter(std::string_view name) const {
    const auto found = values.find(name);
    return found == values.end() ? 0 : *found->second;
}

AudioGroup* AudioMixer::FindGroup(std::string_view name) const {
    const auto found = std::ranges::find_if(made, [name](const auto& group) { return group->name == name; });
    return found == made.end() ? nullptr : found->get();
}

std::vector<std::string_view> AudioMixer::ListParts() const {
    std::vector<std::string_view> names;
    for (const auto& group : made) names.push_back(group->name);
    return names;
}

void AudioMixer::AddGroups(const Data& data, AudioGroup* parent) {
    for (const Data& item : data.items) {
        // Each group is allocated on its own, so its address stays valid when the vector grows.
        // Child groups and parameters point to it.
        auto& group = *made.emplace_back(std::make_unique<AudioGroup>());
        group.name = item.name;
        group.parent = parent;
        for (const Data& part : item.items) {
            if (part.name == "children") {
                AddGroups(part, &group);
            } else if (part.name == "volume" || part.name == "pitch") {
                if (!part.IsNumber()) FailKind(part, "a number");
                (part.name == "volume" ? group.volume : group.pitch) = static_cast<float>(part.real);
            } else {
                FailUnknown(part, "part of a group", part.name,
                            std::array<std::string_view, 3>{"volume", "pitch", "children"});
            }
        }
    }
}

void AudioMixer::OnFieldsLoaded() {
    made.clear();
    values.clear();
    AddGroups(groups.data, nullptr);
    for (const auto& [name, path] : parameters) {
        // "Battle.pitch" is split at 6 into the group "Battle" and ".pitch". Without a dot, the
        // whole path names the group, and the parameter is its volume.
        const size_t dot = std::min(path.find('.'), path.size());
        AudioGroup* const group = FindGroup(std::string_view(path).substr(0, dot));
        if (!group) FailUnknown(groups.data, "group", path.substr(0, dot), ListParts());
        values[name] = path.substr(dot) == ".pitch" ? &group->pitch : &group->volume;
    }
}

}  // namespace engine
