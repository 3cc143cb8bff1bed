/*
 * Registers the home marks' view with the engine by explicit instantiation.
 */
#include "table/window/UiHomeIndicatorView.h"

#include "engine/Type.h"

template struct engine::Registered<table::UiHomeIndicatorView>;
