/*
 * Checks the bit format from both sides: fixed bytes pin down the layout, and a simple second
 * writer confirms it for random values. Values follow each other without padding, lowest bit
 * first, and only the last byte is filled up with zeros. Nothing in the stream tells types apart,
 * so each reader has to ask for the same types in the same order as the writer. The remaining
 * tests cover the buffer of BitStream, fields of odd width, and input that is cut short or
 * announces impossible counts.
 */
#include "base/serialization/BitStream.h"

#include <functional>
#include <memory>
#include <random>
#include <stdexcept>

#include "base/serialization/BitStreamReader.h"
#include "base/serialization/BitStreamWriter.h"
#include "base/serialization/Number.h"
#include "base/serialization/StreamError.h"
#include "base/text/Utf.h"

namespace base {
namespace {

using Bytes = std::vector<uint8_t>;

// Holds if a call of Write with a T compiles, which lets the assertion below check overloads
// without running anything.
template <class T>
concept Writable = requires(IWriter& writer, T value) {
    writer.Write(value);
};
// An int* would turn into a bool without a word if nothing forbade it. A uint64_t has no overload
// of its own, and must not end up in a narrower one.
static_assert(Writable<const char*> && Writable<bool> && !Writable<int*> && !Writable<uint64_t>);

// Returns the packed bytes of whatever "write" puts into a fresh writer.
Bytes Written(const std::function<void(IWriter&)>& write) {
    BitStreamWriter writer;
    write(writer);
    return writer.GetSerializedData();
}

// In "bool, byte" the true takes bit 0 and 0xAB moves up by one: 0xAB << 1 | 1 = 0x157, stored as
// 57 01. In "text" a zero bit says that there is a text, then come the size of 2 bytes in 16 bits
// and the unit 0x41, which the 17 bits before it turn into 0x82 in the third byte.
TEST(BitStreamTest, PacksValuesWithoutGaps) {
    const struct {
        const char* name;
        std::function<void(IWriter&)> write;
        Bytes expected;
    } cases[] = {
        {"nothing", [](IWriter&) {}, {}},
        {"bool, byte", [](IWriter& w) { w.Write(true), w.Write(uint8_t{0xAB}); }, {0x57, 0x01}},
        {"bools", [](IWriter& w) { w.Write(false), w.Write(true), w.Write(true); }, {0x06}},
        {"bool, int", [](IWriter& w) { w.Write(true), w.Write(1); }, {3, 0, 0, 0, 0}},
        {"long", [](IWriter& w) { w.Write(int64_t{0x0102030405060708}); }, {8, 7, 6, 5, 4, 3, 2, 1}},
        {"character", [](IWriter& w) { w.Write(u'\u0416'); }, {0x16, 0x04}},
        {"float", [](IWriter& w) { w.Write(1.0f); }, {0, 0, 0x80, 0x3F}},
        {"double", [](IWriter& w) { w.Write(1.0); }, {0, 0, 0, 0, 0, 0, 0xF0, 0x3F}},
        {"no text", [](IWriter& w) { w.Write(std::nullopt); }, {1}},
        {"empty text", [](IWriter& w) { w.Write(""); }, {0, 0, 0}},
        {"text", [](IWriter& w) { w.Write(std::string("A")); }, {4, 0, 0x82, 0, 0}},
        {"no bytes", [](IWriter& w) { w.WriteByteArray(std::nullopt); }, {0}},
        {"empty bytes", [](IWriter& w) { w.WriteByteArray(Bytes()); }, {1, 0, 0}},
        {"empty ints", [](IWriter& w) { w.WriteIntArray({}); }, {0, 0, 0, 0}},
        {"bool array",
         [](IWriter& w) {
             // The count takes 32 bits, then each bool takes one, the first in the lowest bit: 1 +
             // 4 = 5.
             w.WriteBoolArray({true, false, true});
         },
         {3, 0, 0, 0, 5}},
    };
    for (const auto& [name, write, expected] : cases) EXPECT_EQ(Written(write), expected) << name;
}

// A plain reference implementation that writes one bit after the other.
class BitByBitWriter : public IWriter {
public:
    std::vector<bool> bits;

    // Rounds up to whole bytes, so 9 bits take 2 bytes. Bit 9 lands in byte 1 with the value 2,
    // and the unused high bits stay zero.
    Bytes Packed() const {
        Bytes bytes((bits.size() + 7) / 8);
        for (size_t i = 0; i < bits.size(); i++) bytes[i / 8] |= static_cast<uint8_t>(bits[i] << i % 8);
        return bytes;
    }

