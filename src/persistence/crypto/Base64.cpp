#include "persistence/crypto/Base64.h"

#include <openssl/evp.h>

namespace persistence
{

std::string ToBase64(platform::BytesView data)
{
    std::string text((data.size() + 2) / 3 * 4 + 1, '\0');
    const int size =
        EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), data.data(), int(data.size()));
    text.resize(std::size_t(size));
    return text;
}

std::optional<platform::Bytes> FromBase64(std::string_view text)
{
    const std::size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    if (text.find_first_of(" \t\r\n") != text.npos ||
        text.substr(0, text.size() - padding).find('=') != text.npos)
        return {};

    platform::Bytes data(text.size() / 4 * 3);
    const int size =
        EVP_DecodeBlock(data.data(), reinterpret_cast<const unsigned char*>(text.data()), int(text.size()));
    if (size < 0) return {};

    data.resize(std::size_t(size) - padding);
    return data;
}

} // namespace persistence
