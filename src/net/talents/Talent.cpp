/*
 * Reads a talent from the server's JSON and writes its texts for the screens. The constructor goes
 * through the same UpdateData() as later updates, so the first data fills the defaults and a
 * partial update leaves the other fields alone. The texts are found by keys made from the id, and
 * the talent's numbers replace the marks {0}, {1} and {2} in them.
 */
#include "net/talents/Talent.h"

#include <fmt/format.h>

#include <cmath>

#include "base/json/JsonExtensions.h"
#include "engine/Engine.h"
#include "engine/text/Localization.h"
#include "foundation/formatting/Terms.h"
#include "net/account/AccountHelper.h"
#include "net/account/Profile.h"

namespace net {

namespace {

// Writes at most two decimals: "30", "1.5".
std::string Write(double value) { return fmt::format("{}", std::round(value * 100) / 100); }

// Replaces only the first occurrence of the mark. A text without the mark stays as it is.
void Fill(std::string& text, std::string_view mark, double value) {
    if (const size_t place = text.find(mark); place != std::string::npos)
        text.replace(place, mark.size(), Write(value));
}

}  // namespace

Talent::Talent(std::shared_ptr<Profile> owner, const base::JsonValue& data) : profile(std::move(owner)) {
    UpdateData(data);
}

void Talent::UpdateData(const base::JsonValue& data) {
    GetString(data, "id", id);
    GetInt(data, "current", current);
    GetInt(data, "required", required);
    GetInt(data, "quality", quality);
    GetInt(data, "lockLevel", lockLevel);
    GetObject(data, "info", [this](base::JsonValue info) {
        GetDouble(info, "value", infoValue);
        GetDouble(info, "max", infoMax);
        GetDouble(info, "delta", infoDelta);
    });
    // A null "trt" switches hasActiveTime off, while a missing one leaves it as it was.
    if (const auto time = data.Find("trt")) {
        hasActiveTime = time->Type() != base::JsonType::Null;
        AccountHelper::GetLocalTime(data, "trt", activeTime);
    }
}

// With a lockLevel of 5, a player at level 4 is locked out and one at level 5 is not.
bool Talent::IsLockedByLevel() const { return profile->level < lockLevel; }

std::optional<std::string> Talent::GetDescription() const {
    return foundation::Terms::Translate("TALENTS/" + id, "{0}", Write(infoValue));
}

std::optional<std::string> Talent::GetDescriptionForNext() const {
    auto text = engine::Engine::Get().localization.Translate("TALENTS/" + id + "_Next");
    if (!text) return text;
    // With a value of 1.5 and a delta of 0.25, {1} becomes "1.75".
    Fill(*text, "{1}", infoValue + infoDelta);
    Fill(*text, "{2}", infoMax);
    return text;
}

std::optional<std::string> Talent::GetCaption() const {
    return engine::Engine::Get().localization.Translate("TALENTS/" + id + "_Cap");
}

std::string Talent::ToString() const {
    return fmt::format("Talent id: {} Current: {} Required: {} Quality: {} Value: {} Delta: {} Max: {}", id,
                       current, required, quality, infoValue, infoDelta, infoMax);
}

}  // namespace net
