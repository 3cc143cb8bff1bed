/*
 * Instantiates the engine's registration for a component with one flag.
 */
#include "ui/controls/NotBlockingInputObject.h"

#include "engine/Type.h"

template struct engine::Registered<ui::NotBlockingInputObject>;