    using IWriter::Write;
    void Write(uint8_t value) override { Add(value, 8); }
    void Write(int32_t value) override { Add(static_cast<uint32_t>(value), 32); }
    void Write(uint16_t value) override { Add(value, 16); }
    void Write(uint32_t value) override { Add(value, 32); }
    void Write(int64_t value) override { Add(static_cast<uint64_t>(value), 64); }
    void Write(bool value) override { Add(value, 1); }
    void Write(float value) override { Add(std::bit_cast<uint32_t>(value), 32); }
    void Write(double value) override { Add(std::bit_cast<uint64_t>(value), 64); }
    void Write(char16_t value) override { Add(value, 16); }
    // A leading 1 means that there is no text. Byte arrays use their leading bit the other way
    // round.
    void Write(std::optional<std::string_view> text) override {
        Add(!text, 1);
        if (!text) return;
        const std::u16string units = ToUtf16(*text);
        // The count is in bytes, not in UTF-16 units, which is why it is doubled.
        Add(2 * units.size(), 16);
        for (char16_t unit : units) Add(unit, 16);
    }
    // A leading 1 means that bytes follow, so a missing array is a single 0 bit and differs from
    // an empty one, which has 17 bits.
    void WriteByteArray(std::optional<std::span<const uint8_t>> bytes) override {
        Add(bytes.has_value(), 1);
        if (!bytes) return;
        Add(bytes->size(), 16);
        for (uint8_t byte : *bytes) Add(byte, 8);
    }

private:
    // Appends the lowest "count" bits of the value, the lowest first. Higher bits are dropped.
    void Add(uint64_t value, int count) {
        for (int i = 0; i < count; i++) bits.push_back((value >> i & 1) != 0);
    }
};

// These overloads choose the read method by the type of the variable, so that a generic lambda can
// read back whatever type it is given.
void ReadBack(IReader& reader, uint8_t& value) { value = reader.ReadByte(); }
void ReadBack(IReader& reader, int32_t& value) { value = reader.ReadInt(); }
void ReadBack(IReader& reader, uint16_t& value) { value = reader.ReadUShort(); }
void ReadBack(IReader& reader, uint32_t& value) { value = reader.ReadUInt(); }
void ReadBack(IReader& reader, int64_t& value) { value = reader.ReadLong(); }
void ReadBack(IReader& reader, bool& value) { value = reader.ReadBool(); }
void ReadBack(IReader& reader, float& value) { value = reader.ReadFloat(); }
void ReadBack(IReader& reader, double& value) { value = reader.ReadDouble(); }
void ReadBack(IReader& reader, char16_t& value) { value = reader.ReadChar(); }
void ReadBack(IReader& reader, std::optional<std::string>& value) { value = reader.ReadString(); }
void ReadBack(IReader& reader, std::optional<Bytes>& value) { value = reader.ReadByteArray(); }

// Calls "visit" with a thousand random values, which are the same for the same seed.
template <class Visit>
void VisitRandomValues(unsigned seed, Visit visit) {
    // Covers a missing and an empty text, plain ASCII, letters of two UTF-8 bytes, and a character
    // that needs two UTF-16 units.
    const std::optional<std::string> texts[] = {std::nullopt, "", "Attack", "Стрелок", "\U0001F600 5 €"};
    std::mt19937_64 random(seed);
    for (int i = 0; i < 1000; i++) {
        // One draw supplies the value and a second one its type. Writing and reading rely on both
        // being drawn in the same order, or the reader would ask for other types than were
        // written.
        const uint64_t bits = random();
        switch (random() % 11) {
            case 0:
                visit(static_cast<uint8_t>(bits));
                break;
            case 1:
                visit(static_cast<int32_t>(bits));
                break;
            case 2:
                visit(static_cast<uint16_t>(bits));
                break;
            case 3:
                visit(static_cast<uint32_t>(bits));
                break;
            case 4:
                visit(static_cast<int64_t>(bits));
                break;
            case 5:
                visit(bits % 2 == 0);
                break;
            case 6:
                // Converts the number instead of reinterpreting its bits. So no NaN can arise,
                // which would differ from itself when compared after reading.
                visit(static_cast<float>(bits));
                break;
            case 7:
                visit(static_cast<double>(bits));
                break;
            case 8:
                visit(static_cast<char16_t>(bits));
                break;
            case 9:
                visit(texts[bits % std::size(texts)]);
                break;
            case 10:
                // Zero to 19 equal bytes, filled with the second lowest byte of the draw.
                visit(std::optional(Bytes(bits % 20, static_cast<uint8_t>(bits >> 8))));
                break;
        }
    }
}

// For each seed the same values go to both writers, whose bytes must match. Then the generator
// starts again from the seed and supplies the expected values while the reader runs through the
// bytes.
TEST(BitStreamTest, AgreesWithABitByBitWriterAndReadsBack) {
    BitStreamWriter writer(1);
    for (unsigned seed = 0; seed < 20; seed++) {
        BitByBitWriter expected;
        // One writer serves all seeds, so this also shows that no bits of the round before shine
        // through.
        writer.Reset();
        VisitRandomValues(seed, [&](const auto& value) {
            for (IWriter* each : {static_cast<IWriter*>(&writer), static_cast<IWriter*>(&expected)}) {
                // Byte arrays have a method of their own, so the branch is chosen at compile time.
                // "value" is a const reference, and the type compared must be one too.
                if constexpr (std::is_same_v<decltype(value), const std::optional<Bytes>&>) {
                    each->WriteByteArray(value);
                } else {
                    each->Write(value);
                }
            }
        });
        const Bytes bytes = writer.GetSerializedData();
        ASSERT_EQ(bytes, expected.Packed());

        BitStreamReader reader(bytes);
        VisitRandomValues(seed, [&](auto value) {
            // Keeps the expected value, because ReadBack overwrites the other copy.
            const auto written = value;
            ReadBack(reader, value);
            ASSERT_EQ(value, written);
        });
        // Only the padding of the last byte may be left, which is at most 7 bits.
        EXPECT_LT(reader.BitsLeft(), 8);
    }
}

// An object with a nested list. Write and Read must name the fields in the same order, since the
// stream holds neither names nor types.
struct Node : ISerializable {
    Number position;
    FastList<Number> path;

