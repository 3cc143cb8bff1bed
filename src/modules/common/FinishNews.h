#pragma once

namespace modules::common
{

/// Who was away is told for so long how an event or a tournament has ended.
inline constexpr int FinishNewsSeconds = 48 * 3600;

} // namespace modules::common
