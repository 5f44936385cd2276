#include "game/endurance/damage.h"

#include <algorithm>
#include <cstring>
#include <string_view>

namespace {

constexpr size_t kField = 4;
constexpr size_t kFirstFields = 40;  // header and first rows; later rows are more of the same
constexpr uint32_t kWorstValues[] = {0x7FFFFFFF, 0x80000000, 0xFFFFFFFF, 0};
constexpr uint32_t kOddValues[] = {1,   2,     7,         100,        255,
                                   256, 65536, 1'000'000, 0x40000000, 0xFFFFFF9C};

uint32_t FieldAt(const Bytes& body, size_t at) {
  uint32_t value = 0;
  std::memcpy(&value, &body[at], kField);
  return value;
}

void SetField(Bytes& body, size_t at, uint32_t value) { std::memcpy(&body[at], &value, kField); }

uint32_t Extreme(std::mt19937& dice) {
  if (dice() % 3 == 0) return kOddValues[dice() % std::size(kOddValues)];
  return kWorstValues[dice() % std::size(kWorstValues)];
}

// After a single byte or a text, fields begin anywhere.
size_t AnyField(const Bytes& body, std::mt19937& dice) {
  const size_t reach = dice() % 2 ? body.size() : std::min(body.size(), kFirstFields * kField);
  const size_t at = dice() % (reach - kField + 1);
  return dice() % 4 ? at - at % kField : at;
}

bool MayBeCount(const Bytes& body, size_t at) {
  return FieldAt(body, at) > 0 && FieldAt(body, at) <= body.size() - at - kField;
}

void Cut(Bytes& body, std::mt19937& dice) { body.resize(dice() % body.size()); }

void Flip(Bytes& body, std::mt19937& dice) {
  for (int flips = 1 + dice() % 4; flips > 0; --flips) {
    const size_t bit = dice() % (body.size() * 8);
    body[bit / 8] ^= 1 << bit % 8;
  }
}

void MakeOneExtreme(Bytes& body, std::mt19937& dice) {
  const size_t at = AnyField(body, dice);
  SetField(body, at, Extreme(dice));
}

// Result and counts are spared, so that the message gets past the codec.
void MakeManyExtreme(Bytes& body, std::mt19937& dice) {
  const uint32_t value = Extreme(dice);
  for (size_t at = kField; at + kField <= body.size(); at += kField) {
    if (!MayBeCount(body, at) && dice() % 2) SetField(body, at, value);
  }
}

// Every other time the extra rows are really there, more than any window has room for.
void LieAboutCount(Bytes& body, std::mt19937& dice) {
  size_t at = AnyField(body, dice);
  for (int tries = 0; tries < 20 && !MayBeCount(body, at); ++tries) at = AnyField(body, dice);
  const uint32_t count = FieldAt(body, at);
  const uint32_t lies[] = {count - 1, count + 1, count * 2, count * 8};
  SetField(body, at, lies[dice() % std::size(lies)]);
  if (dice() % 2) return;
  const Bytes rows(body.begin() + at + kField, body.end());
  for (int copy = 1; copy < 8; ++copy) body.insert(body.end(), rows.begin(), rows.end());
}

constexpr std::string_view kTexts[] = {
    "",
    "W",
    "\xF0\x9F\xC3\xFF\x80",  // not UTF-8
    "\x01\x1B\x7F\b\a",      // control characters
    "\n\r\n\t",
    "[FF0000][-][-][",
    "[FF0000]",
    "שלום مرحبا",
    "e\u0301\u0327\u202E\u200D👑",  // combining marks, a direction override, a joiner
    "{0}{9}{%s%n",
    "-1*",
    "9*,|;",
};
constexpr size_t kLongText = 20'000;

bool IsLetter(uint8_t byte) { return byte >= '*' && byte <= 'z'; }

size_t FindText(const Bytes& body, std::mt19937& dice) {
  const auto both = [](uint8_t a, uint8_t b) { return IsLetter(a) && IsLetter(b); };
  auto found = std::adjacent_find(body.begin() + dice() % body.size(), body.end(), both);
  if (found == body.end()) found = std::adjacent_find(body.begin(), body.end(), both);
  if (found == body.end()) return dice() % body.size();
  while (found != body.begin() && IsLetter(found[-1])) --found;
  return found - body.begin();
}

// A text that follows its own length may get any length. The size of others is fixed, and the new
// text often exceeds it.
void BreakText(Bytes& body, std::mt19937& dice) {
  const std::string_view text = kTexts[dice() % std::size(kTexts)];
  const size_t at = FindText(body, dice);
  const auto repeated = [&](size_t length) {
    Bytes all(text.empty() ? 0 : length);
    for (size_t i = 0; i < all.size(); ++i) all[i] = text[i % text.size()];
    return all;
  };
  if (at >= kField && MayBeCount(body, at - kField)) {
    const size_t lengths[] = {text.size(), FieldAt(body, at - kField), kLongText};
    const Bytes all = repeated(lengths[dice() % std::size(lengths)]);
    const auto begin = body.begin() + at;
    body.insert(body.erase(begin, begin + FieldAt(body, at - kField)), all.begin(), all.end());
    SetField(body, at - kField, all.size());
  } else {
    const Bytes all = repeated(std::min<size_t>(1 + dice() % 40, body.size() - at));
    std::ranges::copy(all, body.begin() + at);
    if (all.empty()) body[at] = 0;
  }
}

}  // namespace

Bytes Damaged(Bytes body, size_t turn, std::mt19937& dice) {
  constexpr void (*kDamages[])(Bytes&, std::mt19937&) = {
      Cut, Flip, LieAboutCount, MakeManyExtreme, BreakText, MakeOneExtreme, BreakText};
  if (body.size() < kField) body.resize(kField);
  kDamages[turn % std::size(kDamages)](body, dice);
  return body;
}

Bytes Refused(Bytes body) {
  if (body.size() >= kField) SetField(body, 0, static_cast<uint32_t>(-9999));
  return body;
}

std::vector<Bytes> WithEachFieldExtreme(const Bytes& body) {
  std::vector<Bytes> all;
  for (size_t at = 0; at + kField <= std::min(body.size(), kFirstFields * kField); at += kField) {
    for (const uint32_t value : kWorstValues) {
      if (FieldAt(body, at) != value) SetField(all.emplace_back(body), at, value);
    }
  }
  return all;
}
