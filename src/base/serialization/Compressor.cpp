/*
 * Packs bytes or text into gzip form and back, with Base64 around it where the packed form is a
 * string. Compression ends in the one function that takes a span, and decompression in Unpack(),
 * which holds the only loop and checks the size limit. The Base64 overloads decode first and then
 * call the overload for bytes. Each call sets up and ends its own z_stream, so calls share no
 * state.
 */
#include "base/serialization/Compressor.h"

#include <zlib.h>

#include <array>
#include <new>

#include "base/serialization/BitStreamReader.h"
#include "base/serialization/StreamError.h"
#include "base/text/Base64.h"
#include "base/text/Utf.h"

namespace base::Compressor {

namespace {

// Tells zlib to write and expect the gzip form.
constexpr int GzipWindow = MAX_WBITS + 16;
constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";

std::span<const uint8_t> BytesOf(std::string_view text) {
    return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
}

// zlib takes a pointer to non-const input but doesn't write through it. The zeroed allocator
// fields select zlib's default allocator. Returning by value works only before the init call,
// because zlib's state then points back to its z_stream.
z_stream StreamOver(std::span<const uint8_t> input) {
    z_stream stream = {};
    stream.next_in = const_cast<uint8_t*>(input.data());
    stream.avail_in = static_cast<uInt>(input.size());
    return stream;
}

std::vector<uint8_t> Unpack(std::span<const uint8_t> packed, size_t most = MaxUnpacked) {
    z_stream stream = StreamOver(packed);
    if (inflateInit2(&stream, GzipWindow) != Z_OK) throw std::bad_alloc();
    // Ends the stream on every way out, also when the loop throws.
    const std::unique_ptr<z_stream, decltype(&inflateEnd)> closing(&stream, inflateEnd);

    std::vector<uint8_t> bytes;
    std::array<uint8_t, 32768> piece;
    int status = Z_OK;
    while (status != Z_STREAM_END) {
        stream.next_out = piece.data();
        stream.avail_out = piece.size();
        // Input that is cut off makes this return Z_BUF_ERROR once it can't go on, so the loop
        // ends with an exception instead of running forever. Empty input ends the same way.
        status = inflate(&stream, Z_NO_FLUSH);
        if (status != Z_OK && status != Z_STREAM_END)
            throw StreamError("The gzip data is damaged or cut off");
        bytes.insert(bytes.end(), piece.data(), stream.next_out);
        // Checked after each piece, so at most 32,768 bytes too many are gathered. Data of exactly
        // the limit passes.
        if (bytes.size() > most) throw StreamError("The gzip data unpacks to too much");
    }
    if (stream.avail_in != 0) throw StreamError("Something follows the gzip data");
    return bytes;
}

}  // namespace

std::vector<uint8_t> CompressToByteArray(std::span<const uint8_t> bytes) {
    z_stream stream = StreamOver(bytes);
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, GzipWindow, MAX_MEM_LEVEL - 1,
                     Z_DEFAULT_STRATEGY) != Z_OK) {
        throw std::bad_alloc();
    }
    const std::unique_ptr<z_stream, decltype(&deflateEnd)> closing(&stream, deflateEnd);

    // deflateBound() gives the worst case for these settings, so a single deflate() with Z_FINISH
    // completes the stream. total_out then holds the real size.
    std::vector<uint8_t> packed(deflateBound(&stream, bytes.size()));
    stream.next_out = packed.data();
    stream.avail_out = static_cast<uInt>(packed.size());
    deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    return packed;
}

std::vector<uint8_t> CompressToByteArray(std::string_view text) { return CompressToByteArray(BytesOf(text)); }

std::string CompressToString(std::string_view text) { return ToBase64(CompressToByteArray(text)); }
std::string CompressToString(std::span<const uint8_t> bytes) { return ToBase64(CompressToByteArray(bytes)); }

std::string DecompressToString(std::span<const uint8_t> packed, size_t most) {
    const std::vector<uint8_t> bytes = Unpack(packed, most);
    std::string_view text(reinterpret_cast<const char*>(bytes.data()), bytes.size());
    if (text.starts_with(ByteOrderMark)) text.remove_prefix(ByteOrderMark.size());
    return ValidUtf8(text);
}

std::string DecompressToString(std::string_view base64, size_t most) {
    return DecompressToString(FromBase64(base64), most);
}

std::unique_ptr<IReader> DecompressToStream(std::span<const uint8_t> packed) {
    // The temporary vector selects the constructor that takes ownership. A span would dangle after
    // the return.
    return std::make_unique<BitStreamReader>(Unpack(packed));
}

std::unique_ptr<IReader> DecompressToStream(std::string_view base64) {
    return DecompressToStream(FromBase64(base64));
}

}  // namespace base::Compressor
