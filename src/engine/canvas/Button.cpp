/*
 * Instantiates Registered for Button, whose own behaviour stands in its header.
 */
#include "engine/canvas/Button.h"

#include "engine/Type.h"

namespace engine
{

template struct Registered<Button>;

} // namespace engine
