/*
 * Plays clips through OpenAL, either on a sound card or on a loopback device that only mixes when
 * asked, so that the result can be recorded. A sound is a voice with its own OpenAL source: music
 * is streamed through a queue of buffers, other clips share one buffer per clip. Play() and
 * PlayOnce() create voices through Start(), and Run() must then be called regularly to begin,
 * refill, adjust and remove them. Voices need the context of the output, so they must be destroyed
 * before it.
 */
#include "engine/sound/Audio.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <stdexcept>
#include <unordered_map>

#include "base/files/Files.h"
#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/sound/AudioMixer.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/SoundStream.h"

namespace engine {

namespace {

constexpr size_t mostVoices = 64;
constexpr int piecesAhead = 12;
// The most seconds that are mixed in one step. The buffers of a stream must last that long at any pitch.
constexpr double longestMix = 0.5;
// Equal sounds that begin within this many seconds are played as one.
constexpr double together = 0.04;

// Returns the name of the default device, or an empty string if OpenAL has none, because a
// std::string can't be made from null.
std::string GetFirstDevice() {
    const char* name = alcGetString(nullptr, ALC_DEFAULT_ALL_DEVICES_SPECIFIER);
    return name ? name : "";
}

}  // namespace

// A device with its context and the buffers of decoded clips. Buffer ids are only valid on their
// device, so clips are uploaded again after a new output is opened.
struct Audio::Output {
    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
    bool isCard = false;
    std::string name;
    struct Buffer {
        Ref<const AudioClip> clip;
        ALuint id;
    };
    std::unordered_map<const AudioClip*, Buffer> buffers;

    explicit Output(bool wantsCard) {
        if (wantsCard) device = alcOpenDevice(nullptr);
        isCard = device != nullptr;
        if (!device) device = alcLoopbackOpenDeviceSOFT(nullptr);
        if (!device) throw std::runtime_error("No sound device can be opened");
        // A loopback device has no hardware that dictates a format, so channels and sample type
        // must be given too. Both lists are pairs that end with 0.
        const ALCint mixed[] = {ALC_FORMAT_CHANNELS_SOFT,
                                ALC_STEREO_SOFT,
                                ALC_FORMAT_TYPE_SOFT,
                                ALC_FLOAT_SOFT,
                                ALC_FREQUENCY,
                                soundRate,
                                0};
        const ALCint card[] = {ALC_FREQUENCY, soundRate, 0};
        context = alcCreateContext(device, isCard ? card : mixed);
        alcMakeContextCurrent(context);
        if (isCard) name = GetFirstDevice();
    }
    // The order matters: buffers can only be deleted while the context is current, a current
    // context can't be destroyed, and a device can't be closed while it has a context.
    ~Output() {
        for (const auto& [clip, buffer] : buffers) alDeleteBuffers(1, &buffer.id);
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(context);
        alcCloseDevice(device);
    }

    ALuint Find(AudioClip& clip) {
        // A new clip may have the address of a destroyed one, whose buffer is then filled again.
        Buffer& buffer = buffers[&clip];
        if (buffer.clip) return buffer.id;
        // A new map entry starts with id 0, which OpenAL never gives to a buffer. An entry whose
        // clip was destroyed keeps its id.
        if (!buffer.id) alGenBuffers(1, &buffer.id);
        buffer.clip = &clip;
        const std::vector<int16_t>& samples = clip.GetSamples();
        alBufferData(buffer.id, AL_FORMAT_STEREO16, samples.data(),
                     static_cast<ALsizei>(samples.size() * sizeof(int16_t)), soundRate);
        return buffer.id;
    }
    // OpenAL copies the samples, so the piece can be freed right afterwards.
    static void Fill(ALuint buffer, const std::vector<float>& samples) {
        alBufferData(buffer, AL_FORMAT_STEREO_FLOAT32, samples.data(),
                     static_cast<ALsizei>(samples.size() * sizeof(float)), soundRate);
    }
    // Without the extension the device can't report its loss and counts as connected.
    bool IsConnected() const {
        ALCint isConnected = ALC_TRUE;
        if (alcIsExtensionPresent(device, "ALC_EXT_disconnect"))
            alcGetIntegerv(device, ALC_CONNECTED, 1, &isConnected);
        return isConnected == ALC_TRUE;
    }
};

struct Audio::Voice {
    Ref<AudioSource> source;
    Ref<AudioClip> clip;
    double begin = 0;
    float volume = 1;
    bool isMain = false;
    bool isDecoding = false;  // begins as soon as the clip is decoded
    bool isPaused = false;
    ALuint id = 0;
    std::unique_ptr<SoundStream> stream;
    std::vector<ALuint> free;  // buffers of the stream that wait for a piece
    int queued = 0;

