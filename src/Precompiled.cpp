// Compiled once: every layer reuses its precompiled header.
