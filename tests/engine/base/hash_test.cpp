/*
 * Compares digests with the known ones for a short text, then checks Base64 in both directions,
 * malformed input included.
 */
#include "engine/base/values/hash.h"

#include <gtest/gtest.h>

TEST(Hash, GivesTheKnownDigests)
{
    EXPECT_EQ(hashHex(Hash::Md5, "abc"), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(hashHex(Hash::Sha1, "abc"), "a9993e364706816aba3e25717850c26c9cd0d89d");
    EXPECT_EQ(hashHex(Hash::Sha256, "abc"),
              "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
    EXPECT_EQ(hashHex(Hash::Sha512, "abc").substr(0, 16), "ddaf35a193617aba");
    // A file that can't be opened gives no digest, which differs from the digest of an empty file.
    EXPECT_EQ(hashFileHex(Hash::Md5, "/nowhere"), std::nullopt);
    EXPECT_EQ(hashFileHex(Hash::Md5, "/dev/null"), hashHex(Hash::Md5, ""));
}

TEST(Base64, ReadsBackWhatItWrites)
{
    // The lengths 0 to 4 cover each possible padding, and the last text holds bytes that aren't
    // valid UTF-8.
    for (const char* text : {"", "a", "ab", "abc", "\xFF\xFE\xFD\xFC"})
        EXPECT_EQ(fromBase64(toBase64(text)), text);
    EXPECT_EQ(toBase64("\x03\x03\x01"), "AwMB");
    EXPECT_EQ(toBase64("\x03"), "Aw==");
    // Refused are wrong lengths, wrong padding, data after the padding and a character outside the
    // alphabet.
    for (const char* wrong : {"A", "Aw=", "A===", "Aw==Aw==", "A*=="})
        EXPECT_FALSE(fromBase64(wrong)) << wrong;
}
