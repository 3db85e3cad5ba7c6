#pragma once

#include <string>

#include "base/json/JsonExtensions.h"

namespace net {

// With which the server lets the analytics start.
struct AnalyticsServiceSettings {
    std::string AppKey;

    explicit AnalyticsServiceSettings(const base::JsonValue& data) { GetString(data, "androidApp", AppKey); }
};

}  // namespace net
