#include "engine/Alarm.h"

#include <atomic>

namespace engine
{

namespace
{

std::atomic<bool> IsRinging = false;
std::atomic<void (*)()> Bell = nullptr;

} // namespace

void Alarm::Ring()
{
    if (IsRinging.exchange(true)) return;
    if (const auto bell = Bell.load()) bell();
}

void Alarm::Silence()
{
    IsRinging = false;
}

void Alarm::SetBell(void (*bell)())
{
    Bell = bell;
}

} // namespace engine
