#pragma once

#include "core/extensions/JsonExt.h"
#include "engine/EnumNames.h"

namespace native_bridge
{

/// What most messages of the native modules carry: {"state":"background"}.
struct StateMessage
{
    std::string state;

    using Fields = std::tuple<persistence::Member<&StateMessage::state>>;
};

/// The member that the message names, in the same letters.
template <class E>
std::optional<E> StateFrom(const std::string& data)
{
    return engine::EnumFrom<E>(core::ParseJsonFull<StateMessage>(data).state);
}

} // namespace native_bridge
