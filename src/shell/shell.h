// The shell's own registrations, made once at the start of the program.
#pragma once

void RegisterShell();
