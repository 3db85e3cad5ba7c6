#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/resources/Asset.h"
#include "engine/types/Data.h"

namespace engine {

// What sources play into. Volume and pitch also hold for the groups below.
class AudioGroup : public Object {
public:
    std::string name;
    AudioGroup* parent = nullptr;
    float volume = 0;  // dB; from -80 down nothing is heard
    float pitch = 1;

    float GetGain() const;
    float GetPitch() const { return parent ? parent->GetPitch() * pitch : pitch; }
};

// A tree of groups, of which "Sounds/Mixer/Music" is a resource, and names by which the game reads and sets
// some of their values:
//     { "AudioMixer": { "groups": { "Music": {}, "Sounds": { "volume": -3, "children": { "Battle": {} } } },
//                       "parameters": { "SoundsVolume": "Sounds.volume", "PitchGameSounds": "Battle.pitch" }
//                       } }
class AudioMixer : public Asset {
public:
    // False for an unknown name.
    bool SetParameter(std::string_view name, float value);
    // 0 for an unknown one.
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
