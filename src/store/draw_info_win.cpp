#include "store/draw_info_win.h"

#include "config/tables/event_tables.h"
#include "config/tables/store_tables.h"
#include "config/tips.h"
#include "engine/platform/chance.h"
#include "items/items_manager.h"
#include "protocol/enums.h"
#include "quests/events/vevuru_zovivi_manager.h"
#include "shell/format/icons.h"
#include "shell/parts/spend.h"
#include "shell/scene/sound_manager.h"
#include "shell/windows/notices.h"

namespace {

constexpr size_t kMiddleBox = 4;
constexpr float kPrizeAbovePlate = 5.5f, kClosedScale = 1.4f;

Vec PlaceOfBox(size_t box) {
  return {static_cast<float>(box % 3) * 90 - 90, static_cast<float>(box / 3) * -55};
}

std::string PrizeName(const LotteryUnit& prize) {
  if (prize.nAwardType2 == lottery_award_item) return PelmCmn::GetItemInfo(prize.nAwardID3).Name;
  if (prize.nAwardType2 == lottery_award_equipment)
    return PelmCmn::GetEquipDesc(prize.nAwardID3).Name;
  return "";
}

uint32_t DrawPoints() { return ItemsManager::instance().GetItem(ItemExcelID::DRAW_POINT).nNum2; }

}  // namespace

// ---- a box

void DrawItem::PlacePicture(float scale, float y) {
  engine::TweenOf(*picture, Tween::Kind::kScale).Switch(false);
  picture->SetScale({scale, scale});
  picture->SetPosition(Vec{0, y});
}

void DrawItem::InitialData(const LotteryUnit& unit) {
  can_draw = false;
  bg->SetArt(PelmCmn::GetIconNameFromLotteryUnit(unit));
  name_label->SetText(PrizeName(unit));
  plate->Show();
  PlacePicture(1, kPrizeAbovePlate);
}

void DrawItem::MoveCenter(Vec position, uint32_t draw_type) {
  now_type = draw_type;
  plate->Hide();
  engine::BeginMove(object(), position, .8f, engine::Ease::kInOut,
                    [this](Tween& anim) { MoveCenterFinish(anim); });
}

void DrawItem::MoveCenterFinish(Tween& anim) {
  bg->SetArt(FormatText("draw_box{0}", now_type));
  PlacePicture(kClosedScale, 0);
  anim.on_end = [this](Tween&) { AnimFinish(); };
  anim.PlayBackward();
}

void DrawItem::AnimFinish() {
  can_draw = true;
  const float breath = kClosedScale * 1.08f;
  engine::BeginScale(*picture, {breath, breath}, .6f, engine::Ease::kInOut).repeat =
      engine::Repeat::kPingPong;
  if (auto* window = object().Above<DrawInfoWin>()) window->font_prompt->Show();
}

void DrawItem::StartDraw() {
  auto* const window = object().Above<DrawInfoWin>();
  if (can_draw && window) window->Pick(*this);
}

void DrawItem::Open() {
  can_draw = false;
  bg->SetArt(FormatText("draw_box{0}_open", now_type));
  glow->Show();
  PlacePicture(1, 0);
  engine::BeginScale(*picture, {kClosedScale, kClosedScale}, .3f, engine::Ease::kBack);
}

// ---- the window

uint32_t DrawInfoWin::Price() const {
  const LotteryMBInfo& lottery = PelmCmn::GetLotteryInfo(Type());
  return ForDiamonds() ? lottery.DiamondPrice : lottery.DrawPointNum;
}

const DrawManager::Pool& DrawInfoWin::Prizes() const {
  const DrawManager& manager = DrawManager::instance();
  return ForDiamonds() ? manager.spend_lottery_array : manager.free_lottery_array;
}

void DrawInfoWin::GetDrawLottery() {
  free_draw_obj->Hide();
  spend_draw_obj->Hide();
  DrawManager::instance().GetDrawLottery(DrawType::NORMAL_DRAW);
  DrawManager::instance().GetDrawLottery(DrawType::HIGH_DRAW);
}

void DrawInfoWin::RereshUI() {
  got_item->Hide();
  GetDrawLottery();
}

