/*
 * Converts between bytes and Base64 text by shifting each byte or digit into the low end of an
 * integer, where a counter tells how many bits are still to be passed on. The decoder accepts just
 * one spelling for a sequence of bytes, so its checks have to match the way the encoder pads.
 */
#include "base/text/Base64.h"

#include <array>

#include "base/serialization/StreamError.h"

namespace base {

namespace {

constexpr std::string_view Alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
constexpr uint8_t NoDigit = 64;

constexpr std::array<uint8_t, 256> Digits = [] {
    std::array<uint8_t, 256> digits;
    digits.fill(NoDigit);
    // The cast keeps the index from being negative where char is signed.
    for (uint8_t i = 0; i < Alphabet.size(); i++) digits[static_cast<uint8_t>(Alphabet[i])] = i;
    return digits;
}();

[[noreturn]] void Refuse() { throw StreamError("The text is not valid Base64"); }

}  // namespace

std::string ToBase64(std::span<const uint8_t> bytes) {
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    uint32_t bits = 0;
    int held = 0;
    for (uint8_t byte : bytes) {
        bits = bits << 8 | byte;
        for (held += 8; held >= 6;) {
            held -= 6;
            text += Alphabet[bits >> held & 63];
        }
    }
    // Zeros fill up the last 2 or 4 bits: the byte 77 gives the digits 19 and 16, which is TQ, and
    // two equals signs follow.
    if (held > 0) text += Alphabet[bits << (6 - held) & 63];
    text.resize((text.size() + 3) / 4 * 4, '=');
    return text;
}

std::vector<uint8_t> FromBase64(std::string_view text) {
    if (text.size() % 4 != 0) Refuse();
    // At most two signs are removed, so a third one, or one further in, is looked up below and
    // refused as no digit.
    for (int i = 0; i < 2 && text.ends_with('='); i++) text.remove_suffix(1);

    std::vector<uint8_t> bytes;
    bytes.reserve(text.size() * 3 / 4);
    uint32_t bits = 0;
    int held = 0;
    for (char character : text) {
        const uint8_t digit = Digits[static_cast<uint8_t>(character)];
        if (digit == NoDigit) Refuse();
        bits = bits << 6 | digit;
        held += 6;
        if (held < 8) continue;
        held -= 8;
        bytes.push_back(static_cast<uint8_t>(bits >> held));
    }
    // The bits left over from the last digit are padding, and have to be 0.
    if ((bits & ((1u << held) - 1)) != 0) Refuse();
    return bytes;
}

}  // namespace base
