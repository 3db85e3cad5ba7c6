#include "engine/sound/SoundStream.h"

#include <algorithm>

namespace engine {

namespace {

constexpr size_t mostReady = 16;

}  // namespace

SoundStream::SoundStream(std::shared_ptr<const SoundFile> file, float gain, bool loops)
    : decoder(std::move(file)),
      gain(gain),
      loops(loops),
      thread([this](std::stop_token stop) { Decode(stop); }) {}

SoundStream::~SoundStream() = default;

void SoundStream::Decode(const std::stop_token& stop) {
    while (!stop.stop_requested()) {
        std::vector<float> piece;
        decoder.Read(pieceCount, piece);
        // A loop goes on within the piece, so that nobody hears its end.
        for (size_t before = 0;
             loops && piece.size() < pieceCount * soundChannels && piece.size() > before;) {
            before = piece.size();
            decoder.Rewind();
            decoder.Read(pieceCount - static_cast<int64_t>(piece.size() / soundChannels), piece);
        }
        for (float& sample : piece) sample = std::clamp(sample * gain, -1.0f, 1.0f);
        std::unique_lock guard(lock);
        isOver = piece.empty();
        if (!isOver) ready.push_back(std::move(piece));
        changed.notify_all();
        if (isOver) return;
        changed.wait(guard, stop, [this] { return ready.size() < mostReady; });
    }
}

std::optional<std::vector<float>> SoundStream::Take(bool waits) {
    std::unique_lock guard(lock);
    if (waits) changed.wait(guard, [this] { return isOver || !ready.empty(); });
    if (ready.empty()) return std::nullopt;
    auto piece = std::move(ready.front());
    ready.pop_front();
    changed.notify_all();
    return piece;
}

bool SoundStream::HasEnded() {
    const std::scoped_lock guard(lock);
    return isOver && ready.empty();
}

}  // namespace engine
