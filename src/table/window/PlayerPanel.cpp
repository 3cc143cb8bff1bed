/*
 * Registers the player's panel with the engine by explicit instantiation.
 */
#include "table/window/PlayerPanel.h"

#include "engine/Type.h"

template struct engine::Registered<table::PlayerPanel>;