    Voice() { alGenSources(1, &id); }
    // A buffer can't be deleted while a source uses it. Setting buffer 0 on the stopped source
    // releases its whole queue.
    ~Voice() {
        alSourceStop(id);
        alSourcei(id, AL_BUFFER, 0);
        alDeleteSources(1, &id);
        for (const ALuint buffer : queuedBuffers) alDeleteBuffers(1, &buffer);
    }
    std::vector<ALuint> queuedBuffers;  // all buffers of the stream

    ALint Get(ALenum what) const {
        ALint value = 0;
        alGetSourcei(id, what, &value);
        return value;
    }

    // Takes back the buffers that were played and queues them again with new pieces. If the stream
    // gives no piece, the remaining buffers stay in "free" until the next call.
    void Refill(bool waits) {
        if (!stream) return;
        for (ALint passed = Get(AL_BUFFERS_PROCESSED); passed > 0; --passed) {
            ALuint buffer = 0;
            alSourceUnqueueBuffers(id, 1, &buffer);
            free.push_back(buffer);
            --queued;
        }
        while (!free.empty()) {
            const auto piece = stream->Take(waits);
            if (!piece) break;
            Output::Fill(free.back(), *piece);
            alSourceQueueBuffers(id, 1, &free.back());
            free.pop_back();
            ++queued;
        }
    }
    bool HasEnded() const {
        // If the clip is destroyed before it was decoded, the source never plays and so never
        // reaches AL_STOPPED. Such a voice must end here.
        if (isDecoding) return !clip;
        // An empty queue alone isn't the end, because the stream may just be late with its next
        // piece.
        if (stream) return queued == 0 && stream->HasEnded();
        return Get(AL_SOURCE_STATE) == AL_STOPPED;
    }
};

Audio::Audio() = default;
Audio::~Audio() { voices.clear(); }

// Drops all sounds. Returns false if no card could be opened and the loopback device is used
// instead.
bool Audio::OpenCard() {
    voices.clear();
    output.reset();
    output = std::make_unique<Output>(true);
    return output->isCard;
}

void Audio::Restart() {
    const bool wasCard = output && output->isCard;
    voices.clear();
    // The old output must be gone before the new one is created. Its destructor leaves no context
    // current, which would otherwise disable the new one.
    output.reset();
    output = std::make_unique<Output>(wasCard);
}

bool Audio::SetParameter(std::string_view name, float value) {
    return mixer && mixer->SetParameter(name, value);
}
float Audio::GetParameter(std::string_view name) const { return mixer ? mixer->GetParameter(name) : 0; }

// Replaces the source's main sound, but sounds from PlayOnce() go on. Without a clip, this only
// ends the main sound.
void Audio::Play(AudioSource& source) {
    std::erase_if(voices, [&](const auto& voice) { return voice->isMain && voice->source == &source; });
    if (source.GetClip()) Start(source, *source.GetClip(), 1, true);
}

void Audio::PlayOnce(AudioSource& source, AudioClip& clip, float volume) {
    // Otherwise everything that began during a video would sound at once when it closes.
    if (isPaused || Engine::Get().IsPaused()) return;
    // Equal sounds that begin together are played once. Twenty coins would only sound like a louder one.
    const double now = Engine::Get().time.realSeconds;
    // Source and volume aren't compared. If a clip begins at 1.00 s, the same clip is dropped at
    // 1.03 s while the first still plays, but not at 1.05 s. A dropped sound has no voice, so it
    // doesn't prolong this time.
    const auto isSame = [&](const auto& voice) {
        return !voice->isMain && voice->clip == &clip && now - voice->begin < together;
    };
    if (std::ranges::none_of(voices, isSame)) Start(source, clip, volume, false);
}

void Audio::Start(AudioSource& source, AudioClip& clip, float volume, bool isMain) {
    if (!output) output = std::make_unique<Output>(false);
    if (voices.size() >= mostVoices) {
        // Larger numbers are less important, and voices without a source go first. If the largest
        // number is 128, a new sound with 200 is dropped, while one with 128 replaces the first
        // voice that has this number.
        const auto least = std::ranges::max_element(
            voices, {}, [](const auto& voice) { return voice->source ? voice->source->priority : 1000; });
        if ((*least)->source && (*least)->source->priority < source.priority) return;
        voices.erase(least);
    }
    auto& voice = *voices.emplace_back(std::make_unique<Voice>());
    voice.source = &source;
    voice.clip = &clip;
    voice.begin = Engine::Get().time.realSeconds;
    voice.volume = volume;
    voice.isMain = isMain;
    alSourcei(voice.id, AL_SOURCE_RELATIVE, AL_TRUE);
    alSourcei(voice.id, AL_DIRECT_CHANNELS_SOFT, AL_TRUE);
    if (clip.IsMusic()) {
        // The stream repeats the music itself, because AL_LOOPING would only repeat the pieces in
        // the queue. Sounds from PlayOnce() never loop.
        voice.stream = std::make_unique<SoundStream>(clip.GetFile(), clip.GetGain(), isMain && source.loop);
        voice.queuedBuffers.resize(piecesAhead);
        alGenBuffers(piecesAhead, voice.queuedBuffers.data());
        voice.free = voice.queuedBuffers;
    } else {
        alSourcei(voice.id, AL_LOOPING, isMain && source.loop);
        voice.isDecoding = true;
    }
    // Sets gain and pitch before the first sample is played.
    Follow(voice);
    Begin(voice);
}

// With a sound card, a sound begins as soon as it is decoded. Without a card, the frame waits for the
// decoding, so that recordings are repeatable.
void Audio::Begin(Voice& voice) {
    // Streams also return here, because they are never marked as decoding. Follow() starts them.
    if (!voice.isDecoding || !voice.clip || (output->isCard && !voice.clip->IsDecoded())) return;
    voice.isDecoding = false;
    alSourcei(voice.id, AL_BUFFER, static_cast<ALint>(output->Find(*voice.clip)));
    alSourcePlay(voice.id);
}

// Only sets a flag, which Follow() passes to OpenAL in the next Run(). Sounds that the source
// begins later aren't paused.
void Audio::Pause(AudioSource& source, bool value) {
    for (const auto& voice : voices)
        if (voice->source == &source) voice->isPaused = value;
}

void Audio::Stop(AudioSource& source) {
    std::erase_if(voices, [&](const auto& voice) { return voice->source == &source; });
}

// Also true for a sound that still waits for its decoding, and while the whole application is
// paused.
bool Audio::IsPlaying(const AudioSource& source) const {
    return std::ranges::any_of(
        voices, [&](const auto& voice) { return voice->source == &source && !voice->isPaused; });
}

void Audio::Follow(Voice& voice) {
    const AudioSource& source = *voice.source;
    const AudioGroup* const group = source.output.Get();
    const float gain = source.mute ? 0 : source.GetVolume() * voice.volume * (group ? group->GetGain() : 1);
    // OpenAL rejects negative values and would keep the previous ones.
    alSourcef(voice.id, AL_GAIN, std::max(gain, 0.0f));
    alSourcef(voice.id, AL_PITCH, std::max(group ? group->GetPitch() : 1, 0.0f));
    const ALint state = voice.Get(AL_SOURCE_STATE);
    // Sounds also pause while the application is paused.
    const bool isHeld = isPaused || voice.isPaused || Engine::Get().IsPaused();
    // Only a paused source is resumed. Playing a stopped one would repeat a sound that has ended.
    if (isHeld && state == AL_PLAYING) alSourcePause(voice.id);
    if (!isHeld && state == AL_PAUSED) alSourcePlay(voice.id);
    // Starts a stream as soon as a piece is ready, and starts it again after it has run out of pieces.
    if (!isHeld && voice.stream && voice.queued > 0 && (state == AL_INITIAL || state == AL_STOPPED))
        alSourcePlay(voice.id);
}

void Audio::Run(float seconds) {
    if (output && output->isCard) CheckDevice(seconds);
    unmixed += seconds;
    while (output) {
        const double part = std::min(unmixed, longestMix);
        const auto count = static_cast<int>(part * soundRate);
        // Follow() uses the source without a check, so voices whose source was destroyed must go
        // first.
        std::erase_if(voices, [](const auto& voice) { return !voice->source; });
        for (const auto& voice : voices) {
            Begin(*voice);
            // Without a card, waiting for pieces keeps gaps out of the mix. With a card, the frame
            // mustn't be held up.
            voice->Refill(!output->isCard);
            Follow(*voice);
        }
        if (output->isCard || count == 0) break;
        std::vector<float> mixed(static_cast<size_t>(count) * soundChannels);
        alcRenderSamplesSOFT(output->device, mixed.data(), count);
        unmixed -= static_cast<double>(count) / soundRate;
        if (recording)
            for (const float sample : mixed) recording->push_back(std::clamp(sample, -1.0f, 1.0f));
        std::erase_if(voices, [](const auto& voice) { return !voice->isPaused && voice->HasEnded(); });
    }
    if (output && output->isCard)
        std::erase_if(voices, [](const auto& voice) { return !voice->isPaused && voice->HasEnded(); });
    if (output && !output->isCard) return;
    // There is no output before the first sound, so silence is recorded. A sound card keeps its own time.
    if (!output && recording)
        recording->resize(recording->size() + static_cast<size_t>(unmixed * soundRate) * soundChannels);
    unmixed = 0;
}

// Checks for another default device once a second, because OpenAL only reports that its device is gone.
void Audio::CheckDevice(float seconds) {
    sinceCheck += seconds;
    if (sinceCheck < 1) return;
    sinceCheck = 0;
    if (output->IsConnected() && GetFirstDevice() == output->name) return;
    // The name is stored first, so that a new default device is reported once. A lost device is
    // reported every second until another output is opened.
    output->name = GetFirstDevice();
    deviceChanged(true);
}

// Writes 16-bit PCM. The RIFF size leaves out the first 8 of the 44 header bytes: 1000 samples
// take 2000 bytes, so it is 2036.
void SaveWav(const std::string& path, const std::vector<float>& samples) {
    const auto size = static_cast<uint32_t>(samples.size() * 2);
    std::string bytes;
    const auto add = [&](uint32_t number, int length) {
        // Lowest byte first, as WAV requires: 0x1234 becomes 34 12.
        for (int i = 0; i < length; ++i) bytes += static_cast<char>(number >> 8 * i);
    };
    bytes += "RIFF";
    add(36 + size, 4);
    bytes += "WAVEfmt ";
    add(16, 4);
    add(1, 2);
    add(soundChannels, 2);
    add(soundRate, 4);
    add(soundRate * soundChannels * 2, 4);
    add(soundChannels * 2, 2);
    add(16, 2);
    bytes += "data";
    add(size, 4);
    // The cast to uint16_t keeps the two's complement of negative samples: -1 becomes -32767, or
    // 0x8001.
    for (const float sample : samples)
        add(static_cast<uint16_t>(std::lround(std::clamp(sample, -1.0f, 1.0f) * 32767)), 2);
    base::WriteFile(path, bytes);
}

}  // namespace engine
