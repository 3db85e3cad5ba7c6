#include "presentation/views/AudioCheckSystem.h"

namespace presentation {
namespace {

// How many sounds may play at the same time, and how many copies of one clip, in the order of Mixers.
constexpr int limits[][2] = {{5, 2}, {2, 1}, {2, 3}, {2, 1}, {4, 2}, {2, 1}, {5, 5}};

template <class Category, size_t... i>
std::array<Category, sizeof...(i)> MakeCategories(std::index_sequence<i...>) {
    return {Category{{limits[i][0], limits[i][1]}, {limits[i][0], limits[i][1]}}...};
}

}  // namespace

AudioCheckSystem::AudioCheckSystem()
    : categories(MakeCategories<Category>(std::make_index_sequence<std::size(limits)>())) {}

void AudioCheckSystem::Visualize() {
    for (Category& category : categories) {
        category.low.Update();
        category.high.Update();
    }
}

engine::AudioClip* AudioCheckSystem::CheckSound(foundation::ClipPreset& preset, Mixers mixer,
                                                foundation::Priority priority) {
    if (priority == foundation::Priority::ALWAYS) return preset.GetRandomClip();
    Category& category = categories[static_cast<size_t>(mixer)];
    auto& checker = priority == foundation::Priority::HIGH_PRIORITY ? category.high : category.low;
    return checker.CheckSound(&preset);
}

}  // namespace presentation
