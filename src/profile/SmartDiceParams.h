#pragma once

#include "native_bridge/IConfigController.h"
#include "persistence/records/Fields.h"

#include <cstdint>

namespace profile
{

/// The remote block "smartdice". What it lacks is 0.
struct SmartDiceExtendedParamsModel
{
    int smartdice_enabled = 0;
    int smartdice_dclopfh_enabled = 0;
    int smartdice_widget_enabled = 0;
    int smartdice_bot_limit_by_player = 0;
    std::uint8_t smartdice_player_min_set_pips = 0;
    std::uint8_t smartdice_player_max_set_pips = 0;
    std::uint8_t smartdice_bot_min_pips_diff = 0;
    std::uint8_t smartdice_bot_max_pips_diff = 0;

    static SmartDiceExtendedParamsModel Default() { return {0, 0, 0, 0, 31, 67, 8, 8}; }
    bool IsValid() const;

    using Fields = std::tuple<persistence::Member<&SmartDiceExtendedParamsModel::smartdice_enabled>,
        persistence::Member<&SmartDiceExtendedParamsModel::smartdice_dclopfh_enabled>,
        persistence::Member<&SmartDiceExtendedParamsModel::smartdice_widget_enabled>,
        persistence::Member<&SmartDiceExtendedParamsModel::smartdice_bot_limit_by_player>,
        persistence::Member<&SmartDiceExtendedParamsModel::smartdice_player_min_set_pips>,
        persistence::Member<&SmartDiceExtendedParamsModel::smartdice_player_max_set_pips>,
        persistence::Member<&SmartDiceExtendedParamsModel::smartdice_bot_min_pips_diff>,
        persistence::Member<&SmartDiceExtendedParamsModel::smartdice_bot_max_pips_diff>>;
};

/// How the precomputed dice are chosen.
class SmartDiceParams
{
public:
    explicit SmartDiceParams(native_bridge::IConfigController& config) : m_config(config) {}

    bool IsSmartDiceEnabled() const { return m_model.smartdice_enabled == 1; }
    bool IsSmartDiceDcLoPfhEnabled() const { return m_model.smartdice_dclopfh_enabled == 1; }
    bool IsSmartDiceWidgetEnabled() const { return m_model.smartdice_widget_enabled == 1; }
    bool IsSmartDiceBotLimitByPlayerEnabled() const { return m_model.smartdice_bot_limit_by_player == 1; }
    int SmartDicePlayerMinSetPips() const { return m_model.smartdice_player_min_set_pips; }
    int SmartDicePlayerMaxSetPips() const { return m_model.smartdice_player_max_set_pips; }
    int SmartDiceBotMinPipsDiff() const { return m_model.smartdice_bot_min_pips_diff; }
    int SmartDiceBotMaxPipsDiff() const { return m_model.smartdice_bot_max_pips_diff; }

    void SetIsSmartDiceEnabled(bool isEnabled) { m_model.smartdice_enabled = isEnabled; }
    void SetIsSmartDiceDcLoPfhEnabled(bool isEnabled) { m_model.smartdice_dclopfh_enabled = isEnabled; }
    void SetIsSmartDiceWidgetEnabled(bool isEnabled) { m_model.smartdice_widget_enabled = isEnabled; }
    void SetIsSmartDiceBotLimitByPlayerEnabled(bool isEnabled)
    {
        m_model.smartdice_bot_limit_by_player = isEnabled;
    }

    void ApplyConfig();

private:
    void Correct();

    native_bridge::IConfigController& m_config;
    SmartDiceExtendedParamsModel m_model = SmartDiceExtendedParamsModel::Default();
};

} // namespace profile
