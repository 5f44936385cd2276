#include "config/load/loader.h"
#include "config/numbers.h"
#include "config/tips.h"

namespace {

Loader Optional(Loader loader) {
  loader.optional = true;
  return loader;
}

}  // namespace

std::vector<Loader> HelpLoaders() {
  return std::vector<Loader>{
      Pairs("warn_err_tips", &Tables::Warn_Err_Tips_Map, kZeroText),
      Optional(Map("cmndef", &Tables::CmnDefineMBInfo_Map, &CmnDefineMBInfo::ExcelID,
                   {{0, &CmnDefineMBInfo::ExcelID},
                    {1, &CmnDefineMBInfo::num},
                    {2, &CmnDefineMBInfo::explain, kZeroText}})),
      Map("help", &Tables::HelpInfo_Map, &HelpInfo::HelpID,
          {{0, &HelpInfo::HelpID}, {1, &HelpInfo::HelpTitle}, {2, &HelpInfo::HelpContent}}),
      List(
          "badname_ingame", &Tables::BadNameList,
          {{0, [](std::string& name, std::string_view cell) { ReadCell(cell, kZeroText, name); }}}),

      // given; LoadOrder() leaves these tables out, so the game never loads them
      Optional(Map("cmndef_float", &Tables::CmnDefineFloatMBInfo_Map,
                   &CmnDefineFloatMBInfo::ExcelID,
                   {{0, &CmnDefineFloatMBInfo::ExcelID}, {1, &CmnDefineFloatMBInfo::num}})),
      Map("instance_tips", &Tables::InstanceMBInfo_Map, &InstanceMBInfo::ExcelID,
          {{0, &InstanceMBInfo::ExcelID},
           {1, &InstanceMBInfo::mode},
           {2, &InstanceMBInfo::award},
           {3, &InstanceMBInfo::Rule1}}),
  };
}

namespace PelmCmn {

const std::string& GetWarnErrTipFromMB(int32_t tipid, const Tables& tables) {
  // The one text that may be needed before the tables are loaded.
  static const std::string net_error = "Net error,please check internet";
  static const std::string unknown = "unknown err";
  if (tipid == MB_TEXT::NET_ERR) return net_error;
  const auto found = tables.Warn_Err_Tips_Map.find(tipid);
  return found == tables.Warn_Err_Tips_Map.end() ? unknown : found->second;
}

int32_t GetCmnDefNum(uint32_t key, const Tables& tables) {
  return ToInteger<int32_t>(Find(tables.CmnDefineMBInfo_Map, key).num);
}

}  // namespace PelmCmn
