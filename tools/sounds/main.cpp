// Makes the index of the game's sounds from the table that we write by hand: sounds PACKAGE TABLE INDEX. A
// missing sound is replaced by a short tone, with a warning.

#include <fmt/format.h>
#include <sndfile.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

#include "TableText.h"
#include "base/files/Files.h"
#include "base/json/JsonWriter.h"
#include "base/text/ParseNumber.h"

namespace {

namespace fs = std::filesystem;

// Turns the table of sounds into a JSON index with the file, the part to play and the gain of each
// sound. MakeIndex reads the whole table first, so a malformed or repeated line stops it before
// anything is written. Then Find looks for the files of each Sound, MakeTone makes a tone if there
// is none, and Fit measures the result. These steps change the times and the gain in the Sound
// itself, so its entry is written after them.
constexpr float usualLevel = -17, musicLevel = -24;  // dB

struct Sound {
    int line = 0;
    std::string name;
    std::vector<std::string> files;  // the first one that exists is used
    // Seconds in the file. Until Fit puts the length there, 0 in "to" means the end of the file.
    double from = 0, to = 0;
    bool isMusic = false;
    float level = usualLevel;
    float gain = 1;
    double pitch = 0;  // Hz, of a bell
};

// The words are views into "text" and live no longer than it. Trimming before each cut keeps
// several spaces in a row from making empty words.
std::vector<std::string_view> SplitWords(std::string_view text) {
    std::vector<std::string_view> words;
    while (!(text = tables::Trim(text)).empty()) words.push_back(tables::Cut(text, ' '));
    return words;
}

// Takes a line apart at its commas. "Hit: sword from 0.1 to 0.5, else axe" gives the files sword
// and axe. Only the first part may have settings; a later one is just "else" and a file.
Sound ReadSound(int line, std::string_view text) {
    Sound sound;
    sound.line = line;
    sound.name = tables::Trim(tables::Cut(text, ':'));
    sound.isMusic = sound.name.starts_with("Music/");
    if (sound.isMusic) sound.level = musicLevel;
    if (tables::Trim(text).empty()) throw tables::TableError(line, "Expected: NAME: FILE");
    bool isFirst = true;
    while (!tables::Trim(text).empty()) {
        auto words = SplitWords(tables::Cut(text, ','));
        if (!std::exchange(isFirst, false)) {
            if (words.size() != 2 || words[0] != "else")
                throw tables::TableError(line, "Expected after a comma: else FILE");
            sound.files.emplace_back(words[1]);
            continue;
        }
        sound.files.emplace_back(words[0]);
        for (size_t i = 1; i < words.size(); i += 2) {
            const auto value = base::ParseNumber<double>(i + 1 < words.size() ? words[i + 1] : "");
            if (!value) throw tables::TableError(line, fmt::format("\"{}\" needs a number", words[i]));
            if (words[i] == "from")
                sound.from = *value;
            else if (words[i] == "to")
                sound.to = *value;
            else if (words[i] == "level")
                sound.level = static_cast<float>(*value);
            else if (words[i] == "pitch")
                sound.pitch = *value;
            else
                throw tables::TableError(line, fmt::format("Unknown setting \"{}\"", words[i]));
        }
    }
    return sound;
}

// Looks for a sound in our own folder, and then in those of the package.
std::optional<std::string> Find(const fs::path& own, const fs::path& package, const std::string& file) {
    // The folder counts before the ending: a .wav in our own folder wins over an .ogg in the
    // package.
    for (const fs::path& folder :
         {own, package / "sounds", package / "data/core/sounds", package / "data/core/music"})
        for (const char* ending : {".ogg", ".wav"})
            if (fs::path path = folder / (file + ending); fs::exists(path)) return path;
    return std::nullopt;
}

// Reads ten short parts of a long track, which are enough to measure its loudness.
std::vector<float> ReadPieces(SNDFILE* file, const SF_INFO& info, const Sound& sound) {
    constexpr sf_count_t pieces = 10, pieceSeconds = 4;
    const auto first = static_cast<sf_count_t>(sound.from * info.samplerate);
    const auto end = sound.to > 0 ? static_cast<sf_count_t>(sound.to * info.samplerate) : info.frames;
    const sf_count_t length = pieceSeconds * info.samplerate;
    // A track of 200 s gets a step of 20 s, so ten pieces of 4 s are read. For 12 s the step would
    // be 1.2 s, and is raised to 4 s so that the pieces don't overlap.
    const sf_count_t step = std::max((end - first) / pieces, length);
    std::vector<float> samples;
    for (sf_count_t start = first; start < end; start += step) {
        std::vector<float> piece(static_cast<size_t>(std::min(length, end - start) * info.channels));
        sf_seek(file, start, SEEK_SET);
        // This counts frames, and may be less than was asked for if "to" lies after the end of the
        // file. Only what was read is kept.
        const sf_count_t count = sf_readf_float(file, piece.data(), std::min(length, end - start));
        samples.insert(samples.end(), piece.begin(), piece.begin() + count * info.channels);
    }
    return samples;
}

// Sets the gain, and skips silence at the beginning. The levels of the files differ by 40 dB.
void Fit(const std::string& path, Sound& sound) {
    SF_INFO info{};
    const std::unique_ptr<SNDFILE, int (*)(SNDFILE*)> file(sf_open(path.c_str(), SFM_READ, &info), &sf_close);
    if (!file) throw std::runtime_error(path + " isn't a sound file");
    const double length = static_cast<double>(info.frames) / info.samplerate;
    if (sound.from >= length)
        throw tables::TableError(sound.line, fmt::format("{} ends before {} s", path, sound.from));
    std::vector<float> samples = ReadPieces(file.get(), info, sound);
    // Otherwise the game would have to find the end each time the sound begins.
    if (sound.to <= 0) sound.to = length;
    const auto channels = static_cast<size_t>(info.channels);
    // The peak starts above zero so that a silent file doesn't cause a division by zero. It also
    // limits the gain to 1000.
    float peak = 1e-3f;
    for (const float sample : samples) peak = std::max(peak, std::abs(sample));
    if (!sound.isMusic) {
        // Silence is what stays within a fiftieth of the peak: 0.01 for a peak of 0.5. Dividing by
        // the channels rounds down to a whole frame, so that they stay in step. In stereo at 44100
        // Hz, sample 4411 is in frame 2205, and "from" moves by 0.05 s.
        const auto heard = std::ranges::find_if(samples, [&](float x) { return std::abs(x) > peak / 50; });
        const auto silence = static_cast<size_t>(heard - samples.begin()) / channels;
        samples.erase(samples.begin(), samples.begin() + static_cast<ptrdiff_t>(silence * channels));
        sound.from += static_cast<double>(silence) / info.samplerate;
    }

    // A window is a twentieth of a second, 4410 samples in stereo at 44100 Hz. The last one may be
    // shorter, and is divided by its own size.
    const size_t window = static_cast<size_t>(info.samplerate) / 20 * channels;
    std::vector<double> powers;
    for (size_t start = 0; start < samples.size(); start += window) {
        double power = 0;
        const size_t end = std::min(start + window, samples.size());
        for (size_t i = start; i < end; ++i) power += static_cast<double>(samples[i]) * samples[i];
        powers.push_back(power / static_cast<double>(end - start));
    }
    // Only the loudest third of the sound counts.
    std::ranges::sort(powers, std::greater());
    // At least one window stays: if there was nothing to measure, resize adds a power of 0. The
    // small start of the mean then keeps the logarithm finite.
    powers.resize(std::max<size_t>(powers.size() / 3, 1));
    double mean = 1e-9;
    for (const double power : powers) mean += power / static_cast<double>(powers.size());
    // A mean of 0.01 is -20 dB, so a level of -17 needs 3 dB more, a factor of 1.41. With a peak
    // of 0.8 the limit below is 1.25, which keeps the loudest measured sample at 1.
    const auto wanted = static_cast<float>(std::pow(10, (sound.level - 10 * std::log10(mean)) / 20));
    sound.gain = std::min(wanted, 1 / peak);
}

// A tone that the build makes itself.
struct Tone {
    double seconds;
    double pitch;
    // Whether higher tones are added that fade sooner, as in a bell.
    bool hasOvertones;
};

bool IsMade(const Sound& sound) { return sound.files[0] == "tap" || sound.files[0] == "bell"; }

Tone FindTone(const Sound& sound) {
    if (sound.files[0] == "tap") return {1 / 14.0, 90, false};
    if (sound.files[0] == "bell") return {0.9, sound.pitch, true};
    return {0.2, 300 + 40.0 * (sound.line % 12), false};  // the pitch tells missing sounds apart
}

std::string MakeTone(const fs::path& folder, const Sound& sound) {
    constexpr int rate = 22050;
    const Tone tone = FindTone(sound);
    const auto length = static_cast<int>(rate * tone.seconds);
    std::vector<float> samples;
    for (int i = 0; i < length; ++i) {
        // "height" is a multiple of the pitch. The tone fades to e^-fading at its end, about 0.25
        // percent for 6.
        const auto partial = [&](double height, double fading) {
            return std::exp(-fading * i / length) * std::sin(i * height * tone.pitch * 2 * M_PI / rate);
        };
        const double overtones = tone.hasOvertones ? 0.4 * partial(2.76, 12) + 0.2 * partial(5.4, 24) : 0;
        // The partials add up to 1.6 at most, so the factor 0.5 keeps the samples within 0.8 and
        // free of clipping.
        samples.push_back(static_cast<float>(0.5 * (partial(1, 6) + overtones)));
    }
    // Each sound has its own line, so the tones don't overwrite one another.
    const std::string path = folder / fmt::format("made-{}.wav", sound.line);
    SF_INFO info{};
    info.samplerate = rate;
    info.channels = 1;
    info.format = SF_FORMAT_WAV | SF_FORMAT_PCM_16;
    SNDFILE* const file = sf_open(path.c_str(), SFM_WRITE, &info);
    if (!file) throw std::runtime_error("Can't write " + path);
    const bool isWritten = sf_writef_float(file, samples.data(), length) == length;
    // Closing comes first in the condition, so the file is closed even after a short write.
    if (sf_close(file) != 0 || !isWritten) throw std::runtime_error("Can't write " + path);
    return path;
}

void MakeIndex(const fs::path& package, const char* table, const fs::path& index) {
    std::vector<Sound> sounds;
    tables::ForEachLine(base::ReadFile(table), [&](int line, bool, std::string_view text) {
        sounds.push_back(ReadSound(line, text));
        for (const Sound& other : sounds)
            if (&other != &sounds.back() && other.name == sounds.back().name)
                throw tables::TableError(line, sounds.back().name + " occurs twice");
    });
    if (!fs::is_directory(package))
        std::fprintf(stderr,
                     "%s: warning: wesnoth-1.16-data isn't installed, so all sounds are replaced by tones\n",
                     table);
    // Made tones go into the same folder as the index, so it has to exist before the loop.
    fs::create_directories(index.parent_path());
    const fs::path own = fs::path(table).parent_path() / "own";
    base::JsonWriter writer;
    writer.StartObject();
    for (Sound& sound : sounds) {
        std::optional<std::string> path;
        if (!IsMade(sound)) {
            path = Find(own, package, sound.files[0]);
            // "from" and "to" are times in the first file. Other files are played whole.
            if (!path) sound.from = sound.to = 0;
            for (const std::string& file : sound.files)
                if (!path) path = Find(own, package, file);
        }
        // Without the package, the one warning above stands for all of these.
        if (!path && !IsMade(sound) && fs::is_directory(package))
            std::fprintf(stderr, "%s:%d: warning: there is no sound %s\n", table, sound.line,
                         sound.files[0].c_str());
        if (!path) path = MakeTone(index.parent_path(), sound);
        Fit(*path, sound);
        writer.Name(sound.name);
        writer.StartObject();
        writer.Name("file");
        writer.Value(*path);
        writer.Name("from");
        writer.Value(sound.from);
        writer.Name("to");
        writer.Value(sound.to);
        writer.Name("gain");
        writer.Value(sound.gain);
        writer.EndObject();
    }
    writer.EndObject();
    base::WriteFile(index, writer.ToIndentedString());
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 4) {
        std::fprintf(stderr, "Usage: sounds PACKAGE TABLE INDEX\n");
        return 2;
    }
    return tables::Run(argv[2], [&] { MakeIndex(argv[1], argv[2], argv[3]); });
}
