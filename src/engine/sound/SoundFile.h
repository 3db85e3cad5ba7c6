#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine {

// All sound is mixed so: two channels, so many samples a second each.
inline constexpr int soundRate = 44100;
inline constexpr int soundChannels = 2;

// An encoded sound, whose bytes are only here while somebody decodes it. Several may do so at once.
class SoundFile {
public:
    // Only this part of it, in seconds; without a later end all that follows. That end is looked for now: it
    // takes long music 50 ms, and throws std::runtime_error when it is no sound.
    explicit SoundFile(std::function<std::string()> read, float from = 0, float to = 0);

    // In samples of each channel, at soundRate.
    int64_t GetCount() const { return count; }

    // Gives the sound piece by piece, within -1 and 1 and at soundRate.
    class Decoder {
    public:
        // Throws std::runtime_error when it is no sound.
        explicit Decoder(std::shared_ptr<const SoundFile> file);
        ~Decoder();
        // Appends up to so many samples of each channel; fewer only at the end.
        void Read(int64_t wanted, std::vector<float>& samples);
        void Rewind();

    private:
        friend class SoundFile;
        struct State;
        std::unique_ptr<State> state;
    };

private:
    std::function<std::string()> read;
    int64_t first = 0;
    int64_t count = 0;
};

}  // namespace engine
