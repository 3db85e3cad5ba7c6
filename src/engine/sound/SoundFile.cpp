/*
 * Decodes sounds with libsndfile from bytes in memory, and converts them to two channels at
 * soundRate. A SoundFile keeps a function that reads the bytes, and the range to play. A Decoder
 * calls it for bytes of its own, so several can play one file at different positions. Reading
 * fetches frames into a buffer, interpolates between neighbours, and keeps what the next call
 * needs.
 */
#include "engine/sound/SoundFile.h"

#include <sndfile.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <stdexcept>

namespace engine {

namespace {

constexpr int leastRate = 1000, highestRate = 192'000;

// The position at which libsndfile reads the bytes of a file.
struct Reading {
    const std::string* bytes;
    sf_count_t at = 0;
};

SF_VIRTUAL_IO MakeIo() {
    SF_VIRTUAL_IO io{};
    io.get_filelen = [](void* data) {
        return static_cast<sf_count_t>(static_cast<Reading*>(data)->bytes->size());
    };
    io.seek = [](sf_count_t offset, int from, void* data) {
        auto& reading = *static_cast<Reading*>(data);
        const auto size = static_cast<sf_count_t>(reading.bytes->size());
        const sf_count_t start = from == SEEK_SET ? 0 : from == SEEK_CUR ? reading.at : size;
        // The position stays within the bytes, so that the length in the read function below can't
        // become negative.
        return reading.at = std::clamp<sf_count_t>(start + offset, 0, size);
    };
    io.read = [](void* to, sf_count_t wanted, void* data) {
        auto& reading = *static_cast<Reading*>(data);
        const auto length = std::min(wanted, static_cast<sf_count_t>(reading.bytes->size()) - reading.at);
        std::memcpy(to, reading.bytes->data() + reading.at, static_cast<size_t>(length));
        reading.at += length;
        return length;
    };
    io.write = [](const void*, sf_count_t, void*) -> sf_count_t { return 0; };
    io.tell = [](void* data) { return static_cast<Reading*>(data)->at; };
    return io;
}

}  // namespace

struct SoundFile::Decoder::State {
    std::shared_ptr<const SoundFile> file;
    std::string bytes;
    Reading reading;
    SF_INFO info{};
    // Declared after the bytes and the reading, so that it is closed before they are destroyed.
    std::unique_ptr<SNDFILE, int (*)(SNDFILE*)> sound{nullptr, &sf_close};
    // Samples that were read ahead, and the position in them: a fraction if the file has another sample rate.
    std::vector<float> piece;
    double place = 0;
    int64_t left = 0;  // samples that are still to come

    void Open(std::string content) {
        bytes = std::move(content);
        reading = {&bytes};
        SF_VIRTUAL_IO io = MakeIo();
        // libsndfile keeps the pointer to the reading while the sound is open, so the State must
        // stay at its address. The Decoder therefore holds it by pointer.
        sound.reset(sf_open_virtual(&io, SFM_READ, &info, &reading));
        if (!sound) throw std::runtime_error(sf_strerror(nullptr));
        if (info.channels < 1 || info.channels > 8 || info.samplerate < leastRate ||
            info.samplerate > highestRate)
            throw std::runtime_error("The sound has an unsupported sample rate or number of channels");
    }
};

SoundFile::SoundFile(std::function<std::string()> reader, float from, float to) : read(std::move(reader)) {
    const auto find = [](float seconds) {
        return static_cast<int64_t>(static_cast<double>(std::max(seconds, 0.0f)) * soundRate);
    };
    first = find(from);
    int64_t end = find(to);
    // This covers a "to" of 0 and one that isn't after "from". The end is then computed from the
    // file's own rate: 96000 frames at 48000 Hz become 88200. Otherwise the file isn't opened
    // here, and a Decoder is the first to notice if it is no sound.
    if (end <= first) {
        Decoder::State probe;
        probe.Open(read());
        end = probe.info.frames * soundRate / probe.info.samplerate;
    }
    count = std::max<int64_t>(end - first, 0);
}

SoundFile::Decoder::Decoder(std::shared_ptr<const SoundFile> file) : state(std::make_unique<State>()) {
    state->file = std::move(file);
    state->Open(state->file->read());
    Rewind();
}
SoundFile::Decoder::~Decoder() = default;

void SoundFile::Decoder::Rewind() {
    // The start is counted at soundRate, but the file seeks in its own rate: 88200 becomes frame
    // 44100 at 22050 Hz. Samples that were read ahead belong to the old position and must go.
    sf_seek(state->sound.get(), state->file->first * state->info.samplerate / soundRate, SEEK_SET);
    state->piece.clear();
    state->place = 0;
    state->left = state->file->count;
}

void SoundFile::Decoder::Read(int64_t wanted, std::vector<float>& samples) {
    auto& [file, bytes, reading, info, sound, piece, place, left] = *state;
    wanted = std::min(wanted, left);
    left -= wanted;
    const double step = static_cast<double>(info.samplerate) / soundRate;
    const auto channels = static_cast<size_t>(info.channels);
    // Reads one more sample, because the last one is interpolated with its successor.
    const auto needed = static_cast<size_t>(std::ceil(place + static_cast<double>(wanted) * step)) + 1;
    size_t count = piece.size() / channels;
    // At 22050 Hz the step is 0.5. Four samples from place 0 need ceil(2) + 1 = 3 of the file, and
    // are taken at 0, 0.5, 1 and 1.5. Two are then dropped, and the third stays for the next call.
    if (needed > count) {
        piece.resize(needed * channels);
        count += static_cast<size_t>(sf_readf_float(sound.get(), piece.data() + count * channels,
                                                    static_cast<sf_count_t>(needed - count)));
        // The file may end early, so the buffer shrinks to what was really read.
        piece.resize(count * channels);
    }
    // At the end of the file, the last sample stands in for its missing successor.
    const auto at = [&](size_t index, size_t channel) {
        // Some tracks exceed the full scale.
        return std::clamp(piece[std::min(index, count - 1) * channels + channel], -1.0f, 1.0f);
    };
    for (int64_t i = 0; i < wanted; ++i, place += step) {
        const auto index = static_cast<size_t>(place);
        if (index >= count) break;
        const auto part = static_cast<float>(place - static_cast<double>(index));
        for (size_t channel = 0; channel < soundChannels; ++channel) {
            // Mono goes to both channels. Of more than two channels, the first two are heard.
            const size_t own = std::min(channel, channels - 1);
            samples.push_back(at(index, own) * (1 - part) + at(index + 1, own) * part);
        }
    }
    const size_t passed = std::min(static_cast<size_t>(place), count);
    piece.erase(piece.begin(), piece.begin() + static_cast<ptrdiff_t>(passed * channels));
    // The fraction is kept, so that the next call continues at the exact position and the pieces
    // join without a jump.
    place -= static_cast<double>(passed);
}

}  // namespace engine
