#pragma once

#include <condition_variable>
#include <deque>
#include <mutex>
#include <optional>
#include <thread>
#include <vector>

#include "engine/sound/SoundFile.h"

namespace engine {

// Decodes a long sound on its own thread, a few seconds ahead of its playback.
class SoundStream {
public:
    static constexpr int64_t pieceCount = soundRate / 4;

    SoundStream(std::shared_ptr<const SoundFile> file, float gain, bool loops);
    ~SoundStream();

    // Returns the next piece, or nothing at the end. Without "waits", also nothing while no piece is ready.
    std::optional<std::vector<float>> Take(bool waits);
    bool HasEnded();

private:
    void Decode(const std::stop_token& stop);
    // Adds a piece, and waits while enough are ready. Returns false for an empty piece, which is the end.
    bool Put(std::vector<float> piece, const std::stop_token& stop);

    std::shared_ptr<const SoundFile> file;
    float gain;
    bool loops;
    std::mutex lock;
    std::condition_variable_any changed;
    std::deque<std::vector<float>> ready;
    bool isOver = false;
    std::jthread thread;  // last, so that it is joined before the others are destroyed
};

}  // namespace engine
