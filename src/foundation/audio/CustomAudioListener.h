#pragma once

#include "engine/scene/Component.h"

namespace foundation {

// Marks the object with the audio listener. It is created at the start and kept across scene changes.
class CustomAudioListener : public engine::Component {
public:
    static constexpr char PATH[] = "CustomAudioListener";

    static CustomAudioListener* Instance();
    // These two do nothing if a listener exists already.
    static void Create(const CustomAudioListener* original);
    static void Create();

private:
    ENGINE_CLASS(CustomAudioListener, (engine::Component))
};

}  // namespace foundation
