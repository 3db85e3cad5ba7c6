#pragma once

namespace base {
class JsonWriter;
}

namespace net::CrashReport {

// Describes this device, in members of an object that the caller has opened.
void SaveShortSystemInfo(base::JsonWriter& writer);

}  // namespace net::CrashReport
