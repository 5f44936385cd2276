#include "engine/draw/art.h"

#include <cstdio>
#include <fstream>
#include <map>
#include <sstream>
#include <unordered_map>

#include "engine/draw/painter.h"
#include "engine/platform/log.h"
#include "engine/platform/resources.h"

namespace engine {
namespace {

struct Book {
  std::unordered_map<std::string, Art, NameHash, std::equal_to<>> art;
  std::map<std::string, Cuts, std::less<>> cuts;
  // Art that stretches as a whole. True: the key stands for every name that begins with it.
  std::map<std::string, bool, std::less<>> whole;
  bool read = false;
};

Book& TheBook() {
  static Book book;
  return book;
}

void ReadCuts(Book& book) {
  book.read = true;
  const std::string file = ResourcePath("art/cuts.txt");
  std::ifstream in(file);
  std::string line;
  for (int number = 1; std::getline(in, line); number++) {
    std::istringstream words(line.substr(0, line.find('#')));
    std::string name, whole;
    if (!(words >> name)) continue;
    Cuts cuts;
    int given = 0;
    for (auto* side : {&cuts.edges, &cuts.touches})
      for (int& edge : *side) given += bool(words >> edge);
    if (given == 4 || given == 8) {
      book.cuts[name] = cuts;
      continue;
    }
    words.clear();
    words >> whole;
    if (given != 0 || whole != "whole") {
      Log(file + ", line " + std::to_string(number) + ": expected a name with 4 or 8 numbers");
      continue;
    }
    const bool many = name.ends_with('*');
    if (many) name.pop_back();
    book.whole[name] = many;
  }
}

bool StretchesWhole(const Book& book, std::string_view name) {
  for (const auto& [known, many] : book.whole)
    if (many ? name.starts_with(known) : name == known) return true;
  return false;
}

void ReadSize(Art& art) {
  std::ifstream in(art.file);
  std::string head(1000, '\0');
  in.read(head.data(), std::streamsize(head.size()));
  art.known = in.gcount() > 0;
  art.size = SvgSize(head);
}

}  // namespace

Vec SvgSize(const std::string& svg) {
  Vec low, size;
  const size_t at = svg.find("viewBox=\"");
  const bool read =
      at != std::string::npos && std::sscanf(svg.c_str() + at + 9, "%f%*[ ,]%f%*[ ,]%f%*[ ,]%f",
                                             &low.x, &low.y, &size.x, &size.y) == 4;
  return read && size.x > 0 && size.y > 0 ? size : Vec{32, 32};
}

const Art& FindArt(std::string_view name) {
  Book& book = TheBook();
  if (auto found = book.art.find(name); found != book.art.end()) return found->second;
  if (!book.read) ReadCuts(book);
  Art art{.name = std::string(name), .file = ResourcePath("art/" + std::string(name) + ".svg")};
  // Names also come from tables and servers, so none may lead out of the folder.
  if (name.find("..") == std::string_view::npos) ReadSize(art);
  if (auto cuts = book.cuts.find(name); art.known && cuts != book.cuts.end()) {
    art.cut = art.stretches = true;
    art.cuts = cuts->second;
  }
  art.stretches |= StretchesWhole(book, name);
  if (!art.known) {
    Log("no picture is called \"" + art.name + "\"");
    // A question mark takes the missing picture's place: tables may be newer than the game.
    art.file = ResourcePath("art/i_help.svg");
    art.size = {32, 32};
  }
  return book.art.emplace(art.name, std::move(art)).first->second;
}

std::vector<std::string> ArtWithCuts() {
  Book& book = TheBook();
  if (!book.read) ReadCuts(book);
  std::vector<std::string> names;
  for (const auto& [name, cuts] : book.cuts) names.push_back(name);
  return names;
}

void ForgetArt() { TheBook() = {}; }

static bool ShowsNothing(std::string_view art) { return art.empty() || art == "transparent"; }

Vec ArtSize(std::string_view art) { return ShowsNothing(art) ? Vec{} : FindArt(art).size; }

bool HasArt(std::string_view art) {
  return ShowsNothing(art) ||
         (art.find("..") == std::string_view::npos &&
          std::ifstream(ResourcePath("art/" + std::string(art) + ".svg")).good());
}

}  // namespace engine
