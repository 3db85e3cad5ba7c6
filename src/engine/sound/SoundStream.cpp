/*
 * Hands decoded pieces from a decoding thread to the player through a bounded queue. The thread
 * adds pieces until the queue is full, sleeps until Take() removes one, and marks the end with an
 * empty piece, which isn't queued. One lock guards the queue and the end mark. Destroying the
 * stream requests a stop, which also wakes a sleeping Put().
 */
#include "engine/sound/SoundStream.h"

#include <algorithm>

#include "engine/core/Log.h"

namespace engine {

namespace {

// 16 pieces of a quarter second each, so up to 4 seconds wait in the queue.
constexpr size_t mostReady = 16;

}  // namespace

SoundStream::SoundStream(std::shared_ptr<const SoundFile> file, float gain, bool loops)
    : file(std::move(file)), gain(gain), loops(loops), thread([this](const std::stop_token& stop) {
          // Decode() throws if the file was deleted meanwhile. An empty piece then ends the stream.
          if (!base::Guard([&] { Decode(stop); }, LogError)) Put({}, stop);
      }) {}

SoundStream::~SoundStream() = default;

void SoundStream::Decode(const std::stop_token& stop) {
    SoundFile::Decoder decoder(file);
    while (!stop.stop_requested()) {
        std::vector<float> piece;
        decoder.Read(pieceCount, piece);
        // A loop continues within the same piece, so that there is no gap.
        for (size_t before = piece.size() + 1;
             loops && piece.size() < pieceCount * soundChannels && piece.size() != before;) {
            // A loop of 4410 samples fills a piece of 11025 with two rewinds: 8820, then 11025. If
            // a rewind adds nothing, the size stays the same and this ends, so an empty sound
            // can't spin here.
            before = piece.size();
            decoder.Rewind();
            decoder.Read(pieceCount - static_cast<int64_t>(piece.size() / soundChannels), piece);
        }
        for (float& sample : piece) sample = std::clamp(sample * gain, -1.0f, 1.0f);
        if (!Put(std::move(piece), stop)) return;
    }
}

bool SoundStream::Put(std::vector<float> piece, const std::stop_token& stop) {
    std::unique_lock guard(lock);
    isOver = piece.empty();
    if (!isOver) ready.push_back(std::move(piece));
    changed.notify_all();
    if (!isOver) changed.wait(guard, stop, [this] { return ready.size() < mostReady; });
    return !isOver;
}

std::optional<std::vector<float>> SoundStream::Take(bool waits) {
    std::unique_lock guard(lock);
    if (waits) changed.wait(guard, [this] { return isOver || !ready.empty(); });
    // Pieces that are left after the end mark are still handed out. Without "waits", nothing can
    // mean the end or a decoder that is late, and HasEnded() tells which.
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
