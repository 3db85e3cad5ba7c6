/*
 * Downloads the logos of banks and counts how often each bank was chosen. The counts live in one
 * shared register, which reads them from the preferences when first used and writes all of them
 * back after each change.
 */
#include "meta/store/Banks.h"

#include <algorithm>

#include "base/diagnostics/Log.h"
#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"
#include "base/json/JsonWriter.h"
#include "engine/storage/Preferences.h"
#include "foundation/settings/StoredValues.h"
#include "widgets/pictures/ImageDownloader.h"

namespace meta {

// Names both the preference and the array inside its JSON, so a change would cut off the counts
// already stored.
constexpr const char* usageKey = "banks usage";

void BankInfo::DownloadLogo(const engine::Component& holder, std::function<void()> downloaded) {
    // The reply writes into this object, so the bank has to stay at its address for as long as the
    // holder lives.
    const auto take = [this, downloaded = std::move(downloaded)](const widgets::DownloadArguments& picture) {
        Texture = picture.IsSuccess ? picture.Texture : nullptr;
        downloaded();
    };
    widgets::ImageDownloader::Instance().AddDownloadRequest(Logo, {&holder, take});
}

int32_t BankInfo::Usage() const { return BanksUsageRegister::Instance().GetBankUsage(Id); }
void BankInfo::MarkBankUsed() const { BanksUsageRegister::Instance().MarkBankUsed(Id); }

BanksUsageRegister& BanksUsageRegister::Instance() {
    static BanksUsageRegister instance;
    return instance;
}

BanksUsageRegister::BanksUsageRegister() {
    const std::string stored = foundation::GetPreferences().GetString(usageKey);
    if (stored.empty()) return;
    const auto read = [&] {
        const base::JsonDocument document(stored);
        GetArray(document.Root(), usageKey, [&](base::JsonValue record) {
            banks.push_back({std::string(record["id"].AsString()), record["usageCount"].AsInt()});
        });
    };
    // Broken data leads to a warning instead of an error, and the records read before it are kept.
    base::Guard(read, &base::LogWarning);
}

int32_t BanksUsageRegister::GetBankUsage(std::string_view id) const {
    const auto found = std::ranges::find(banks, id, &BankRecord::id);
    return found == banks.end() ? 0 : found->usageCount;
}

void BanksUsageRegister::MarkBankUsed(std::string_view id) {
    const auto found = std::ranges::find(banks, id, &BankRecord::id);
    // A new record starts at its default of 1, which already stands for this first use, so only
    // known banks are incremented: a second use gives 2.
    if (found == banks.end())
        banks.push_back({std::string(id)});
    else
        found->usageCount++;
    Save();
}

void BanksUsageRegister::Save() const {
    base::JsonWriter writer;
    WriteObject(writer, [&] {
        WriteArray(writer, usageKey, [&] {
            for (const BankRecord& bank : banks)
                WriteObject(writer, [&] {
                    WriteProperty(writer, "id", bank.id);
                    WriteProperty(writer, "usageCount", bank.usageCount);
                });
        });
    });
    foundation::GetPreferences().SetString(usageKey, writer.ToString());
}

}  // namespace meta