// Asks for the prizes again after a draw, as they may have changed, and if their reply was lost.
void DrawInfoWin::ChangePanel() {
  const bool none = Prizes().front().nAwardType2 == 0;
  got_item->shown() || none ? RereshUI() : InitialData();
}

void DrawInfoWin::InitialData() {
  const bool spend = ForDiamonds();
  free_draw_obj->Show(!spend);
  spend_draw_obj->Show(spend);
  (spend ? spend_draw_desc : free_draw_desc)
      ->SetText(
          PelmCmn::FormatTip(spend ? MB_TEXT::SPEND_DRAW_DESC : MB_TEXT::FREE_DRAW_DESC, Price()));
  ShowDevelopPoints(*(spend ? spend_develop_point_obj : free_develop_point_obj),
                    *(spend ? spend_develop_point_label : free_develop_point_label),
                    VEVURUZOVIVI_EVENT_TYPE::LOTTERY,
                    static_cast<float>(PelmCmn::GetLotteryInfo(Type()).DevelopPoint));
  lottery_icon->SetArt(FormatText("draw_box{0}", Type()));
  price_icon->SetArt(spend ? "i_diamond" : "draw_point");
  price_label->SetText(std::to_string(Price()));
  InitialBoxes(*(spend ? spend_box_obj : free_box_obj));
  start_btn->Show();
  font_prompt->Hide();
  got_item->Hide();
  RefreshRes();
}

void DrawInfoWin::InitialBoxes(List& board) {
  free_box_obj->Clear();
  spend_box_obj->Clear();
  board.object().arrangement.flow = engine::Flow::kFree;
  boxes_.clear();
  for (const LotteryUnit& prize : Prizes()) {
    DrawItem& box = board.Row<DrawItem>(FormatText("item{0:D2}", boxes_.size()));
    box.object().SetPosition(PlaceOfBox(boxes_.size()));
    box.InitialData(prize);
    boxes_.emplace_back(box);
  }
}

void DrawInfoWin::RefreshRes() { point_label->SetText(std::to_string(DrawPoints())); }

void DrawInfoWin::StartDraw() {
  const auto shuffle = [this] {
    start_btn->Hide();
    for (const Ref<DrawItem>& box : boxes_)
      if (box) box->MoveCenter(PlaceOfBox(kMiddleBox), Type());
  };
  if (ForDiamonds()) return Spend(Price(), shuffle);
  if (DrawPoints() >= Price()) return shuffle();
  WarnWithTip(MB_TEXT::DRAW_POINT_NOT_ENOUGH);
}

void DrawInfoWin::Pick(DrawItem& box) {
  select_obj = box;
  DrawManager::instance().ReqDraw(Type());
}

void DrawInfoWin::ShowDrawResult(const STC_GAMECMD_DRAW_LOTTERY_T& record) {
  SoundManager::PlayDrawMusic();
  const LotteryUnit prize{record.nAwardChanceType2, record.nAwardType3, record.nAwardID4};
  const std::string name = PrizeName(prize);
  got_item_bg->SetArt(PelmCmn::GetIconNameFromLotteryUnit(prize));
  got_item_name->SetText(name.empty() ? "" : PelmCmn::FormatTip(MB_TEXT::DRAW_RESULT, name));
  if (select_obj) {
    ShowOtherPrizes(prize.nChanceType1);
    select_obj->Open();
  }
  start_btn->Hide();
  font_prompt->Hide();
  got_item->Show();
  got_tween->Reset();
  got_tween->PlayForward();
  RefreshRes();
}

// Spreads the other prizes over the other boxes at random: the server has only drawn the one won.
void DrawInfoWin::ShowOtherPrizes(uint32_t won_chance_type) {
  std::vector<LotteryUnit> others(Prizes().begin(), Prizes().end());
  const auto won = std::ranges::find(others, won_chance_type, &LotteryUnit::nChanceType1);
  if (won != others.end()) others.erase(won);
  std::ranges::shuffle(others, engine::Chance());
  auto next = others.begin();
  for (const Ref<DrawItem>& box : boxes_) {
    if (!box || box.get() == select_obj.get()) continue;
    box->InitialData(*next++);
    box->object().SetAlpha(0);
    engine::BeginFade(box->object(), .6f, .4f);
  }
}
