#include "engine/widgets/text_field.h"

#include <algorithm>

#include "engine/scene/desktop.h"

namespace engine {

static constexpr float kEdge = 6;         // units between frame and text
static constexpr int kMaxLetters = 4096;  // a limit, as a clipboard may hold a whole book

static bool Inside(char c) { return (static_cast<unsigned char>(c) & 0xC0) == 0x80; }

static size_t CountCharacters(std::string_view text) {
  return text.size() - static_cast<size_t>(std::count_if(text.begin(), text.end(), Inside));
}

static size_t Next(std::string_view text, size_t from) {
  do from++;
  while (from < text.size() && Inside(text[from]));
  return std::min(from, text.size());
}

static size_t Previous(std::string_view text, size_t from) {
  while (from > 0 && Inside(text[--from])) continue;
  return from;
}

void TextField::SetText(std::string text) {
  if (!Take(text_, std::move(text))) return;
  cursor_ = anchor_ = text_.size();
  above_ = 0;
  composed_.clear();
}

void TextField::Enable(bool on) {
  if (Take(enabled_, on) && !on) EndEntry(*this);
}

void TextField::Destroyed() { EndEntry(*this); }

void TextField::Press(const Touch& touch) {
  if (!writing_) return;
  FinishComposing();
  clicked_from_ = Lines()[0].begin;
  cursor_ = anchor_ = PlaceAt(object().OnScreen().Into(touch.at));
  if (digits && touch.again) Press(Key::kSelectAll, false);
  NeedsDrawing();
}

void TextField::Drag(const Touch& touch) {
  if (!writing_) return;
  cursor_ = PlaceAt(object().OnScreen().Into(touch.at));
  NeedsDrawing();
}

void TextField::Write() {
  if (!enabled_ || (writing_ && !std::exchange(only_offered_, false))) return;
  if (!writing_) TakeKeyboard();
  if (writing_) object().CallAbove(start);
}

void TextField::Offer() {
  if (writing_ || !enabled_) return;
  TakeKeyboard();
  only_offered_ = writing_;  // false: a notice came up instead
}

void TextField::TakeKeyboard() {
  if (TextTarget* other = EntryTarget()) {
    EndEntry(*other);  // this may close the new field's window, or bring a notice over it
    if (!alive() || !InFront(object())) return;
  }
  writing_ = true;
  cursor_ = text_.size();
  anchor_ = digits ? 0 : cursor_;  // a whole number is selected, so that typing replaces it
  BeginEntry(*this);
  NeedsDrawing();
}

void TextField::EntryEnded() {
  if (!writing_) return;
  writing_ = false;
  composed_.clear();
  anchor_ = cursor_;
  NeedsDrawing();
  if (!std::exchange(only_offered_, false)) object().CallAbove(end);
}

void TextField::Submit() {
  if (many_lines) return Insert("\n");
  const Ref<TextField> self = this;
  object().CallAbove(submit);
  if (self) EndEntry(*this);
}

void TextField::Edited() {
  NeedsDrawing();
  if (only_offered_) Write();
  object().CallAbove(edit);
}

void TextField::EraseSelected() {
  const auto [from, to] = std::minmax(cursor_, anchor_);
  text_.erase(from, to - from);
  cursor_ = anchor_ = from;
}

void TextField::Insert(std::string_view text) {
  const auto [from, to] = std::minmax(cursor_, anchor_);
  const size_t most = static_cast<size_t>(limit > 0 ? limit : kMaxLetters);
  const size_t staying = CountCharacters(text_) - CountCharacters(text_.substr(from, to - from));
  size_t room = most - std::min(staying, most);
  std::string fits;
  for (size_t i = 0; i < text.size();) {
    size_t next = i + 1;
    while (next < text.size() && Inside(text[next])) next++;
    std::string letter(text.substr(i, next - i));
    if (digits && letter >= "０" && letter <= "９")  // from a Japanese input method
      letter = static_cast<char>('0' + letter.back() - "０"[2]);
    const char c = letter[0];
    const bool control = static_cast<unsigned char>(c) < 32 && !(c == '\n' && many_lines);
    if (!control && (!digits || (c >= '0' && c <= '9'))) {
      if (room-- == 0) break;
      fits += letter;
    }
    i = next;
  }
  Compose("");
  if (fits.empty()) return;  // what is refused erases nothing and is no edit
  EraseSelected();
  text_.insert(cursor_, fits);
  cursor_ = anchor_ = cursor_ + fits.size();
  Edited();
}

void TextField::Compose(std::string_view text) { Take(composed_, std::string(text)); }

void TextField::Press(Key key, bool selecting) {
  if (key == Key::kBackspace || key == Key::kDelete) {
    if (cursor_ == anchor_)
      anchor_ = key == Key::kBackspace ? Previous(text_, cursor_) : Next(text_, cursor_);
    if (cursor_ == anchor_) return;
    EraseSelected();
    return Edited();
  }
  if (!selecting && cursor_ != anchor_ && (key == Key::kLeft || key == Key::kRight))
    cursor_ = key == Key::kLeft ? std::min(cursor_, anchor_) : std::max(cursor_, anchor_);
  else
    MoveCursor(key);
  if (key == Key::kSelectAll)
    anchor_ = 0;
  else if (!selecting)
    anchor_ = cursor_;
  NeedsDrawing();
}

void TextField::MoveCursor(Key key) {
  const auto lines = Lines();
  const Line& line = LineOf(lines, cursor_);
  const auto blank = [&](size_t at) { return !masked && (text_[at] == ' ' || text_[at] == '\n'); };
  const auto beside = [&](float up) {
    const float right = Width(std::string_view(text_).substr(line.begin, cursor_ - line.begin));
    return PlaceAt(line.at + Vec{right, up * look.size * kLineHeight});
  };
  switch (key) {
    case Key::kLeft:
      cursor_ = Previous(text_, cursor_);
      return;
    case Key::kRight:
      cursor_ = Next(text_, cursor_);
      return;
    case Key::kWordLeft:
      while (cursor_ > 0 && blank(cursor_ - 1)) cursor_--;
      while (cursor_ > 0 && !blank(cursor_ - 1)) cursor_--;
      return;
    case Key::kWordRight:
      while (cursor_ < text_.size() && blank(cursor_)) cursor_++;
      while (cursor_ < text_.size() && !blank(cursor_)) cursor_++;
      return;
    case Key::kHome:
      cursor_ = many_lines ? line.begin : 0;
      return;
    case Key::kEnd:
      cursor_ = many_lines ? line.end : text_.size();
      return;
    case Key::kUp:
      cursor_ = &line == &lines.front() ? 0 : beside(1);
      return;
    case Key::kDown:
      cursor_ = &line == &lines.back() ? text_.size() : beside(-1);
      return;
    default:
      cursor_ = text_.size();
  }
}

std::string TextField::Selected() const {
  if (masked) return "";
  const auto [from, to] = std::minmax(cursor_, anchor_);
  return text_.substr(from, to - from);
}

// ---- how it is shown

std::string TextField::Shown() const {
  std::string all = text_;
  all.insert(cursor_, composed_);
  if (!masked) return all;
  std::string dots;
  for (size_t i = CountCharacters(all); i > 0; i--) dots += "•";
  return dots;
}

size_t TextField::InShown(size_t place) const {
  const std::string_view before = std::string_view(text_).substr(0, place);
  const bool behind = place >= cursor_;
  if (!masked) return place + (behind ? composed_.size() : 0);
  return (CountCharacters(before) + (behind ? CountCharacters(composed_) : 0)) *
         std::string("•").size();
}

float TextField::Width(std::string_view shown) const {
  TextLook plain = look;
  plain.markup = false;
  return TextSize(shown, plain).x;
}

std::vector<TextField::Line> TextField::Lines() const {
  const std::string shown = Shown();
  const Vec size = object().size();
  const float width = size.x - 2 * kEdge;
  if (many_lines) {
    std::vector<Line> lines;
    const float height = look.size * kLineHeight;
    Vec at{-width / 2, size.y / 2 - kEdge + (static_cast<float>(above_) - .5f) * height};
    for (const TextLine& line :
         TextLines(shown, {.size = look.size, .bold = look.bold, .wrap = width})) {
      lines.push_back({line, at});
      at.y -= height;
    }
    return lines;
  }
  // Of a line longer than the field, only the part around the cursor is shown.
  const size_t cursor = writing_ ? InShown(cursor_) : 0;
  const auto wide = [&](size_t from, size_t to) {
    return Width(std::string_view(shown).substr(from, to - from));
  };
  TextLine part{cursor, cursor};
  const auto reach_back = [&](size_t to) {
    while (part.begin > to && wide(Previous(shown, part.begin), part.end) <= width)
      part.begin = Previous(shown, part.begin);
  };
  reach_back(clicked_from_);
  while (part.end < shown.size() && wide(part.begin, Next(shown, part.end)) <= width)
    part.end = Next(shown, part.end);
  reach_back(0);
  const float free = std::max(0.f, width - wide(part.begin, part.end));
  const float before = look.align == Align::kLeft ? 0 : look.align == Align::kRight ? 1 : .5f;
  return {{part, {free * before - width / 2, 0}}};
}

const TextField::Line& TextField::LineOf(const std::vector<Line>& lines, size_t place) {
  size_t i = lines.size() - 1;
  while (i > 0 && lines[i].begin > place) i--;
  return lines[i];
}

// The place in the text that is nearest to a point of the field.
size_t TextField::PlaceAt(Vec point) const {
  const std::string shown = Shown();
  const auto lines = Lines();
  const Line& line = *std::ranges::min_element(
      lines, {}, [&](const Line& l) { return std::abs(l.at.y - point.y); });
  const auto distance = [&](size_t place) {
    const auto before = std::string_view(shown).substr(line.begin, place - line.begin);
    return std::abs(line.at.x + Width(before) - point.x);
  };
  size_t place = line.begin;
  while (place < line.end && distance(Next(shown, place)) <= distance(place))
    place = Next(shown, place);
  if (!masked) return place;
  size_t in_text = 0;
  for (size_t i = CountCharacters(std::string_view(shown).substr(0, place)); i > 0; i--)
    in_text = Next(text_, in_text);
  return in_text;
}

void TextField::FollowCursor() {
  const auto lines = Lines();
  const int line = static_cast<int>(&LineOf(lines, InShown(cursor_)) - lines.data());
  const float room = (object().size().y - 2 * kEdge) / (look.size * kLineHeight);
  const int seen = std::max(1, static_cast<int>(room + .1f));
  above_ = std::clamp(above_, std::max(0, line - seen + 1), line);
}

void TextField::Draw(Painter& painter) {
  const Vec size = object().size();
  painter.Picture("field", {{}, size}, {255, 255, 255, uint8_t(enabled_ ? 255 : 110)});
  TextLook plain = look;
  if (!enabled_) plain.color = NamedColor("pale");
  plain.markup = false;
  if (text_.empty() && composed_.empty()) {
    TextLook faint = plain;
    faint.color = NamedColor("off");
    faint.bold = false;
    const float half = size.x / 2 - kEdge;
    const float x = look.align == Align::kLeft ? -half : look.align == Align::kRight ? half : 0;
    if (!writing_ || look.align == Align::kLeft)  // otherwise the cursor would be inside the hint
      painter.Text(hint, FitInto(hint, faint, 2 * half), {x, many_lines ? Lines()[0].at.y : 0});
  }
  plain.align = Align::kLeft;
  if (writing_ && many_lines) FollowCursor();
  if (InShown(cursor_) < clicked_from_) clicked_from_ = 0;  // the cursor has left that part

  const std::string shown = Shown();
  const size_t cursor = InShown(cursor_), anchor = InShown(anchor_);
  const auto [from, to] = std::minmax(cursor, anchor);
  const auto lines = Lines();
  for (const Line& line : lines) {
    if (std::abs(line.at.y) > size.y / 2 - look.size * kLineHeight / 2) continue;  // scrolled out
    const auto part = [&](size_t to_place) {
      return shown.substr(line.begin, std::clamp(to_place, line.begin, line.end) - line.begin);
    };
    const auto x = [&](size_t place) { return line.at.x + Width(part(place)); };
    const float half = look.size * .6f;
    if (writing_ && from < line.end && to > line.begin)
      painter.Fill(Box::Between({x(from), line.at.y - half}, {x(to), line.at.y + half}),
                   {61, 90, 138, 200});
    painter.Text(part(line.end), plain, line.at);
    if (writing_ && &line == &LineOf(lines, cursor))
      painter.Fill({{x(cursor) + .4f, line.at.y}, {.8f, 2 * half}}, look.color);
  }
}

}  // namespace engine
