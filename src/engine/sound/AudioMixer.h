#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/resources/Asset.h"
#include "engine/types/Data.h"

namespace engine {

// A group of sources. Its volume and pitch also apply to its child groups.
class AudioGroup : public Object {
public:
    std::string name;
    AudioGroup* parent = nullptr;
    float volume = 0;  // dB; -80 and less is silent
    float pitch = 1;

    float GetGain() const;
    float GetPitch() const { return parent ? parent->GetPitch() * pitch : pitch; }
};

// A tree of groups, each of which is a resource such as "Sounds/Mixer/Music". The game reads and sets some of
// their values through named parameters:
//     { "AudioMixer": {
//         "groups": { "Music": {}, "Sounds": { "volume": -3, "children": { "Battle": {} } } },
//         "parameters": { "SoundsVolume": "Sounds.volume", "PitchGameSounds": "Battle.pitch" } } }
class AudioMixer : public Asset {
public:
    // Returns false for an unknown name.
    bool SetParameter(std::string_view name, float value);
    // Returns 0 for an unknown name.
    float GetParameter(std::string_view name) const;
    bool HasParameter(std::string_view name) const { return values.contains(name); }

    AudioGroup* FindGroup(std::string_view name) const;
    Object* FindPart(std::string_view name) const override { return FindGroup(name); }
    std::vector<std::string_view> ListParts() const override;

private:
    struct Groups {
        Data data;
        void ReadData(const Data& read, DataReader&) { data = read; }
    };
    void OnFieldsLoaded() override;
    void AddGroups(const Data& data, AudioGroup* parent);

    Groups groups;
    std::map<std::string, std::string> parameters;
    std::vector<std::unique_ptr<AudioGroup>> made;
    std::map<std::string, float*, std::less<>> values;

    ENGINE_CLASS(AudioMixer, (Asset), (groups, parameters))
};

}  // namespace engine
