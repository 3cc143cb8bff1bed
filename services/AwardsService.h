#pragma once

#include "services/GivenAwards.h"
#include "services/IService.h"

#include <map>
#include <mutex>

namespace services
{

class ProfileService;

/// The catalogue of all awards, and two mirrors with their pictures.
class AwardsService final : public IService
{
public:
    explicit AwardsService(ProfileService& profiles);

    std::string Name() const override { return "awards"; }
    Reply Answer(const Request& request) override;
    /// `tell awards trophies`: everybody has won a tournament's medal with each crown in the last weeks.
    void Tell(const std::vector<std::string>& words, engine::DateTime time) override;

private:
    struct Catalog
    {
        std::uint32_t Week = 0;
        std::string Body;
        std::string Tag;
    };

    Catalog CatalogFor(const Request& request);
    static Reply Migrate(const Request& request);
    Reply Picture(const Request& request) const;

    ProfileService& m_profiles;
    std::map<std::string, std::array<std::uint32_t, 2>> m_pictures; ///< checksums: small, large
    std::mutex m_mutex;
    std::map<std::string, Catalog> m_catalogs; ///< by their languages
};

} // namespace services
