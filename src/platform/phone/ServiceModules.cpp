#include "engine/Assets.h"
#include "platform/Application.h"
#include "platform/Surroundings.h"
#include "platform/files/IFiles.h"
#include "platform/phone/Modules.h"

#include <nlohmann/json.hpp>

namespace platform
{

namespace
{

/// What the game reports of itself, one JSON object a line, since this start.
class ReportFile
{
public:
    ReportFile()
    {
        // What can't be written is missing there, and only there.
        static_cast<void>(m_files->Write(m_path, {}));
    }

    void Add(const nlohmann::ordered_json& report)
    {
        const std::string line = report.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace) + '\n';
        static_cast<void>(m_files->Append(m_path, Bytes(line.begin(), line.end())));
    }

private:
    std::shared_ptr<IFiles> m_files = CurrentFiles();
    std::filesystem::path m_path = Application::Current().DataFolder() / "analytics.jsonl";
};

/// Texts that are no JSON stay texts.
nlohmann::ordered_json JsonOrText(const std::string& text)
{
    auto value = nlohmann::ordered_json::parse(text, nullptr, false);
    return value.is_discarded() ? nlohmann::ordered_json(text) : value;
}

/// It only remembers what it was made of.
JavaValue MakeJavaObject(const JavaArguments& arguments)
{
    return std::make_shared<PhoneClass>(ToText(arguments), PhoneClass::Methods{{"setStackTrace", Nothing}});
}

} // namespace

JavaValue OpenPhoneOnlyPage(const JavaArguments&)
{
    Application::Current().OpenLink("file://" + engine::FindAsset("pages/phone_only.html").string());
    return {};
}

void SendConfig(ScriptedPhone& phone)
{
    auto config = nlohmann::ordered_json::parse(engine::ReadAsset("settings/remote_config.json"));
    config["config_app_version"] = Application::Version;
    for (const auto& [key, value] : Surroundings::Current().Config)
        config[key] = JsonOrText(value);
    phone.Answer("VConfigReceived", nlohmann::json{{"config", config.dump()}}.dump());
}

void AddServiceModules(ScriptedPhone& phone)
{
    phone.AddMethods("com.vellmont.modules.engine.EnginePlugin", {{"GetModuleVersion", Always("1.0.0")}});
    phone.AddMethods("com.vellmont.config.engine.ConfigPlugin", {{"ConfigInit", [&phone](const JavaArguments&)
                                                                    {
                                                                        SendConfig(phone);
                                                                        return JavaValue();
                                                                    }}});
    phone.AddMethods(
        "com.vellmont.abtest.engine.AbTestPlugin", {{"AbTestInit", phone.Answers("VABTestUpdated", "{}")}});

    const auto reports = std::make_shared<ReportFile>();
    const auto report = [reports](std::vector<const char*> names)
    {
        return [reports, names = std::move(names)](const JavaArguments& arguments) -> JavaValue
        {
            nlohmann::ordered_json line;
            for (std::size_t i = 0; i < names.size(); ++i)
                line[names[i]] = JsonOrText(arguments.at(i).To<std::string>());
            reports->Add(line);
            return {};
        };
    };
    phone.AddMethods("com.vellmont.analytics.engine.AnalyticsPlugin",
        {{"AnalyticsSendEvent", report({"event", "parameters"})}});
    phone.AddMethods(
        "com.vellmont.consent2.engine.ConsentPlugin", {{"SendEventWithConsentParams", report({"event"})}});
    phone.AddMethods("com.vellmont.metrics.engine.MetricsPlugin",
        {{"RegisterMetrics", report({"metrics"})}, {"IncMetric", report({"metric", "increment"})}});

    phone.AddMethods("com.vellmont.wrappers.ZendeskUtils",
        {
            {"Initialize", Nothing},
            {"CheckTickets", phone.Answers("VTicketsCountUpdated", "0")},
            {"ShowHelpCenter", OpenPhoneOnlyPage},
            {"ShowUserTickets", OpenPhoneOnlyPage},
            {"StartNewRequest", OpenPhoneOnlyPage},
            {"SendTicketWithoutUI", report({"ticket", "description"})},
        });
    phone.AddMethods("com.vellmont.rate.engine.RateDialogPlugin", {{"RateInit", Nothing}});
    phone.AddMethods("com.vellmont.engine.RateUsHelper",
        {{"ShowRateUsDialog", OpenPhoneOnlyPage}, {"OpenAppInPlayStore", OpenPhoneOnlyPage}});

    phone.AddMethods("com.vellmont.wrappers.Crashlytics", {{"LogEngineException", Nothing}});
    for (const char* type : {"java.lang.Exception", "java.lang.StackTraceElement"})
        phone.AddMethods(type, {{"new", MakeJavaObject}});
}

} // namespace platform
