// The player's settings, by key. An absent key reads as "" or 0.
#pragma once
#include <string>
#include <string_view>

namespace engine::settings {

std::string Text(std::string_view key);
int Int(std::string_view key);
float Float(std::string_view key);
bool Has(std::string_view key);

void SetText(std::string_view key, std::string_view value);
void SetInt(std::string_view key, int value);
void SetFloat(std::string_view key, float value);
void Remove(std::string_view key);

void Finish();  // waits until all changes are written, which begins at once
void Reload();  // reads the file anew, as the next start would

}  // namespace engine::settings
