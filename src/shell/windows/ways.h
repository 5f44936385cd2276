// Ways from a button to a feature that this game may not have yet. Where one ends in nothing, the
// player is told so. PelmCmn::OpenWindow does that by itself, and a layout can hide a way
// altogether with needs="Folder/Win".
#pragma once
#include <any>
#include <string_view>

void SayNotOpenYet();

// SendMessage for what the player asked for, where the shell calls upward. Features call directly.
void LeadTo(std::string_view object, std::string_view method, const std::any& argument = {});
