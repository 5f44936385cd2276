#include "shell/format/players.h"

#include "config/tips.h"
#include "net/text.h"

std::string Written(Body text) { return engine::EscapeMarkup(DataConvert::BytesToStr(text)); }

void ShowLastSeen(engine::Label& label, uint32_t seconds) {
  constexpr int32_t kDay = 86400;
  const auto away = static_cast<int32_t>(seconds);  // a login "in the future" counts as today's
  const int32_t tip = away <= kDay        ? MB_TEXT::HOURS_24
                      : away <= 7 * kDay  ? MB_TEXT::XX_DAY_AGO
                      : away <= 30 * kDay ? MB_TEXT::ONE_WEEK_AGO
                                          : MB_TEXT::ONE_MONTH_AGO;
  label.SetText(PelmCmn::FormatTip(tip, away / kDay));
  label.SetColor(away <= kDay ? "green" : "pale");
}
