#pragma once

#include "engine/scene/Component.h"

namespace foundation {

// Marks the object that listens, from the first screen to the end of the run.
class CustomAudioListener : public engine::Component {
public:
    static constexpr char PATH[] = "CustomAudioListener";

    static CustomAudioListener* Instance();
    // Do nothing when there is one.
    static void Create(const CustomAudioListener* original);
    static void Create();

private:
    ENGINE_CLASS(CustomAudioListener, (engine::Component))
};

}  // namespace foundation
