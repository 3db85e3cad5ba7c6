#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/serialization/IReader.h"

// Gzip compression, as bytes or as their Base64 text. Damaged data throws StreamError.
namespace base::Compressor {

// Data that unpacks to more than this is refused, because a small packet could fill the memory.
inline constexpr size_t MaxUnpacked = size_t{64} << 20;

std::vector<uint8_t> CompressToByteArray(std::string_view text);
std::vector<uint8_t> CompressToByteArray(std::span<const uint8_t> bytes);

std::string CompressToString(std::string_view text);
std::string CompressToString(std::span<const uint8_t> bytes);

// The unpacked bytes as text. A byte-order mark is dropped.
std::string DecompressToString(std::string_view base64, size_t most = MaxUnpacked);
std::string DecompressToString(std::span<const uint8_t> packed, size_t most = MaxUnpacked);

// A BitStreamReader that owns the unpacked bytes.
std::unique_ptr<IReader> DecompressToStream(std::string_view base64);
std::unique_ptr<IReader> DecompressToStream(std::span<const uint8_t> packed);

}  // namespace base::Compressor
