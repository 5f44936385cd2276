#include "support/samples.h"

#include <cstdlib>
#include <fstream>
#include <iomanip>
#include <sstream>

#include "engine/layout/layout.h"
#include "net/codec.h"
#include "protocol/login.h"
#include "shell/windows/pop_up.h"
#include "shell/windows/window.h"

// A line of the file: the number, "server" or "test", the windows with commas between them, and the
// body in hexadecimal, where "(12)" stands for so many zero bytes. "-" is none.
namespace {

constexpr const char* kSampleFile = "tests/game/endurance/samples.txt";
constexpr size_t kSamplesOfANumber = 3;
constexpr size_t kPreferredSampleBytes = 1500;

Bytes ReadBody(const std::string& text) {
  Bytes body;
  for (size_t at = 0; at + 1 < text.size();) {
    if (text[at] == '(') {
      body.resize(body.size() + std::atoi(&text[at + 1]));
      at = text.find(')', at) + 1;
    } else {
      body.push_back(std::stoi(text.substr(at, 2), nullptr, 16));
      at += 2;
    }
  }
  return body;
}

void WriteBody(std::ostream& out, const Bytes& body) {
  if (body.empty()) out << '-';
  for (auto at = body.begin(); at != body.end();) {
    const auto zeros = std::find_if(at, body.end(), [](uint8_t byte) { return byte != 0; }) - at;
    if (zeros > 2) {
      out << '(' << zeros << ')';
      at += zeros;
    } else {
      out << std::hex << std::setw(2) << std::setfill('0') << int{*at++} << std::dec;
    }
  }
}

void WriteSamples(const Samples& all) {
  std::ofstream out(kSampleFile);
  for (const auto& [number, samples] : all) {
    for (const Sample& sample : samples) {
      std::string windows;
      for (const auto& window : sample.windows) windows.append(",").append(window);
      out << number << (sample.made_up ? " test " : " server ")
          << (windows.empty() ? "-" : windows.substr(1)) << ' ';
      WriteBody(out, sample.body);
      out << '\n';
    }
  }
}

bool IsRefusal(const Sample& sample) {  // it begins with a small negative result
  return sample.body.size() >= 4 && sample.body[2] == 0xFF && sample.body[3] == 0xFF;
}

// For comparison: a better sample is no refusal, comes from the server, and has many non-zero bytes
// but isn't unwieldy. Of equals the shorter one is better.
auto Worth(const Sample& sample) {
  const auto size = std::ssize(sample.body);
  const auto filled = size - std::ranges::count(sample.body, 0);
  return std::tuple(!IsRefusal(sample), !sample.made_up,
                    sample.body.size() <= kPreferredSampleBytes ? filled : 1, -size);
}

// Keeps the best few samples, and only one for each frontmost window.
void Offer(std::vector<Sample>& kept, const Sample& sample) {
  const auto front = [](const Sample& of) { return of.windows.empty() ? "" : of.windows.back(); };
  const auto rival = std::ranges::find(kept, front(sample), front);
  if (rival == kept.end()) {
    kept.push_back(sample);
  } else if (Worth(sample) > Worth(*rival)) {
    *rival = sample;
  }
  std::ranges::stable_sort(kept, std::greater(), Worth);
  if (kept.size() > kSamplesOfANumber) kept.pop_back();
}

// Older panels hold their window as a child.
bool HoldsWindow(const Object& object) {
  return object.Get<Window>() || (object.Below<engine::WindowFrame>() && !object.Get<PopUp>());
}

void AddOpenWindows(std::vector<std::string>& windows) {
  for (const auto& child : engine::Canvas().children()) {
    const std::string& name = child->name();
    if (child->shown() && HoldsWindow(*child) && engine::HasLayout(name) &&
        std::ranges::count(windows, name) == 0) {
      windows.push_back(name);
    }
  }
}

struct Sampler {
  ~Sampler() {
    Samples all = ReadSamples();  // read again, as another program may have written to it
    for (const auto& [number, samples] : found) {
      for (const Sample& sample : samples) Offer(all[number], sample);
    }
    WriteSamples(all);
  }

  const Samples known = ReadSamples();
  std::vector<std::pair<uint32_t, Sample>> unfinished;
  Samples found;
};

Sampler* TheSampler() {
  if (!std::getenv("QUENDIRT_SAMPLES")) return nullptr;
  static Sampler sampler;
  return &sampler;
}

}  // namespace

Samples ReadSamples() {
  Samples all;
  std::ifstream in(kSampleFile);
  uint32_t number = 0;
  for (std::string source, windows, body; in >> number >> source >> windows >> body;) {
    Sample sample{.body = ReadBody(body), .made_up = source == "test"};
    std::istringstream names(windows == "-" ? "" : windows);
    for (std::string name; std::getline(names, name, ',');) sample.windows.push_back(name);
    all[number].push_back(sample);
  }
  return all;
}

void TakeSample(Body message, bool made_up) {
  Sampler* sampler = TheSampler();
  if (!sampler || message[0] != TTY_LPGAMEPLAY_CLIENT_GAME_CMD) return;
  const uint32_t number = DataConvert::Take<TTY_LPGAMEPLAY_CLIENT_GAME_CMD_T>(message).nGameCmd2;
  const auto known = sampler->known.find(number);
  if (number > kHighestMessage || (known != sampler->known.end() && !IsRefusal(known->second[0])))
    return;
  Sample sample{.body = {message.begin(), message.end()}, .made_up = made_up};
  AddOpenWindows(sample.windows);
  sampler->unfinished.emplace_back(number, sample);
}

void FinishSamples() {
  Sampler* sampler = TheSampler();
  if (!sampler) return;
  for (auto& [number, sample] : std::exchange(sampler->unfinished, {})) {
    AddOpenWindows(sample.windows);
    Offer(sampler->found[number], sample);
  }
}
