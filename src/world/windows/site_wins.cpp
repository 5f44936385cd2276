#include "world/windows/site_wins.h"

#include "config/count_text.h"
#include "config/labels.h"
#include "config/numbers.h"
#include "config/tables/world_tables.h"
#include "config/tips.h"
#include "march/march_manager.h"
#include "protocol/world.h"
#include "shell/format/icons.h"
#include "shell/parts/buttons.h"
#include "world/site_rules.h"
#include "world/tile_cache.h"

void SiteWin::ShowSite(MapPlace place, ShortMarch look, bool own, int32_t description) {
  ShowTarget(place.x, place.y, title_label->text(), look);
  position_label->SetText(TargetText());
  desc_label->SetText(PelmCmn::GetWarnErrTipFromMB(description));
  EnableButton(*detect_btn, !own, "button2");
  EnableButton(*attack_btn, !own);
}

void WorldResInfoWin::InitialData(const TiledResEntry& rescard) {
  now_entry = rescard;
  title_label->SetText(SiteTitle(rescard.nType, rescard.nLevel));
  site_picture->SetArt(SitePicture(rescard.nType));
  const auto yield = ToInteger<uint32_t>(SiteYieldPerHour(rescard.nType, rescard.nLevel));
  production_icon->SetArt(PelmCmn::GetResIconName(rescard.nType));
  production_label->SetText(
      PelmCmn::GetResName(rescard.nType) + " " +
      PelmCmn::FormatTip(MB_TEXT::WORLD_RES_PRODUCTION, PelmCmn::GetNumStr(yield)));
  const bool own = rescard.Occupy == WorldResSimpleInfo::state_occupy_self;
  ShowSite({rescard.nPosX, rescard.nPosY}, ShortMarch::kWhite, own,
           own ? MB_TEXT::RES_OCCUPY_YOURSELF : MB_TEXT::RES_NO_OCCUPY_DESC);
}

bool WorldResInfoWin::ShowAsOnMap(int32_t x, int32_t y) {
  const TiledResEntry* const site = TiledStorgeCacheData::instance().GetResCity(x, y);
  if (site) InitialData(*site);
  return site;
}

void WorldResInfoWin::DetectRes() { AskToScout(ScoutingPrice(now_entry.nLevel), SureDetectRes); }

void WorldResInfoWin::SureDetectRes(MapPlace tile) {
  MarchManager::instance().DetectWorldRes(tile.x, tile.y);
}

void WorldCrystalMineInfoWin::InitialData(const TiledOtherEntry& crystal_card) {
  now_entry = crystal_card;
  const CrystalMineInfo& mine = PelmCmn::GetCrystalMineInfo(crystal_card.nExtData1);
  if (crystal_card.nType == ExtTileUnit::type_diamond_ore)
    title_label->SetText(FormatText("{0}(Lv {1})",
                                    PelmCmn::GetWarnErrTipFromMB(MB_TEXT::CRYSTAL_MINE),
                                    crystal_card.nExtData1));
  production_label->SetText(
      PelmCmn::GetWarnErrTipFromMB(MB_TEXT::OUTPUT_TITLE) + " " +
      PelmCmn::FormatTip(MB_TEXT::PRODUCT_MINUTE, PelmCmn::GetNumStr(mine.Production)));
  capacity_label->SetText(PelmCmn::GetNumStr(mine.Capcity));
  const bool own = crystal_card.nExtData2 == 1;
  ShowSite({crystal_card.nPosX, crystal_card.nPosY}, ShortMarch::kPlain, own,
           own ? MB_TEXT::HAVE_OCCUPY_CRYSTAL_MINE : MB_TEXT::CRYSTAL_MINE_DESC);
}

bool WorldCrystalMineInfoWin::ShowAsOnMap(int32_t x, int32_t y) {
  const TiledOtherEntry* const mine = TiledStorgeCacheData::instance().GetOtherTile(x, y);
  if (!mine || mine->nType != now_entry.nType) return false;
  InitialData(*mine);
  return true;
}

void WorldCrystalMineInfoWin::DetectRes() {
  AskToScout(PelmCmn::GetCrystalMineInfo(now_entry.nExtData1).DetectGold, SureDetectRes);
}

void WorldCrystalMineInfoWin::SureDetectRes(MapPlace tile) {
  MarchManager::instance().DetectCrystalMine(tile.x, tile.y);
}
