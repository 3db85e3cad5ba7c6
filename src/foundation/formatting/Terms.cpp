/*
 * Texts are gathered from the imported table and the resource tables, and merged into one table
 * for the current language, which is handed to the engine's localization. Say and Translate then
 * read from there and don't search the tables again. An import therefore has to set the current
 * language once more before its texts appear.
 */
#include "foundation/formatting/Terms.h"

#include <fmt/format.h>

#include <algorithm>
#include <cctype>
#include <set>
#include <stdexcept>

#include "base/diagnostics/Log.h"
#include "base/text/CommaTable.h"
#include "base/text/Utf.h"
#include "engine/Engine.h"
#include "engine/graphics/Window.h"
#include "engine/resources/Resources.h"
#include "engine/storage/Preferences.h"
#include "engine/types/DefineType.h"
#include "foundation/settings/StoredValues.h"

namespace foundation {

ENGINE_TYPE(Terms);

namespace {

constexpr char english[] = "en";
constexpr char languageKey[] = "Language";

// Whether a code looks like "en" or "pt-BR". If one doesn't, the imported file isn't a table of texts.
bool IsLanguage(std::string_view code) {
    // An empty code passes too, which lets a table have a column without a language. ReadTable
    // skips such columns.
    constexpr size_t longest = 8;
    return code.size() <= longest && std::ranges::all_of(code, [](unsigned char letter) {
               return std::isalpha(letter) || letter == '-';
           });
}

}  // namespace

std::vector<const Terms::Texts*> Terms::GetAll() {
    std::vector<const Texts*> all{&imported};
    engine::Resources& resources = engine::Engine::Get().resources;
    for (const std::string& name : resources.GetNames("Terms/"))
        if (const auto* const terms = resources.Load<Terms>(name)) all.push_back(&terms->texts);
    return all;
}

bool Terms::SetLanguage(std::string_view code) {
    // The maps of translations are searched by std::string, so the view is copied.
    const std::string language(code);
    engine::Localization::Terms found;
    // emplace keeps an existing entry, so the order of the calls and of the tables decides which
    // text wins. If "QUIT" has a German text in both the imported table and a resource, the
    // imported one stays, and the later English pass can't replace it.
    const auto add = [&found, all = GetAll()](const std::string& wanted) {
        for (const Texts* const texts : all)
            for (const auto& [term, translations] : *texts)
                if (const auto text = translations.find(wanted); text != translations.end())
                    found.emplace(term, text->second);
    };
    add(language);
    // This check must come before English is added, or an unknown language would be accepted and
    // shown in English.
    if (found.empty()) return false;
    add(english);
    engine::Engine::Get().localization.SetLanguage(language, std::move(found));
    return true;
}

bool Terms::ChooseLanguage(std::string_view code) {
    if (!SetLanguage(code)) return false;
    // The choice is stored after the switch has succeeded, so a language without texts doesn't get
    // into the preferences.
    GetPreferences().SetString(languageKey, code);
    return true;
}

// The fallback to English isn't stored, so the next start tries the stored or device language
// again.
void Terms::SetChosenLanguage() {
    // By default the game uses the language of the device.
    if (!SetLanguage(GetPreferences().GetString(languageKey, engine::Window::GetDeviceLanguage())))
        SetLanguage(english);
}

std::vector<std::string> Terms::GetLanguages() {
    // The set removes the duplicates that arise because many terms share a language, and sorts the
    // codes.
    std::set<std::string> codes;
    for (const Texts* const texts : GetAll())
        for (const auto& [term, translations] : *texts)
            for (const auto& [code, text] : translations) codes.insert(code);
    return {codes.begin(), codes.end()};
}

Terms::Texts Terms::ReadTable(std::string_view commaTable) {
    Texts found;
    // Some spreadsheet programs save tables in another encoding, whose letters would be unreadable.
    if (!base::IsUtf8(commaTable)) throw std::runtime_error("The table isn't encoded as UTF-8");
    const auto lines = base::ReadCommaTable(commaTable);
    // The first cell of the first line stands above the terms, so at least two cells are needed
    // for one language.
    if (lines.empty() || lines.front().size() < 2)
        throw std::runtime_error("The first line of the table has no language codes");
    const auto& codes = lines.front();
    if (!std::all_of(codes.begin() + 1, codes.end(), IsLanguage))
        throw std::runtime_error("The first line of the table contains something other than language codes");
    for (size_t i = 1; i < lines.size(); i++) {
        const auto& cells = lines[i];
        // A longer line would have texts without a language code. A shorter one is accepted and
        // lacks the last languages.
        if (cells.size() > codes.size())
            throw std::runtime_error(
                fmt::format("{} has more texts than there are languages", cells.front()));
        // Empty cells are left out, so that SetLanguage can fill the gap from another table or
        // from English. With the first line "term,en,de", the line "QUIT,Quit," stores just the
        // English text.
        for (size_t column = 1; column < cells.size(); column++)
            if (!codes[column].empty() && !cells[column].empty())
                found[cells.front()][codes[column]] = cells[column];
    }
    return found;
}

std::string Terms::Import(std::string_view commaTable) {
    std::string error;
    const auto keep = [&error](std::string_view text) { error = text; };
    // The assignment happens after ReadTable has returned, so an exception leaves the earlier
    // import untouched. On success, the current language is built again from the new table.
    if (base::Guard([&] { imported = ReadTable(commaTable); }, keep))
        SetLanguage(engine::Engine::Get().localization.GetLanguage());
    return error;
}

std::string Terms::Say(std::string_view term) { return engine::Engine::Get().localization.Say(term); }

std::string Terms::Say(std::string_view term, std::string_view mark, std::string_view value) {
    // Without a text for the term, the plain Say supplies the result, which also logs the unknown
    // term.
    const auto text = Translate(term, mark, value);
    return text ? *text : Say(term);
}

std::optional<std::string> Terms::Translate(std::string_view term, std::string_view mark,
                                            std::string_view value) {
    auto text = engine::Engine::Get().localization.Translate(term);
    // Just the first occurrence of the mark is replaced. A missing term or a text without the mark
    // passes through unchanged.
    if (const size_t at = text ? text->find(mark) : std::string::npos; at != std::string::npos)
        text->replace(at, mark.size(), value);
    return text;
}

}  // namespace foundation
