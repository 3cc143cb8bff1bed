/*
 * Registers the plain pop-up view with the engine by explicit instantiation.
 */
#include "table/window/PopupView.h"

#include "engine/Type.h"

template struct engine::Registered<table::PopupView>;
