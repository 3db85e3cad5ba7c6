#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine {

// All sound is mixed so: two channels, so many samples a second each.
inline constexpr int soundRate = 44100;
inline constexpr int soundChannels = 2;

// An encoded sound in memory. Several may decode it at once.
class SoundFile {
public:
    // Throws std::runtime_error when the bytes are no sound.
    explicit SoundFile(std::string bytes);

    // Leaves only this part of it, in seconds; without a later end all that follows. For before it is
    // decoded.
    void Cut(float from, float to);
    // In samples of each channel, at soundRate.
    int64_t GetCount() const { return count; }

    // Gives the sound piece by piece, within -1 and 1 and at soundRate.
    class Decoder {
    public:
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
    std::string bytes;
    int64_t first = 0;
    int64_t count = 0;
};

}  // namespace engine
