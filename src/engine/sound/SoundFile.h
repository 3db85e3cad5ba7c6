#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine {

// All sound is mixed with this many samples per second and channels.
inline constexpr int soundRate = 44100;
inline constexpr int soundChannels = 2;

// An encoded sound. Its bytes are only in memory while it is being decoded, by one or several decoders.
class SoundFile {
public:
    // Uses the part of the file between these seconds. A "to" of 0 means the end of the file. Finding the end
    // takes 50 ms for long music, and throws std::runtime_error if the file is no sound.
    explicit SoundFile(std::function<std::string()> read, float from = 0, float to = 0);

    // The length in samples per channel, at soundRate.
    int64_t GetCount() const { return count; }

    // Decodes the sound piece by piece, with values from -1 to 1 at soundRate.
    class Decoder {
    public:
        // Throws std::runtime_error if the file is no sound.
        explicit Decoder(std::shared_ptr<const SoundFile> file);
        ~Decoder();
        // Appends this many samples per channel, and fewer only at the end.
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
