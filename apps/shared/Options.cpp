#include "Options.h"

#include "battle/playing/Refuse.h"

using battle::Refuse;

namespace {

Options::Save ParseSave(std::string_view text) {
    const size_t colon = text.find(':');
    if (colon == text.npos || colon + 1 == text.size())
        Refuse("A snapshot is given as STEP:FILE, not '{}'", text);
    return {ParseStep(text.substr(0, colon)), std::string(text.substr(colon + 1))};
}

}  // namespace

std::string Usage() {
    return std::string("battle ") + battleUsage + R"(
       [--log FILE]                 write the command log
       [--record FILE]              write the finished battle's record
       [--hashes FILE]              write the hash of the state at every step, a line each
       [--save STEP:FILE]           write a snapshot at a step
       [--restore FILE]             go on from a snapshot, with the level that it was taken in)";
}

Options ParseOptions(int argc, char** argv) {
    Options options;
    const std::pair<std::string_view, std::optional<std::string>*> files[] = {
        {"--log", &options.log},
        {"--hashes", &options.hashes},
        {"--record", &options.record},
        {"--restore", &options.restore}};
    for (int i = 1; i < argc; i++) {
        const std::string_view argument = argv[i];
        std::optional<std::string_view> value;
        if (argument.starts_with("--") && BattleOptions::TakesValue(argument)) {
            if (i + 1 < argc)
                value = argv[++i];
            else
                Refuse("{} needs a value", argument);
        }
        const auto* file = std::ranges::find(
            files, argument, &std::pair<std::string_view, std::optional<std::string>*>::first);
        if (file != std::end(files)) {
            *file->second = *value;
        } else if (argument == "--save") {
            options.save = ParseSave(*value);
        } else if (!options.Take(argument, value)) {
            Refuse("Unknown option: {}", argument);
        }
    }
    options.Finish();
    return options;
}
