#include "engine/platform/settings.h"

#include <atomic>
#include <charconv>
#include <filesystem>
#include <future>
#include <map>
#include <stdexcept>

#include "engine/platform/files.h"
#include "engine/platform/log.h"

namespace engine::settings {

namespace {

using Values = std::map<std::string, std::string, std::less<>>;

std::string File() { return DataFolder() + "/settings"; }

// The file has one "key<TAB>value" per line, so that players can read and repair it.
std::string Escaped(std::string_view text) {
  std::string out;
  for (const char c : text) {
    if (c == '\\')
      out += "\\\\";
    else if (c == '\n')
      out += "\\n";
    else if (c == '\t')
      out += "\\t";
    else
      out += c;
  }
  return out;
}

std::string Plain(std::string_view text) {
  std::string out;
  for (size_t i = 0; i < text.size(); i++) {
    if (text[i] != '\\' || i + 1 == text.size()) {
      out += text[i];
      continue;
    }
    const char c = text[++i];
    out += c == 'n' ? '\n' : c == 't' ? '\t' : c;
  }
  return out;
}

void Write(const std::string& file, const std::string& text) {
  static auto& told = *new std::string;  // the last error: a full disk is worth one line in the log
  try {
    WriteFile(file, text);
    told.clear();
  } catch (const std::runtime_error& error) {
    if (told != error.what()) Log(told = error.what());  // the game goes on with what it remembers
  }
}

std::future<void> writing;  // the last write; each waits for the one before it
std::atomic<int> newest = 0;

// Writes on another thread, as a busy disk may take seconds.
void Save(const Values& values) {
  std::string text;
  for (const auto& [key, value] : values) text += Escaped(key) + '\t' + Escaped(value) + '\n';
  writing = std::async(std::launch::async, [file = File(), text, number = ++newest,
                                            before = std::move(writing)]() mutable {
    before = {};
    if (number == newest) Write(file, text);  // a newer change writes all settings again
  });
}

Values Load() {
  Values values;
  std::error_code ignored;
  const auto read = ReadFile(File());
  if (!read && !std::filesystem::exists(File(), ignored)) return values;
  const std::string text = read.value_or("");
  bool damaged = !read || (!text.empty() && text.back() != '\n');
  for (std::string_view rest = text; !rest.empty();) {
    const std::string_view line = rest.substr(0, rest.find('\n'));
    rest.remove_prefix(std::min(rest.size(), line.size() + 1));
    const size_t tab = line.find('\t');
    if (tab == std::string_view::npos || line.find('\0') != std::string_view::npos)
      damaged = true;
    else
      values[Plain(line.substr(0, tab))] = Plain(line.substr(tab + 1));
  }
  if (damaged) {
    const std::string aside = File() + ".damaged";
    std::filesystem::rename(File(), aside, ignored);
    Log("The settings were damaged. What could be read was kept; the old file is now " + aside);
    Save(values);
  }
  return values;
}

Values loaded;
std::string loaded_from;  // the data folder whose settings are in `loaded`

Values& All() {
  if (loaded_from != DataFolder()) {
    loaded = Load();
    loaded_from = DataFolder();
  }
  return loaded;
}

template <class T>
T Number(std::string_view key) {
  const std::string text = Text(key);
  T value = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  return error == std::errc() && end == text.data() + text.size() ? value : T(0);
}

template <class T>
void SetNumber(std::string_view key, T value) {
  char text[40];
  SetText(key, {text, std::to_chars(text, text + sizeof text, value).ptr});
}

}  // namespace

std::string Text(std::string_view key) {
  const auto found = All().find(key);
  return found == All().end() ? "" : found->second;
}
int Int(std::string_view key) { return Number<int>(key); }
float Float(std::string_view key) { return Number<float>(key); }
bool Has(std::string_view key) { return All().contains(key); }

void SetText(std::string_view key, std::string_view value) {
  const auto [entry, added] = All().try_emplace(std::string(key));
  if (!added && entry->second == value) return;
  entry->second = value;
  Save(All());
}
void SetInt(std::string_view key, int value) { SetNumber(key, value); }
void SetFloat(std::string_view key, float value) { SetNumber(key, value); }

void Remove(std::string_view key) {
  const auto found = All().find(key);
  if (found == All().end()) return;
  All().erase(found);
  Save(All());
}

void Finish() { writing = {}; }

void Reload() {
  Finish();
  loaded_from.clear();
}

}  // namespace engine::settings
