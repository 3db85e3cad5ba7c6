/*
 * Keeps the texts in a map in memory and writes the whole map out after a change, as JSON sealed
 * with libsodium. Constructing reads the key file and the sealed file back into the map. Set() and
 * Delete() change the map first and then call Save(), so a failed write loses nothing in memory.
 * Save() leaves isUnsaved true on failure, and Retry(), which the destructor calls too, tries
 * again. With an empty path, nothing is read or written.
 */
#include "engine/storage/SealedTexts.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <sodium.h>
#include <unistd.h>

#include <system_error>
#include <utility>

#include "base/files/Files.h"
#include "base/json/JsonDocument.h"
#include "base/json/JsonWriter.h"
#include "engine/core/Log.h"

namespace engine {
namespace {

// A sealed text is the nonce, then the authentication tag, then the ciphertext: 24 + 16 + n bytes,
// so 5 bytes of text give 45.
constexpr size_t nonceSize = crypto_secretbox_NONCEBYTES;
constexpr size_t sealSize = crypto_secretbox_MACBYTES;

uint8_t* Bytes(std::string& text) { return reinterpret_cast<uint8_t*>(text.data()); }
const uint8_t* Bytes(const std::string& text) { return reinterpret_cast<const uint8_t*>(text.data()); }

// Reads errno, so it has to be called directly after the call that failed.
[[noreturn]] void Fail(const std::filesystem::path& path) {
    throw std::system_error(errno, std::generic_category(), path.string());
}

// Atomically replaces the file by one that only its owner can read.
void WritePrivate(const std::filesystem::path& path, std::string_view bytes) {
    // The new file lies in the same directory, so that rename() stays within one file system and
    // can replace the old file in one step.
    const std::filesystem::path fresh = path.string() + ".new";
    const int handle = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    if (handle < 0) Fail(fresh);
    // write() may take only a part of the bytes or be interrupted by a signal, so the loop goes on
    // with the rest.
    while (!bytes.empty()) {
        const ssize_t written = write(handle, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written < 0) break;
        bytes.remove_prefix(static_cast<size_t>(written));
    }
    // The bytes have to be on disk before the rename. Otherwise a power failure could leave the
    // final name with incomplete content.
    const bool isWritten = bytes.empty() && fsync(handle) == 0;
    // close() may overwrite errno.
    const int error = errno;
    close(handle);
    if (!isWritten) throw std::system_error(error, std::generic_category(), fresh.string());
    std::filesystem::rename(fresh, path);
}

std::string Seal(const std::string& text, const std::string& key) {
    std::string sealed(nonceSize + sealSize + text.size(), '\0');
    // Each call needs a new nonce: two texts sealed with the same key and nonce would reveal how
    // they differ.
    randombytes_buf(sealed.data(), nonceSize);
    crypto_secretbox_easy(Bytes(sealed) + nonceSize, Bytes(text), text.size(), Bytes(sealed), Bytes(key));
    return sealed;
}

std::string Unseal(const std::string& sealed, const std::string& key) {
    // The size check also keeps the subtraction below from wrapping around on a truncated file.
    if (key.size() == crypto_secretbox_KEYBYTES && sealed.size() >= nonceSize + sealSize) {
        std::string text(sealed.size() - nonceSize - sealSize, '\0');
        if (crypto_secretbox_open_easy(Bytes(text), Bytes(sealed) + nonceSize, sealed.size() - nonceSize,
                                       Bytes(sealed), Bytes(key)) == 0)
            return text;
    }
    throw std::runtime_error("the seal is broken");
}

}  // namespace

SealedTexts::SealedTexts(std::filesystem::path path) : file(std::move(path)) {
    // A result of 1 means that the library was already initialised, so only negative results are
    // failures.
    if (sodium_init() < 0) throw std::runtime_error("libsodium can't be initialised");
    if (!file.empty()) Load();
}

std::string SealedTexts::Get(std::string_view name) const {
    const auto found = texts.find(name);
    return found == texts.end() ? std::string() : found->second;
}

void SealedTexts::Set(std::string_view name, std::string_view text) {
    texts.insert_or_assign(std::string(name), text);
    Save();
}

void SealedTexts::Delete(std::string_view name) {
    const auto found = texts.find(name);
    if (found == texts.end()) return;
    texts.erase(found);
    Save();
}

void SealedTexts::Retry() {
    if (isUnsaved) Save();
}

void SealedTexts::Load() {
    // A missing file is no error. The key stays empty then, which makes the first Save() create
    // one.
    if (!std::filesystem::exists(file)) return;
    try {
        key = base::ReadFile(file.string() + ".key");
        const base::JsonDocument stored(Unseal(base::ReadFile(file.string()), key));
        for (const auto [name, text] : stored.Root().Members()) texts.emplace(name, text.AsString());
    } catch (const std::exception& error) {
        LogWarning(fmt::format("The sealed texts can't be opened and are set aside: {}", error.what()));
        std::error_code ignored;
        std::filesystem::rename(file, file.string() + ".damaged", ignored);
        key.clear();
        // An exception in the middle of the loop leaves some entries behind, so they are dropped
        // together with the key.
        texts.clear();
    }
}

void SealedTexts::Save() {
    if (file.empty()) return;
    base::JsonWriter writer;
    writer.StartObject();
    for (const auto& [name, text] : texts) {
        writer.Name(name);
        writer.Value(text);
    }
    writer.EndObject();
    // Set before the attempt, so that an exception from any step below leaves it true.
    isUnsaved = true;
    try {
        if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path());
        if (key.empty()) {
            std::string fresh(crypto_secretbox_KEYBYTES, '\0');
            randombytes_buf(fresh.data(), fresh.size());
            WritePrivate(file.string() + ".key", fresh);
            // The key is adopted only once its file is written. Otherwise a later Save() could
            // seal the texts with a key that is lost when the program ends.
            key = std::move(fresh);
        }
        WritePrivate(file, Seal(writer.ToString(), key));
        isUnsaved = false;
    } catch (const std::exception& error) {
        LogError(fmt::format("The sealed texts can't be stored: {}", error.what()));
    }
}

}  // namespace engine
