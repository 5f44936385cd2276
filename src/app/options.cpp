#include "app/options.h"

#include <algorithm>
#include <charconv>
#include <map>
#include <stdexcept>

static void ReadSize(const std::string& text, Options& options) {
  const char* const end = text.data() + text.size();
  const auto width = std::from_chars(text.data(), end, options.width);
  if (width.ec == std::errc() && width.ptr != end && *width.ptr == 'x') {
    const auto height = std::from_chars(width.ptr + 1, end, options.height);
    const auto fits = [](int pixels) { return pixels >= 100 && pixels <= 8192; };
    if (height.ec == std::errc() && height.ptr == end && fits(options.width) &&
        fits(options.height))
      return;
  }
  throw std::runtime_error("--size takes two numbers from 100 to 8192, as in 1280x720, not \"" +
                           text + "\"");
}

std::string FolderOfServer(std::string address) {
  if (address.starts_with("http://")) address.erase(0, 7);
  while (address.ends_with('/')) address.pop_back();
  // No server's address contains ';' or ',', and any file system allows them in a folder's name.
  std::ranges::replace(address, ':', ';');
  std::ranges::replace(address, '/', ',');
  return "server " + address;
}

Options ReadOptions(const std::vector<std::string>& arguments) {
  Options options;
  std::string size, open;
  const std::map<std::string, std::string*> texts = {{"--shot", &options.shot},
                                                     {"--open", &open},
                                                     {"--size", &size},
                                                     {"--data", &options.data},
                                                     {"--secrets", &options.secrets},
                                                     {"--update", &options.update}};
  for (size_t i = 0; i < arguments.size(); i++) {
    if (arguments[i] == "--help") {
      options.help = true;
      continue;
    }
    const auto text = texts.find(arguments[i]);
    if (text == texts.end())
      throw std::runtime_error("Unknown option \"" + arguments[i] + "\"; --help lists them all");
    if (i + 1 == arguments.size() || arguments[i + 1].empty())
      throw std::runtime_error(arguments[i] + " needs a value; see --help");
    *text->second = arguments[++i];
    if (text->second != &open) continue;
    options.open.push_back(open);
    while (i + 1 < arguments.size() && !arguments[i + 1].starts_with("--"))
      options.open.push_back(arguments[++i]);
  }
  if (!size.empty()) ReadSize(size, options);
  return options;
}
