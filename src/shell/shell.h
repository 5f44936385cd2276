#pragma once

// Makes the shell's classes known, serves what the rooms below ask for and fits the canvas to the
// screen. Once, when the screen is open.

void RegisterShell();
