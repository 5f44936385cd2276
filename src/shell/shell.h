#pragma once

// Registers the shell's classes and sets the hooks that the layers below need from it. Called once,
// before the first scene.
void RegisterShell();
