#include "profile/SmartDiceParams.h"

#include "profile/GameException.h"

namespace profile
{

namespace
{

void ReportSmartDice(const std::string& object, const std::string& message = {})
{
    SendGameException(
        {GameExceptionModuleType::game, "config", GameExceptionReasonType::invalid_value, object, message});
}

} // namespace

bool SmartDiceExtendedParamsModel::IsValid() const
{
    const auto isFlag = [](int value) { return value == 0 || value == 1; };
    const auto arePips = [](int value) { return value >= 26 && value <= 72; };
    return isFlag(smartdice_enabled) && isFlag(smartdice_dclopfh_enabled) &&
           isFlag(smartdice_widget_enabled) && isFlag(smartdice_bot_limit_by_player) &&
           arePips(smartdice_player_min_set_pips) && arePips(smartdice_player_max_set_pips);
}

void SmartDiceParams::ApplyConfig()
{
    const auto model = m_config.TryGetValue<SmartDiceExtendedParamsModel>("smartdice");
    m_model = model && model->IsValid() ? *model : SmartDiceExtendedParamsModel::Default();
    if (model && !model->IsValid()) ReportSmartDice("smartdice");
    Correct();
}

void SmartDiceParams::Correct()
{
    const std::string type = "Vavivodiza.Config.SmartDiceExtendedParamsModel";
    if (m_model.smartdice_player_min_set_pips > m_model.smartdice_player_max_set_pips)
    {
        m_model.smartdice_player_min_set_pips = 31;
        m_model.smartdice_player_max_set_pips = 67;
        ReportSmartDice(type, "smartdice_player_min_set_pips > smartdice_player_max_set_pips");
    }
    if (m_model.smartdice_bot_min_pips_diff > m_model.smartdice_bot_max_pips_diff)
    {
        m_model.smartdice_bot_min_pips_diff = m_model.smartdice_bot_max_pips_diff = 8;
        ReportSmartDice(type, "smartdice_bot_min_pips_diff > smartdice_bot_max_pips_diff");
    }
}

} // namespace profile
