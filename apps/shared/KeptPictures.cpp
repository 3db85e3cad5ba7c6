#include "KeptPictures.h"

#include <Paths.h>
#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>

#include "base/diagnostics/Log.h"
#include "engine/text/SystemFonts.h"

using engine::Color8;
using engine::Picture;

namespace {

// Kept pictures are smaller by this factor in width and height.
constexpr int share = 4;
// Pixels with a larger difference in some color are counted. In all scenes and a battle, an older processor
// and another driver change 1 such pixel. The smallest change that a player would see makes 27.
constexpr int tolerance = 16;

// The fonts of Debian 12, with which the pictures were taken. Newer fonts draw some emoji and underlines
// differently, which changes up to 98 small pixels.
struct KeptFont {
    const char* file;
    std::uintmax_t size;
};
constexpr KeptFont keptFonts[] = {{"Lato-Bold.ttf", 683116}, {"NotoColorEmoji.ttf", 10980856}};

bool HasKeptFont(const KeptFont& font) {
    const auto& fonts = engine::GetSystemFonts();
    const auto found = fonts.find(font.file);
    return found != fonts.end() && std::filesystem::file_size(found->second) == font.size;
}

int GetMostOthers() {
    static const int most = [] {
        const auto other = std::ranges::find_if_not(keptFonts, HasKeptFont);
        if (other == std::end(keptFonts)) return 8;
        // ./test looks for this line and prints it again, because the output of passing tests isn't shown.
        base::LogInfo(fmt::format(
            "{} differs from the version when the pictures were kept: up to 120 pixels may differ, not 8",
            other->file));
        return 120;
    }();
    return most;
}

bool TakesOver() { return std::getenv("ZELVAN_KEEP_PICTURES") != nullptr; }

Picture Shrink(const Picture& picture) {
    Picture small(picture.GetWidth() / share, picture.GetHeight() / share);
    for (int y = 0; y < small.GetHeight(); y++) {
        for (int x = 0; x < small.GetWidth(); x++) {
            int r = 0, g = 0, b = 0;
            for (int i = 0; i < share * share; i++) {
                const Color8 color = picture.At(x * share + i % share, y * share + i / share);
                r += color.r;
                g += color.g;
                b += color.b;
            }
            const auto mean = [](int sum) { return static_cast<uint8_t>(sum / (share * share)); };
            small.At(x, y) = {mean(r), mean(g), mean(b), 255};
        }
    }
    return small;
}

bool IsOther(Color8 a, Color8 b) {
    return std::max({std::abs(a.r - b.r), std::abs(a.g - b.g), std::abs(a.b - b.b)}) > tolerance;
}

int CountOthers(const Picture& a, const Picture& b) {
    int count = 0;
    for (size_t i = 0; i < a.GetPixels().size(); i++) count += IsOther(a.GetPixels()[i], b.GetPixels()[i]);
    return count;
}

// Returns the old picture, the new one, and their differences in red, side by side.
Picture SideBySide(const Picture& kept, const Picture& small) {
    const int width = small.GetWidth();
    Picture all(3 * width, small.GetHeight());
    for (int y = 0; y < small.GetHeight(); y++) {
        for (int x = 0; x < width; x++) {
            const Color8 old = kept.At(x, y), now = small.At(x, y);
            const auto dark = [](uint8_t value) { return static_cast<uint8_t>(value / 3); };
            all.At(x, y) = old;
            all.At(width + x, y) = now;
            all.At(2 * width + x, y) = IsOther(old, now) ? Color8{255, 0, 0, 255}
                                                         : Color8{dark(now.r), dark(now.g), dark(now.b), 255};
        }
    }
    return all;
}

}  // namespace

void KeptPictures::Compare(const std::string& moment, const Picture& picture) {
    const std::string file = fmt::format("{}.{}.png", name, moment);
    const std::string path = paths::Tests("/pictures/") + file;
    taken.insert(file);
    const Picture small = Shrink(picture);
    const bool isKept = std::filesystem::exists(path);
    const Picture kept = isKept ? Picture::Load(path) : Picture(small.GetWidth(), small.GetHeight());
    const bool isAsLarge = kept.GetWidth() == small.GetWidth() && kept.GetHeight() == small.GetHeight();
    const int others = isAsLarge ? CountOthers(kept, small) : 0;
    if (isKept && isAsLarge && others <= GetMostOthers()) return;
    if (TakesOver()) return small.SavePng(path);
    if (!isKept) return Fail(file, "isn't kept yet");
    if (!isAsLarge) return Fail(file, "has another size");
    const std::string difference = fmt::format("{}/{}.difference.png", folder, moment);
    SideBySide(kept, small).SavePng(difference);
    Fail(file, fmt::format("differs in {} pixels: {}", others, difference));
}

void KeptPictures::Finish() {
    for (const auto& entry : std::filesystem::directory_iterator(paths::Tests("/pictures"))) {
        const std::string file = entry.path().filename().string();
        if (!file.starts_with(name + ".") || taken.contains(file)) continue;
        if (TakesOver())
            std::filesystem::remove(entry.path());
        else
            Fail(file, "is kept, but no longer taken");
    }
}

void KeptPictures::Fail(const std::string& file, const std::string& why) {
    areSame = false;
    fmt::print(stderr, "{} {}. To accept new pictures, run tools/keep_pictures.sh {}\n", file, why, name);
}