    void Write(IWriter& writer) const override {
        writer.Write(position);
        writer.Write(path);
    }
    void Read(IReader& reader) override {
        position = reader.Read<Number>();
        path = reader.ReadList<Number>();
    }
};

TEST(BitStreamTest, CarriesObjectsListsAndArrays) {
    const auto node = std::make_shared<Node>();
    node->position = Number(-1);
    for (int i = 0; i < 20; i++) node->path.Add(i);
    FastList<std::shared_ptr<Node>> nodes;
    nodes.Add(node);
    // A node with default values, whose empty path must not disturb what follows it.
    nodes.Add(std::make_shared<Node>());

    BitStreamWriter writer;
    writer.Write(nodes);
    writer.WriteIntArray(std::vector{1, -2});
    writer.WriteBoolArray({true, false, true});

    BitStreamReader reader(writer.GetSerializedData());
    const auto read = reader.ReadList<std::shared_ptr<Node>>();
    ASSERT_EQ(read.Count(), 2);
    EXPECT_EQ(read[0]->position, Number(-1));
    EXPECT_EQ(read[0]->path.ToArray(), node->path.ToArray());
    EXPECT_EQ(read[1]->path.Count(), 0);
    EXPECT_EQ(reader.ReadIntArray(), (std::vector{1, -2}));
    EXPECT_EQ(reader.ReadBoolArray(), (std::vector{true, false, true}));
}

// Four bytes hold 32 bits, and the bool takes the last of them. The buffer grows at once to 16
// bytes, not at the next write, so 128 - 32 = 96 bits are left. ToArray still returns just the 4
// bytes in use, with the bool as the top bit of the last one.
TEST(BitStreamTest, GrowsFourfoldWhenAWriteReachesTheLastBit) {
    BitStream stream(4);
    stream.WriteUInt(0, 31);
    EXPECT_EQ(stream.BitsLeft(), 1);
    stream.WriteBool(true);
    EXPECT_EQ(stream.BitsLeft(), 8 * 16 - 32);
    EXPECT_EQ(stream.ToArray(), (Bytes{0, 0, 0, 0x80}));
}

TEST(BitStreamTest, ResetLeavesNothingBehind) {
    BitStreamWriter writer;
    // Fills 24 bytes with ones, so that any bit left over would show up in the false or in the
    // padding below.
    for (int i = 0; i < 3; i++) writer.Write(int64_t{-1});
    writer.Reset();
    writer.Write(true);
    writer.Write(false);
    EXPECT_EQ(writer.GetSerializedData(), Bytes{1});
}

// The fields take 1 + 3 + 12 + 5 + 40 = 61 bits and thus 8 bytes. The true and three ones form the
// low half of the first byte, and the C of 0xABC the high half: 0xCF. The third byte holds the
// five ones and above them the lowest three bits of 0x9A, 010, which gives 0x5F.
TEST(BitStreamTest, NarrowFieldsKeepTheLowBits) {
    BitStream writing(8);
    EXPECT_TRUE(writing.WriteBool(true));
    writing.WriteByte(0xFF, 3);
    writing.WriteUShort(0x0ABC, 12);
    writing.WriteInt(-1, 5);
    writing.WriteLong(0x123456789A, 40);
    // Widths that an int can't have write nothing, otherwise the bytes below would differ.
    for (int width : {-1, 0, 33}) writing.WriteInt(-1, width);
    const Bytes bytes = writing.ToArray();
    EXPECT_EQ(bytes, (Bytes{0xCF, 0xAB, 0x5F, 0x13, 0xCF, 0x8A, 0x46, 0x02}));

    BitStream reading;
    reading.SetBuffer(bytes);
    // Fields have no borders in the stream: these four bits are the bool and the three bits of the
    // byte.
    EXPECT_EQ(reading.ReadByte(4), 15);
    EXPECT_EQ(reading.ReadUShort(12), 0x0ABC);
    // Impossible widths read as zero and don't move the position, as the next read shows.
    EXPECT_EQ(reading.ReadInt(0) + reading.ReadInt(33), 0);
    // Gives 31 and not -1, because narrow fields are read without extending the sign.
    EXPECT_EQ(reading.ReadInt(5), 31);
    EXPECT_EQ(reading.ReadLong(40), 0x123456789A);
    // A stream that was given a buffer by SetBuffer is for reading only.
    EXPECT_THROW(reading.WriteBool(true), std::logic_error);
}

TEST(BitStreamTest, TakesTextInUtf8AndPartsOfArrays) {
    BitStream writing(64);
    writing.WriteString("é", TextEncoding::Utf8);
    // The 2 limits the array to its first two bytes, and the count in the stream is 2 as well.
    writing.WriteByteArrayLengthPrefixed(Bytes{1, 2, 3}, 2);
    BitStream reading;
    const Bytes bytes = writing.ToArray();
    reading.SetBuffer(bytes);
    EXPECT_EQ(reading.ReadString(TextEncoding::Utf8), "é");
    EXPECT_EQ(reading.ReadByteArrayLengthPrefixed(), (Bytes{1, 2}));
}

// Each read starts at bit 1. In "text cut in itself" the bits after the flag give a size of 0x11
// >> 2 = 4 bytes, but only 32 - 18 = 14 bits follow. In "bytes cut in themselves" 0x0B >> 2 = 2
// bytes are announced, and again 14 bits are left.
TEST(BitStreamTest, AReadPastTheEndThrowsAndStaysInPlace) {
    const struct {
        const char* name;
        Bytes bytes;
        std::function<void(IReader&)> read;
    } cases[] = {
        {"byte", {0xFF}, [](IReader& reader) { reader.ReadByte(); }},
        {"long", {1, 2, 3, 4, 5, 6, 7, 8}, [](IReader& reader) { reader.ReadLong(); }},
        {"text cut in its count", {0x01}, [](IReader& reader) { reader.ReadString(); }},
        {"text cut in itself", {0x11, 0, 0x41, 0}, [](IReader& reader) { reader.ReadString(); }},
        {"bytes cut in their count", {0x03, 0xFF}, [](IReader& reader) { reader.ReadByteArray(); }},
        {"bytes cut in themselves", {0x0B, 0, 0, 0}, [](IReader& reader) { reader.ReadByteArray(); }},
    };
    for (const auto& [name, bytes, read] : cases) {
        BitStreamReader reader(bytes);
        reader.ReadBool();
        // Taken before the read, so a failure in the middle of a text must also give back its flag
        // and its count.
        const int64_t left = reader.BitsLeft();
        EXPECT_THROW(read(reader), StreamError) << name;
        EXPECT_EQ(reader.BitsLeft(), left) << name;
    }

    BitStreamReader reader(Written([](IWriter& writer) { writer.Write(true); }));
    EXPECT_TRUE(reader.ReadBool());
    // The padding can't be told from written bits, so seven more bools read as false before the
    // end is noticed.
    for (int i = 1; i < 8; i++) EXPECT_FALSE(reader.ReadBool());
    EXPECT_THROW(reader.ReadBool(), StreamError);
}

TEST(BitStreamTest, RefusesCountsThatCannotBeRight) {
    // 64 bits follow the count. A count of 65 is therefore one too many even for bools, the
    // smallest elements.
    for (int32_t count : {-1, INT32_MIN, 65, INT32_MAX}) {
        const Bytes bytes = Written([&](IWriter& writer) {
            writer.Write(count);
            writer.Write(int64_t{0});
        });
        EXPECT_THROW(BitStreamReader(bytes).ReadIntArray(), StreamError) << count;
        EXPECT_THROW(BitStreamReader(bytes).ReadBoolArray(), StreamError) << count;
        EXPECT_THROW(BitStreamReader(bytes).ReadList<Number>(), StreamError) << count;
    }
    // Three ints are announced but only two follow. The count itself looks harmless and fails only
    // when compared with the bytes left.
    const Bytes threeInts = {3, 0, 0, 0, 1, 1, 1, 1, 2, 2, 2, 2};
    EXPECT_THROW(BitStreamReader(threeInts).ReadIntArray(), StreamError);
}

TEST(BitStreamTest, RefusesWhatItsCountsCannotSay) {
    BitStreamWriter writer;
    // 32767 units are 65534 bytes, the largest even size that fits into the 16 bits of the count.
    // One more unit would need 65536.
    const std::string longest(32767, 'x');
    EXPECT_THROW(writer.Write(longest + 'x'), std::length_error);
    EXPECT_THROW(writer.WriteByteArray(Bytes(65536)), std::length_error);
    // Not even the leading flag bit may be written before the size is checked.
    EXPECT_TRUE(writer.GetSerializedData().empty());
    writer.Write(longest);
    EXPECT_EQ(BitStreamReader(writer.GetSerializedData()).ReadString(), longest);

    // 2^28 bytes are 2^31 bits, one more than an int32_t can count.
    constexpr size_t TooLong = size_t{1} << 28;
    // Leaves the memory uninitialised, so both calls must refuse by the size alone, before they
    // look at a byte.
    const auto untouched = std::make_unique_for_overwrite<uint8_t[]>(TooLong);
    BitStream stream(1);
    EXPECT_THROW(stream.WriteByteArray({untouched.get(), TooLong}), std::length_error);
    EXPECT_THROW(stream.SetBuffer({untouched.get(), TooLong}), StreamError);
}

TEST(BitStreamTest, DamagedTextReadsWithReplacementCharacters) {
    BitStream writing(64);
    // Holds an A, half of a surrogate pair, a B, and a single byte where a unit needs two. Both
    // broken parts become a replacement character, and the B between them survives.
    const Bytes damaged = {'A', 0, 0x00, 0xD8, 'B', 0, 'C'};
    writing.WriteBool(false);
    // Flag, size and bytes are written by hand, since Write would only produce whole units.
    writing.WriteUShort(static_cast<uint16_t>(damaged.size()));
    writing.WriteByteArray(damaged);
    EXPECT_EQ(BitStreamReader(writing.ToArray()).ReadString(), "A\uFFFDB\uFFFD");
}

// All fields share the same memory, lowest byte first. The highest byte of -2.0 is 0xC0, its sign
// and the start of its exponent, and so it appears in Byte7.
TEST(BitStreamTest, TheByteConverterOverlaysItsFields) {
    UdpByteConverter converter;
    converter.Float64 = -2.0;
    EXPECT_EQ(converter.Unsigned64, UdpByteConverter::Convert(-2.0));
    EXPECT_EQ(converter.Byte7, 0xC0);
    converter.Byte0 = 0x34;
    converter.Byte1 = 0x12;
    EXPECT_EQ(converter.Signed16, 0x1234);
    EXPECT_EQ(UdpByteConverter::Convert(1.0f), 0x3F800000u);
}

}  // namespace
}  // namespace base
