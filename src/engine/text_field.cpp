#include "engine/text_field.h"

#include <algorithm>

namespace engine {

static bool Inside(char c) { return (static_cast<unsigned char>(c) & 0xC0) == 0x80; }

static size_t Characters(std::string_view text) {
  return text.size() - static_cast<size_t>(std::count_if(text.begin(), text.end(), Inside));
}

void TextField::SetText(std::string text) {
  if (!Take(text_, std::move(text))) return;
  cursor_ = anchor_ = text_.size();
  composed_.clear();
}

void TextField::Enable(bool on) {
  if (Take(enabled_, on) && !on) EndEntry(*this);
}

void TextField::Destroyed() { EndEntry(*this); }

void TextField::Tap() {
  if (writing_) return;
  writing_ = true;
  cursor_ = anchor_ = text_.size();
  BeginEntry(*this);
  NeedsDrawing();
  object().CallAbove(start);
}

void TextField::EntryEnded() {
  if (!writing_) return;
  writing_ = false;
  composed_.clear();
  anchor_ = cursor_;
  NeedsDrawing();
  object().CallAbove(end);
}

void TextField::Submit() {
  if (many_lines) return Insert("\n");
  const Ref<TextField> self = this;
  object().CallAbove(submit);
  if (self) EndEntry(*this);
}

void TextField::Edited() {
  NeedsDrawing();
  object().CallAbove(edit);
}

void TextField::EraseSelected() {
  const auto [from, to] = std::minmax(cursor_, anchor_);
  text_.erase(from, to - from);
  cursor_ = anchor_ = from;
}

void TextField::Insert(std::string_view text) {
  EraseSelected();
  std::string fits;
  size_t room = limit > 0 ? static_cast<size_t>(limit) - std::min(Characters(text_), size_t(limit))
                          : std::string::npos;
  for (size_t i = 0; i < text.size();) {
    size_t next = i + 1;
    while (next < text.size() && Inside(text[next])) next++;
    const char c = text[i];
    const bool control = static_cast<unsigned char>(c) < 32 && !(c == '\n' && many_lines);
    if (!control && (!digits || (c >= '0' && c <= '9'))) {
      if (room-- == 0) break;
      fits.append(text, i, next - i);
    }
    i = next;
  }
  text_.insert(cursor_, fits);
  cursor_ = anchor_ = cursor_ + fits.size();
  composed_.clear();
  Edited();
}

void TextField::Compose(std::string_view text) { Take(composed_, std::string(text)); }

size_t TextField::Step(size_t from, int by) const {
  if (by < 0 && from == 0) return 0;
  do from += static_cast<size_t>(by);
  while (from > 0 && from < text_.size() && Inside(text_[from]));
  return std::min(from, text_.size());
}

void TextField::Press(Key key, bool selecting) {
  const bool selected = cursor_ != anchor_;
  switch (key) {
    case Key::kErase:
    case Key::kEraseAhead:
      if (!selected) anchor_ = Step(cursor_, key == Key::kErase ? -1 : 1);
      if (cursor_ == anchor_) return;
      EraseSelected();
      return Edited();
    case Key::kSelectAll:
      anchor_ = 0;
      cursor_ = text_.size();
      return NeedsDrawing();
    case Key::kLeft:
      cursor_ = Step(cursor_, -1);
      break;
    case Key::kRight:
      cursor_ = Step(cursor_, 1);
      break;
    case Key::kHome:
    case Key::kUp: {
      const size_t line = cursor_ ? text_.rfind('\n', cursor_ - 1) : std::string::npos;
      cursor_ = line == std::string::npos ? 0 : key == Key::kUp ? line : line + 1;
      break;
    }
    case Key::kEnd:
    case Key::kDown: {
      const size_t line = text_.find('\n', cursor_);
      cursor_ = line == std::string::npos ? text_.size() : key == Key::kDown ? line + 1 : line;
      break;
    }
  }
  if (!selecting) anchor_ = cursor_;
  NeedsDrawing();
}

std::string TextField::Selected() const {
  if (masked) return "";
  const auto [from, to] = std::minmax(cursor_, anchor_);
  return text_.substr(from, to - from);
}

std::string TextField::Shown() const {
  if (!masked) return text_;
  std::string dots;
  for (size_t i = Characters(text_); i > 0; i--) dots += "•";
  return dots;
}

void TextField::Draw(Painter& painter) {
  const Vec size = object().size();
  painter.Picture("field", {{}, size});
  constexpr float kEdge = 6;
  const float width = size.x - 2 * kEdge;
  TextLook plain = look;
  plain.markup = false;
  plain.align = Align::kLeft;
  const auto left_end = [&](const std::string& text) {
    const float free = std::max(0.f, width - TextSize(text, plain).x);
    const float before = look.align == Align::kLeft ? 0 : look.align == Align::kRight ? 1 : .5f;
    return free * before - width / 2;
  };

  if (text_.empty() && composed_.empty() && !writing_) {
    plain.color = NamedColor("off");
    plain.bold = false;
    return painter.Text(hint, plain, {left_end(hint), 0});
  }
  const std::string all = Shown();
  const size_t mark = masked ? Characters(std::string_view(text_).substr(0, cursor_)) * 3 : cursor_;
  std::string before = all.substr(0, mark) + composed_, after = all.substr(mark);

  if (many_lines) {
    const float left = -width / 2;
    plain.wrap = width;
    const float line = look.size * 1.2f, top = size.y / 2 - kEdge - line / 2;
    painter.Text(before + after, plain, {left, top});
    if (!writing_) return;
    const float down = std::max(0.f, TextSize(before + "|", plain).y - line);
    const size_t line_start = before.rfind('\n');
    TextLook one = plain;
    one.wrap = 0;
    float x = TextSize(before.substr(line_start == std::string::npos ? 0 : line_start + 1), one).x;
    while (x > width) x -= width;
    return painter.Fill({{left + x, top - down}, {.8f, look.size}}, look.color);
  }
  // A line longer than the field shows the part round the cursor.
  while (!before.empty() && TextSize(before, plain).x > width) {
    size_t next = 1;
    while (next < before.size() && Inside(before[next])) next++;
    before.erase(0, next);
  }
  while (!after.empty() && TextSize(before + after, plain).x > width) {
    do after.pop_back();
    while (!after.empty() && Inside(after.back()));
  }
  const float left = left_end(before + after), x = left + TextSize(before, plain).x;
  if (cursor_ != anchor_ && writing_) {
    const float from = std::max(left, masked ? left : x - TextSize(Selected(), plain).x);
    painter.Fill(Box::Between({from, -look.size * .7f}, {x, look.size * .7f}), {61, 90, 138, 200});
  }
  painter.Text(before + after, plain, {left, 0});
  if (writing_) painter.Fill({{x + .4f, 0}, {.8f, look.size * 1.2f}}, look.color);
}

}  // namespace engine
