#pragma once

namespace engine
{

class Host;

/// Something that a higher layer does once in the life of every host. Made as a static object in its source.
class StartHook
{
public:
    enum class When
    {
        BeforeFirstScene,
        AfterFirstScene, ///< inside the frame that has loaded it
    };

    StartHook(When when, void (*call)(Host&));

    static void RunAll(When when, Host& host);
};

} // namespace engine
