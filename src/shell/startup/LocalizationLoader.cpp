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

void LogProgress(const std::string& text) { engine::LogInfo("[LOCALIZATION] " + text); }

bool Import(const std::string& table) {
    const std::string error = foundation::Terms::Import(table);
    if (!error.empty()) LogProgress(error);
    return error.empty();
}

}  // namespace

void LocalizationLoader::ImportStored() {
    const std::string table = GetPreferences().GetString(tableKey);
    // One that is lost or damaged is loaded again.
    if (table.empty() || !Import(table)) GetPreferences().Delete(addressKey);
    // It may be one that only the table has.
    foundation::Terms::SetChosenLanguage();
}

void LocalizationLoader::CheckLocalizationFile(bool isForced) {
    const std::string url = net::Account::Instance ? net::Account::Instance->LocalizationFile : "";
    if (url.empty() || (!isForced && url == GetPreferences().GetString(addressKey))) return;
    engine::StartRoutine(engine::Routines::Get().GetHost(),
                         Import_CSV(url, {nullptr, [url](const std::string& table) {
                                              GetPreferences().SetString(tableKey, table);
                                              GetPreferences().SetString(addressKey, url);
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
