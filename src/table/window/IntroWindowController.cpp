/*
 * Registers the introduction's view with the engine by explicit instantiation.
 */
#include "table/window/IntroWindowController.h"

#include "engine/Type.h"

template struct engine::Registered<table::IntroWindowView>;
