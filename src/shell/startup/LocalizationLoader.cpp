#include "shell/startup/LocalizationLoader.h"

#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/resources/Download.h"
#include "engine/routines/Routines.h"
#include "engine/storage/Preferences.h"
#include "foundation/formatting/Terms.h"
#include "foundation/settings/StoredValues.h"
#include "net/account/Account.h"

using foundation::GetPreferences;

namespace shell {
namespace {

constexpr char addressKey[] = "LocFile";
constexpr char tableKey[] = "LocTable";
// The game version that downloaded the stored table.
constexpr char versionKey[] = "LocVersion";
// A table without texts. After importing it, the game uses the shipped texts.
constexpr char emptyTable[] = "term,en";

void LogProgress(const std::string& text) { engine::LogInfo("[LOCALIZATION] " + text); }

bool Import(const std::string& table) {
    const std::string error = foundation::Terms::Import(table);
    if (!error.empty()) LogProgress(error);
    return error.empty();
}

void Forget() {
    for (const char* const key : {addressKey, tableKey, versionKey}) GetPreferences().Delete(key);
    Import(emptyTable);
    foundation::Terms::SetChosenLanguage();
}

}  // namespace

void LocalizationLoader::ImportStored() {
    const std::string table = GetPreferences().GetString(tableKey);
    const bool isOurs = GetPreferences().GetString(versionKey) == engine::Engine::Get().version;
    // CheckLocalizationFile() downloads the table again if the server still sends its address.
    if (!isOurs || table.empty() || !Import(table)) return Forget();
    // Set the language again, because the player's choice may exist only in this table.
    foundation::Terms::SetChosenLanguage();
}

void LocalizationLoader::CheckLocalizationFile(bool isForced) {
    if (!net::Account::Instance) return;
    const std::string url = net::Account::Instance->LocalizationFile;
    if (!isForced && url == GetPreferences().GetString(addressKey)) return;
    if (url.empty()) return Forget();
    engine::StartRoutine(engine::Routines::Get().GetHost(),
                         Import_CSV(url, {nullptr, [url](const std::string& table) {
                                              GetPreferences().SetString(tableKey, table);
                                              // A full disk may only have room for the address. The table
                                              // would then never be downloaded again.
                                              if (!GetPreferences().Flush()) return;
                                              GetPreferences().SetString(addressKey, url);
                                              GetPreferences().SetString(versionKey,
                                                                         engine::Engine::Get().version);
                                          }}));
}

engine::Routine LocalizationLoader::Import_CSV(std::string url, engine::Event<const std::string&> success) {
    LogProgress("Start load localization file");
    const auto download = engine::StartDownload(url);
    while (!download->isDone) co_await engine::NextFrame();
    if (!download->error.empty()) {
        LogProgress(download->error);
        co_return;
    }
    if (download->bytes.empty() || download->bytes == "\"\"" || !Import(download->bytes)) co_return;
    LogProgress("Language source was up-to-date with CSV");
    success(download->bytes);
}

}  // namespace shell
