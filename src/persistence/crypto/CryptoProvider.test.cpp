/*
 * Checks Base64 and the AES provider: round trips, the length of the cipher, what counts as
 * undecipherable, and which arguments throw. One fixed cipher text pins down key derivation and
 * mode, so a change that only agrees with itself is noticed too.
 */
#include "persistence/crypto/CryptoProvider.h"

#include "persistence/crypto/Base64.h"

#include <doctest/doctest.h>

#include <algorithm>

namespace persistence
{

using platform::Bytes;

TEST_CASE("Base64: there and back")
{
    // Lengths 0 to 3 cover each kind of padding. The last case yields the sextets 62, 63, 60 and
    // 0, and so both special characters.
    const std::pair<Bytes, std::string> cases[] = {
        {{}, ""}, {{'f'}, "Zg=="}, {{'f', 'o'}, "Zm8="}, {{0xFB, 0xFF, 0}, "+/8A"}};
    for (const auto& [data, text] : cases)
    {
        CHECK(ToBase64(data) == text);
        CHECK(FromBase64(text) == data);
    }
    // Padding that is missing, short, too long, alone or in the middle, then a blank and a foreign
    // character.
    for (const std::string_view text : {"Zg", "Zg=", "Z===", "====", "Zm 8=", "Zm8=Zm8=", "Zm8*"})
    {
        CAPTURE(text);
        CHECK_FALSE(FromBase64(text));
    }
}

TEST_CASE("CryptoProvider: the same password and salt read each other's texts")
{
    const Bytes salt = {1, 2, 3, 4, 5, 6, 7, 8};
    const AesCryptoProvider provider("password", salt), same("password", salt), other("Password", salt),
        plain("password");
    for (const std::size_t size : {5, 16, 1000})
    {
        const Bytes clear(size, 7);
        const Bytes cipher = provider.EncryptBytes(clear);
        // Size 5 gives 16, size 16 gives 32 and size 1000 gives 992 + 16 = 1008.
        CHECK(cipher.size() == size / 16 * 16 + 16);
        CHECK(cipher == same.EncryptBytes(clear));
        CHECK(same.DecryptBytes(cipher) == clear);
        // A wrong key mostly breaks the padding, but not surely. This comparison holds for none
        // and for other bytes alike.
        CHECK(other.DecryptBytes(cipher) != clear);
        CHECK(plain.DecryptBytes(cipher) != clear);
        CHECK_FALSE(provider.DecryptBytes(Bytes(cipher.begin(), cipher.end() - 1)));
    }
    const std::string text = "J\u00FCrg";
    CHECK(provider.GetDecryptedString(provider.GetEncryptedString(text)) == text);
    CHECK_FALSE(provider.GetDecryptedString("no Base64"));
    // Even the shortest cipher has one block of padding, so no bytes at all are no cipher.
    CHECK_FALSE(provider.DecryptBytes({}));
    const AesCryptoProvider known("password", Bytes{'s', 'a', 'l', 't', 's', 'a', 'l', 't'});
    CHECK(known.GetEncryptedString("text") == "SoJ2wk96ba3RBhpEDBsjIg=="); // as OpenSSL's own tools make it

    CHECK_THROWS_WITH(provider.EncryptString(""), "Nothing to encrypt");
    CHECK_THROWS_WITH(AesCryptoProvider("", salt), "null or empty password");
    CHECK_THROWS_WITH(AesCryptoProvider("password", {}), "null or empty salt");
    CHECK_THROWS(AesCryptoProvider("password", Bytes(7, 1)));

    const Bytes random = AesCryptoProvider::GetSalt(255);
    CHECK(random.size() == 255);
    CHECK(std::ranges::count(random, 0) == 0);
    CHECK(AesCryptoProvider::GetSalt(0).empty());
}

} // namespace persistence
