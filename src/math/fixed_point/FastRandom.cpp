/*
 * Writes and reads the four state words through math's own serialization interfaces, in an order
 * both methods must share.
 */
#include "math/fixed_point/FastRandom.h"

#include "math/serialization/IReader.h"
#include "math/serialization/IWriter.h"

namespace math {

void FastRandom::Write(IWriter& writer) const {
    for (uint32_t word : {seed, y, z, w}) writer.Write(word);
}

void FastRandom::Read(IReader& reader) {
    for (uint32_t* word : {&seed, &y, &z, &w}) *word = reader.ReadUInt();
}

}  // namespace math
