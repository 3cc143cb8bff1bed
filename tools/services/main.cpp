#include "services/Services.h"

#include <fmt/format.h>

#include <csignal>

/// The web services by themselves, for a game that is started with `--services URL`.
int main(int count, char** words)
{
    const std::string_view port = count == 2 ? words[1] : "8080";
    if (count > 2 || port.find_first_not_of("0123456789") != port.npos || port.size() > 5)
    {
        fmt::print(stderr, "services [PORT]\n");
        return 2;
    }
    sigset_t end;
    sigemptyset(&end);
    sigaddset(&end, SIGINT);
    sigaddset(&end, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &end, nullptr); // before any thread starts

    try
    {
        const services::Services services(std::stoi(std::string(port)));
        fmt::print("{}\n", services.Server.Url());
        std::fflush(stdout);
        int signal = 0;
        sigwait(&end, &signal);
        return 0;
    }
    catch (const std::exception& error)
    {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
