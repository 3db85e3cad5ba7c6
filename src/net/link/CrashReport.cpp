/*
 * Gathers a short description of the Linux machine from uname() and two system files, and writes
 * it as properties of a JSON object.
 */
#include "net/link/CrashReport.h"

#include <sodium.h>
#include <sys/utsname.h>

#include <fstream>
#include <string>

#include "base/json/JsonExtensions.h"

namespace net::CrashReport {
namespace {

// A file that can't be opened gives an empty string, because getline() then fails and leaves the
// line empty.
std::string FirstLine(const char* path) {
    std::string line;
    std::ifstream file(path);
    std::getline(file, line);
    return line;
}

// Returns a hash of the machine id, because the id itself must not leave the device.
std::string UniqueIdentifier() {
    const std::string id = "zelvan" + FirstLine("/etc/machine-id");
    // The shortest hash size of libsodium is 16 bytes, so the text has 32 hex digits and a
    // terminating zero.
    uint8_t hash[crypto_generichash_BYTES_MIN];
    crypto_generichash(hash, sizeof hash, reinterpret_cast<const uint8_t*>(id.data()), id.size(), nullptr, 0);
    char text[2 * sizeof hash + 1];
    return sodium_bin2hex(text, sizeof text, hash, sizeof hash);
}

}  // namespace

void SaveShortSystemInfo(base::JsonWriter& writer) {
    utsname system{};
    uname(&system);
    const std::string model = FirstLine("/sys/devices/virtual/dmi/id/product_name");
    WriteProperty(writer, "deviceName", system.nodename);
    // Without a product name, the machine field of uname() is used, such as "x86_64".
    WriteProperty(writer, "deviceModel", model.empty() ? system.machine : model);
    WriteProperty(writer, "deviceType", "Desktop");
    WriteProperty(writer, "operatingSystem", std::string(system.sysname) + " " + system.release);
    WriteProperty(writer, "operatingSystemFamily", "Linux");
    WriteProperty(writer, "deviceUniqueIdentifier", UniqueIdentifier());
}

}  // namespace net::CrashReport
