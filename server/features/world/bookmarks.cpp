#include "server/features/world/bookmarks.h"

namespace server {

namespace {

auto FindBookmark(Game& game, uint32_t x, uint32_t y) {
  return std::ranges::find_if(game.Get<Bookmarks>().marks, [=](const PositionMark& mark) {
    return mark.nPosX1 == x && mark.nPosY2 == y;
  });
}

void ListBookmarks(Game& game, const CTS_GAMECMD_POSITION_MARK_GET_RECORD_T&) {
  const auto& marks = game.Get<Bookmarks>().marks;
  game.Reply(STC_GAMECMD_POSITION_MARK_GET_RECORD_T{}, marks);
}

void SaveBookmark(Game& game, const CTS_GAMECMD_POSITION_MARK_ADD_RECORD_T& request) {
  using Reply = STC_GAMECMD_POSITION_MARK_ADD_RECORD_T;
  constexpr size_t kMostMarks = 100, kLongestName = 128;
  if (request.szName7.size() > kLongestName) return game.Reply(Reply{Reply::RST_PROMPT_TOO_LONG});
  const PositionMark mark{request.nPosX3, request.nPosY4, request.nType5, request.nLength6,
                          request.szName7};
  auto& marks = game.Get<Bookmarks>().marks;
  if (const auto old = FindBookmark(game, mark.nPosX1, mark.nPosY2); old != marks.end()) {
    *old = mark;
  } else if (marks.size() < kMostMarks) {
    marks.insert(marks.begin(), mark);
  } else {
    return game.Reply(Reply{Reply::RST_FULL});
  }
  game.Reply(Reply{});
}

void DeleteBookmark(Game& game, const CTS_GAMECMD_POSITION_MARK_DEL_RECORD_T& request) {
  using Reply = STC_GAMECMD_POSITION_MARK_DEL_RECORD_T;
  auto& marks = game.Get<Bookmarks>().marks;
  const auto found = FindBookmark(game, request.nPosX3, request.nPosY4);
  if (found == marks.end()) return game.Reply(Reply{Reply::RST_FAIL});
  marks.erase(found);
  game.Reply(Reply{});
}

}  // namespace

void AddBookmarks(Game& game) {
  game.Keep<Bookmarks>("bookmarks");
  game.On(ListBookmarks);
  game.On(SaveBookmark);
  game.On(DeleteBookmark);
}

}  // namespace server
