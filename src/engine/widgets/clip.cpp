#include "engine/widgets/clip.h"

#include <algorithm>
#include <fstream>
#include <sstream>

#include "engine/draw/painter.h"
#include "engine/platform/log.h"
#include "engine/platform/resources.h"

namespace engine {
namespace {

struct Book {
  std::vector<Clip> told;  // what clips.txt says; a name that ends with '*' stands for many
  std::map<std::string, std::shared_ptr<const Clip>, std::less<>> found;
};

bool ReadLine(const std::string& line, std::vector<Clip>& told) {
  std::istringstream words(line);
  if (line.starts_with(' ')) {
    Pose pose;
    words >> pose.time >> pose.at.x >> pose.at.y >> pose.scale >> pose.alpha;
    const bool later =
        !told.empty() && (told.back().poses.empty() || pose.time > told.back().poses.back().time);
    if (words && later) told.back().poses.push_back(pose);
    return words && later;
  }
  Clip clip;
  words >> clip.name >> clip.rate;
  bool good = words && clip.rate > 0;
  for (std::string word; good && words >> word;) {
    if (word == "loop") {
      clip.loops = true;
      continue;
    }
    int picture = 0;
    std::string text;
    good = word == "event" && words >> picture >> text;
    clip.events[picture] = text;
  }
  if (good) told.push_back(std::move(clip));
  return good;
}

Book ReadBook(const std::string& file) {
  Book book;
  std::ifstream in(file);
  std::string line;
  for (int number = 1; std::getline(in, line); number++) {
    line.resize(std::min(line.size(), line.find('#')));
    if (line.find_first_not_of(" \r") != std::string::npos && !ReadLine(line, book.told))
      Log(file + ":" + std::to_string(number) + ": this describes no clip");
  }
  return book;
}

std::vector<std::string> Pictures(const std::string& name) {
  std::vector<std::string> art;
  while (HasArt(name + "/" + std::to_string(art.size())))
    art.push_back(name + "/" + std::to_string(art.size()));
  if (art.empty() && HasArt(name)) art.push_back(name);
  return art;
}

}  // namespace

float Clip::Length() const {
  return std::max(float(art.size()) / rate, poses.empty() ? 0 : poses.back().time);
}

Pose Clip::At(float seconds) const {
  if (poses.empty()) return {};
  const auto next = std::find_if(poses.begin(), poses.end(),
                                 [&](const Pose& pose) { return pose.time > seconds; });
  if (next == poses.begin()) return poses.front();
  const Pose& from = *std::prev(next);
  if (next == poses.end()) return from;
  const float part = (seconds - from.time) / (next->time - from.time);
  return {seconds, from.at + (next->at - from.at) * part,
          from.scale + (next->scale - from.scale) * part,
          from.alpha + (next->alpha - from.alpha) * part};
}

std::shared_ptr<const Clip> FindClip(std::string_view name) {
  static std::map<std::string, Book> books;
  const std::string file = ResourcePath("art/clips.txt");
  auto book = books.find(file);
  if (book == books.end()) book = books.emplace(file, ReadBook(file)).first;
  auto& found = book->second.found;
  if (auto known = found.find(name); known != found.end()) return known->second;
  std::shared_ptr<Clip> clip;
  if (auto art = name.empty() ? std::vector<std::string>() : Pictures(std::string(name));
      !art.empty()) {
    const auto fits = [&](const Clip& told) {
      const std::string_view many(told.name.data(), told.name.size() - 1);
      return told.name == name || (told.name.ends_with('*') && name.starts_with(many));
    };
    const auto& told = book->second.told;
    const auto special = std::find_if(told.begin(), told.end(), fits);
    clip = std::make_shared<Clip>(special == told.end() ? Clip() : *special);
    clip->name = name;
    clip->art = std::move(art);
  }
  return found[std::string(name)] = clip;
}

}  // namespace engine
