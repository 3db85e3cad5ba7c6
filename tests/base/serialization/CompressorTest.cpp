/*
 * Packs text and bytes with gzip, either as raw bytes or as Base64 text, and unpacks them again as
 * a string or as a bit stream reader. Unpacking has to fail with a StreamError if the data is cut,
 * altered, followed by more bytes, or larger than the limit. Text that was unpacked intact is
 * still cleaned up to valid UTF-8.
 */
#include "base/serialization/Compressor.h"

#include "base/serialization/BitStreamWriter.h"
#include "base/serialization/StreamError.h"

namespace base {
namespace {

using Bytes = std::vector<uint8_t>;

TEST(CompressorTest, TextSurvivesAsBytesAndAsBase64) {
    for (const std::string& text : {std::string(), std::string("{\"cmd\": \"Ping\"}"), std::string("Бой €"),
                                    std::string(300'000, 'z')}) {
        const Bytes packed = Compressor::CompressToByteArray(text);
        // 1F 8B are the two bytes with which each gzip file starts.
        EXPECT_EQ(packed[0], 0x1F);
        EXPECT_EQ(packed[1], 0x8B);
        EXPECT_EQ(Compressor::DecompressToString(packed), text);
        EXPECT_EQ(Compressor::DecompressToString(Compressor::CompressToString(text)), text);
    }
}

TEST(CompressorTest, ReadsWhatOtherProgramsPack) {
    // Made by gzip, with a file name in the header.
    EXPECT_EQ(Compressor::DecompressToString("H4sICJkNK2sAA2Nfei50eHQAi0rNKUvMAwDvOGW6BgAAAA=="), "Zelvan");
}

TEST(CompressorTest, SlicesAreSpans) {
    const Bytes bytes = {'a', 'b', 'c', 'd'};
    const Bytes packed = Compressor::CompressToByteArray(std::span(bytes).subspan(1, 2));
    EXPECT_EQ(Compressor::DecompressToString(packed), "bc");
}

TEST(CompressorTest, DropsAByteOrderMarkAndReplacesWhatIsNoUtf8) {
    // A byte order mark, then "hi", a byte that never occurs in UTF-8, and the start of a
    // character whose end is missing. The last two give one replacement character each.
    const std::string text = "\xEF\xBB\xBFhi\xFF\xC3";
    EXPECT_EQ(Compressor::DecompressToString(Compressor::CompressToByteArray(text)), "hi\uFFFD\uFFFD");
}

TEST(CompressorTest, ABitStreamComesBackAsAReaderOfItsOwn) {
    BitStreamWriter writer;
    writer.Write(true);
    writer.Write(-5);
    writer.Write("Archer");
    const auto reader =
        Compressor::DecompressToStream(Compressor::CompressToString(writer.GetSerializedData()));
    EXPECT_TRUE(reader->ReadBool());
    EXPECT_EQ(reader->ReadInt(), -5);
    EXPECT_EQ(reader->ReadString(), "Archer");
}

TEST(CompressorTest, RefusesDamagedInput) {
    const Bytes packed = Compressor::CompressToByteArray("a text that is long enough to be cut anywhere");
    // Tries every shorter length, from nothing at all to a single missing byte.
    for (size_t length = 0; length < packed.size(); length++)
        EXPECT_THROW(Compressor::DecompressToString(std::span(packed).first(length)), StreamError) << length;
    Bytes wrongSum = packed;
    // A gzip file ends with four bytes of checksum and four of length, so this flips a bit in the
    // checksum.
    wrongSum[packed.size() - 8] ^= 1;
    EXPECT_THROW(Compressor::DecompressToStream(wrongSum), StreamError);
    Bytes followed = packed;
    followed.push_back(0);
    EXPECT_THROW(Compressor::DecompressToStream(followed), StreamError);
    EXPECT_THROW(Compressor::DecompressToStream("no Base64"), StreamError);
}

TEST(CompressorTest, StopsAtTheLimit) {
    const Bytes packed = Compressor::CompressToByteArray(Bytes(Compressor::MaxUnpacked + 1));
    EXPECT_THROW(Compressor::DecompressToStream(packed), StreamError);
    const std::string text = Compressor::CompressToString("three");
    // The limit is inclusive: five bytes pass with a limit of 5 and fail with 4.
    EXPECT_EQ(Compressor::DecompressToString(text, 5), "three");
    EXPECT_THROW(Compressor::DecompressToString(text, 4), StreamError);
}

}  // namespace
}  // namespace base
