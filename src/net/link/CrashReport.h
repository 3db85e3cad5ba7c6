#pragma once

namespace base {
class JsonWriter;
}

namespace net::CrashReport {

// Describes this device. The properties go into a JSON object that the caller has opened.
void SaveShortSystemInfo(base::JsonWriter& writer);

}  // namespace net::CrashReport
