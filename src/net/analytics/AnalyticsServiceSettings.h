#pragma once

#include <string>

#include "base/json/JsonExtensions.h"

namespace net {

// The server's settings for the analytics service.
struct AnalyticsServiceSettings {
    std::string AppKey;

    explicit AnalyticsServiceSettings(const base::JsonValue& data) { GetString(data, "androidApp", AppKey); }
};

}  // namespace net
