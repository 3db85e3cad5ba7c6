#pragma once

#include <condition_variable>
#include <deque>
#include <mutex>
#include <optional>
#include <thread>
#include <vector>

#include "engine/sound/SoundFile.h"

namespace engine {

// Decodes a long sound on a thread of its own, a few seconds ahead of whoever takes the pieces.
class SoundStream {
public:
    static constexpr int64_t pieceCount = soundRate / 4;

    SoundStream(std::shared_ptr<const SoundFile> file, float gain, bool loops);
    ~SoundStream();

    // None while there is nothing yet, unless the caller waits, and none at the end.
    std::optional<std::vector<float>> Take(bool waits);
    bool HasEnded();

private:
    void Decode(const std::stop_token& stop);
    // False at the end.
    bool Put(std::vector<float> piece, const std::stop_token& stop);

    std::shared_ptr<const SoundFile> file;
    float gain;
    bool loops;
    std::mutex lock;
    std::condition_variable_any changed;
    std::deque<std::vector<float>> ready;
    bool isOver = false;
    std::jthread thread;  // last, so that it ends first
};

}  // namespace engine
