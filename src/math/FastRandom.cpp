/*
 * Saves and restores the generator's four state words in one order, so that a restored generator
 * continues the same sequence.
 */
#include "math/FastRandom.h"

#include "base/serialization/IReader.h"
#include "base/serialization/IWriter.h"

namespace math {

void FastRandom::Write(base::IWriter& writer) const {
    for (uint32_t word : {seed, y, z, w}) writer.Write(word);
}

void FastRandom::Read(base::IReader& reader) {
    for (uint32_t* word : {&seed, &y, &z, &w}) *word = reader.ReadUInt();
}

}  // namespace math
