// How numbers and times read, what may be typed, and which picture stands for what.
#include "shell/format/format.h"

#include "config/switches.h"
#include "config/tables/tables.h"
#include "config/tips.h"
#include "engine/platform/platform.h"
#include "shell/format/icons.h"
#include "shell/format/input_rules.h"
#include "shell/format/shown_time.h"
#include "shell/scene/screen_class.h"
#include "shell/shell_test.h"

namespace {

using namespace PelmCmn;

class FormatTest : public ShellTest {};

TEST_F(FormatTest, Counts) {
  // Below 100 of a unit the text keeps three significant digits, rounded half up and without
  // trailing zeros: 1005 is 1.005K and reads 1.01K. From 100 units on the fraction is cut, so
  // 999999 stays 999K instead of becoming 1000K.
  const std::pair<uint32_t, const char*> counts[] = {{0, "0"},
                                                     {999, "999"},
                                                     {1000, "1K"},
                                                     {1001, "1K"},
                                                     {1005, "1.01K"},
                                                     {1050, "1.05K"},
                                                     {1234, "1.23K"},
                                                     {1235, "1.24K"},
                                                     {1500, "1.5K"},
                                                     {1999, "2K"},
                                                     {9999, "10K"},
                                                     {10049, "10K"},
                                                     {10050, "10.1K"},
                                                     {12345, "12.3K"},
                                                     {99950, "100K"},
                                                     {123456, "123K"},
                                                     {999999, "999K"},
                                                     {1000000, "1M"},
                                                     {1000001, "1M"},
                                                     {1250000, "1.25M"},
                                                     {12345678, "12.3M"},
                                                     {123456789, "123M"},
                                                     {4294967295, "4294M"}};
  for (auto [count, text] : counts) EXPECT_EQ(GetNumStr(count), text) << count;
  // A signed argument picks another overload, which puts a plus before zero and above and wraps a
  // negative in a red colour tag.
  EXPECT_EQ(GetNumStr(-1500), "[FF0000]-1.5K[-]");
  EXPECT_EQ(GetNumStr(0), "+0");
  EXPECT_EQ(GetNumStr(250), "+250");
  // The smallest int32_t has no positive counterpart in its own type, so negating it there would
  // overflow; its size, 2147483648, is cut to 2147M.
  EXPECT_EQ(GetNumStr(std::numeric_limits<int32_t>::min()), "[FF0000]-2147M[-]");
  EXPECT_EQ(GetNumStr(std::string("-5")), "0");
}

TEST_F(FormatTest, Durations) {
  struct Case {
    int32_t s;
    const char *compact, *full, *simple, *two;
  };
  // The compact form skips units that are zero, so 3601 reads 1h1s and 0 reads as nothing. The
  // full form keeps the zeros but drops the seconds once there are days: 90061 is 1d1h1m. The
  // simple form has no seconds and lifts 1 to 59 seconds to 1m, yet cuts 119 to 1m. The last form
  // stops after two units. Below zero, only the full form shows the number.
  const Case cases[] = {{0, "", "0s", "0m", "0m"},
                        {1, "1s", "1s", "1m", "1m"},
                        {59, "59s", "59s", "1m", "1m"},
                        {60, "1m", "1m0s", "1m", "1m"},
                        {119, "1m59s", "1m59s", "1m", "1m"},
                        {3599, "59m59s", "59m59s", "59m", "59m"},
                        {3600, "1h", "1h0m0s", "1h0m", "1h0m"},
                        {3601, "1h1s", "1h0m1s", "1h0m", "1h0m"},
                        {86399, "23h59m59s", "23h59m59s", "23h59m", "23h59m"},
                        {86400, "1d", "1d0h0m", "1d0h0m", "1d0h"},
                        {86460, "1d1m", "1d0h1m", "1d0h1m", "1d0h"},
                        {90061, "1d1h1m1s", "1d1h1m", "1d1h1m", "1d1h"},
                        {-5, "", "-5s", "0m", "0m"}};
  for (const Case& c : cases) {
    EXPECT_EQ(GetTimeStrFromSec(c.s), c.compact) << c.s;
    EXPECT_EQ(GetFullTimeStrFromSec(c.s), c.full) << c.s;
    EXPECT_EQ(GetSmpTimeStrFromSec(c.s), c.simple) << c.s;
    EXPECT_EQ(GetTwoNumTimeStrFromSec(c.s), c.two) << c.s;
  }
}

TEST_F(FormatTest, Pages) {
  // Pages are rounded up and there is at least one, even for an empty list. A page size of zero
  // also gives 1 instead of a division by zero.
  EXPECT_EQ(GetPageNum(0, 10), 1);
  EXPECT_EQ(GetPageNum(10, 10), 1);
  EXPECT_EQ(GetPageNum(11, 10), 2);
  EXPECT_EQ(GetPageNum(5, 0), 1);
}

TEST_F(FormatTest, TheFirstFaultInAnInputIsReported) {
  // Returns nothing for accepted input, otherwise the text of the warning that the check opened.
  // The window is destroyed after reading so that the next call finds its own.
  const auto told = [](bool accepted) -> std::string {
    if (accepted) return "";
    hands::Pass(.3);
    const std::string text = hands::TextOf("pop_text");
    engine::Find("PopWindow/PopWarnWin")->Destroy();
    return text;
  };
  const auto tip = [](int32_t number) { return GetWarnErrTipFromMB(number); };
  // One character but two bytes in UTF-8. With it the mail limit proves to be 32 bytes: the sign
  // and 31 letters fit, while the sign, 30 letters and this are 32 characters but 33 bytes.
  const std::string umlaut = "\xc3\xa4";

  EXPECT_EQ(told(CheckMailFormat("@")), "");
  EXPECT_EQ(told(CheckMailFormat("name.example")), tip(MB_TEXT::MAIL_ADDRESS_WRONG));
  EXPECT_EQ(told(CheckMailFormat("@" + std::string(31, 'a'))), "");
  EXPECT_EQ(told(CheckMailFormat("@" + std::string(30, 'a') + umlaut)),
            tip(MB_TEXT::MAIL_ACCOUNT_TOO_LONG));

  // Too short is reported before a forbidden character, and that before too long. So ab!c is only
  // called short, and 24 letters with an exclamation mark are blamed for the mark, not the length.
  EXPECT_EQ(told(CheckPassFormat("abc")), tip(MB_TEXT::PASS_TOO_SHORT));
  EXPECT_EQ(told(CheckPassFormat("ab!c")), tip(MB_TEXT::PASS_TOO_SHORT));
  EXPECT_EQ(told(CheckPassFormat("abcde" + umlaut)), tip(MB_TEXT::PASS_ISONLY_NUM_LETTER));
  EXPECT_EQ(told(CheckPassFormat(std::string(21, 'a'))), tip(MB_TEXT::PASS_TOO_LONG));
  EXPECT_EQ(told(CheckPassFormat(std::string(24, 'a') + "!")),
            tip(MB_TEXT::PASS_ISONLY_NUM_LETTER));
  EXPECT_EQ(told(CheckPassFormat(std::string(20, 'a'))), "");
  EXPECT_EQ(told(CheckPassFormat("abc123")), "");
}

TEST_F(FormatTest, Icons) {
  EXPECT_EQ(GetIconFromSoldierID(3, 2), "soldier3_2");
  EXPECT_EQ(GetVPLevelIconName(999, 1), "soldier1_1");
  // Numbers below 1 fall back to the first picture, so a ruler is drawn in any case.
  EXPECT_EQ(GetCharPicName(0), "ruler1");
  EXPECT_EQ(GetCharIconName(-3), "junzhu1");
  EXPECT_EQ(GetCharSmpIconName(7), "head7");
  EXPECT_EQ(GetTroopIconFromID(0), "transparent");
  EXPECT_EQ(GetTroopIconFromID(5), "troop5");
  EXPECT_EQ(GetTroopIconFromID(6), "transparent");
  EXPECT_EQ(GetBuildingIcon(5), "transparent");
  EXPECT_EQ(GetBuildingIcon(9), "mechplant");
  EXPECT_EQ(GetBuildingIcon(102), "siliconrefinery");
  EXPECT_EQ(GetBuildingIcon(200), "mint");
  EXPECT_EQ(GetPropertyIconName(6), "accurate_icon");
  EXPECT_EQ(GetPropertyIconName(7), "transparent");
  EXPECT_EQ(GetIconNameFromLootUnit({12, 0, 1}), "dragon_medal");
  EXPECT_EQ(GetIconNameFromLootUnit({13, 0, 1}), "transparent");
  // A number without a picture gives the name of a transparent one, but an item missing from the
  // tables gives an empty name.
  EXPECT_EQ(GetIconNameFromLootUnit({6, 1, 1}), "") << "an item that the tables lack";
  EXPECT_EQ(GetIconNameByTypeID(4, 4), "goldicon");
}

TEST(ScreenClass, DependsOnWidthToHeight) {
  using namespace DeviceUtils;
  struct Case {
    float width, height;
    int device, shape, offset;
  };
  // The pairs lie close to each border between shapes: 1.5 and 1.501, 1.772 and 1.773, 1.778 and
  // 1.8. The offsets follow 160 * (ratio - 1.5), cut to a whole number and not below zero: 2400 by
  // 1080 is 2.222, which gives 115.55 and so 115.
  const Case cases[] = {{1024, 768, 2, 1, 0},    {1334, 1000, 1, 1, 0},   {960, 640, 1, 1, 0},
                        {1501, 1000, 1, 3, 0},   {1280, 800, 1, 3, 16},   {1280, 768, 1, 3, 26},
                        {1772, 1000, 1, 3, 43},  {1773, 1000, 1, 2, 43},  {1920, 1080, 1, 2, 44},
                        {1800, 1000, 1, 4, 48},  {2160, 1080, 1, 4, 80},  {2100, 1000, 1, 4, 96},
                        {2159, 1000, 1, 4, 105}, {2436, 1125, 1, 4, 106}, {2400, 1080, 1, 4, 115}};
  for (const Case& c : cases) {
    const float ratio = c.width / c.height;
    EXPECT_EQ(GetAndroidModel(ratio), c.device) << c.width;
    EXPECT_EQ(GetAndroidType(ratio), c.shape) << c.width;
    EXPECT_EQ(SideOffset(ratio), c.offset) << c.width;
  }
}

TEST_F(FormatTest, ApplesDevicesAreKnownByTheirModel) {
  struct Case {
    const char* model;
    int device, shape;
  };
  const Case cases[] = {{"iPhone4,1", 1, 1}, {"iPhone5,2", 1, 2}, {"iPod4,1", 1, 1},
                        {"iPod5,1", 1, 2},   {"iPad3,1", 2, 1},   {"", 1, 1}};
  // By its ratio a 16:9 screen would be shape 2, as in the table of the test above, so shape 1 for
  // iPhone4,1 can only come from the model.
  engine::SetRunsOn(engine::Device::kIphone);  // with a screen of 16:9
  for (const Case& c : cases) {
    DeviceUtils::_modelString = c.model;
    EXPECT_EQ(GetDeviceType(), c.device) << c.model;
    EXPECT_EQ(GetIphoneType(), c.shape) << c.model;
  }
  engine::SetRunsOn(engine::Device::kAndroid);
}

TEST_F(FormatTest, TimesFollowTheServersZone) {
  using namespace DataConvert;
  const uint32_t time = 86400 + 3600 + 60 + 1;
  EXPECT_EQ(TimeIntToStr(time), "1970/01/02 01:01:01");
  EXPECT_EQ(TimeIntToSMPStr(time), "01/02 01:01");
  EXPECT_EQ(WorldTimeIntStr(time), "01:01");

  // The assignment yields the field itself, so zone refers to the table's own number and later
  // changes to it take effect at once. Zone 1 reads eight hours earlier than zone 0, zone 2 eight
  // hours later.
  float& zone = CommonMB::tables.CmnDefineMBInfo_Map[CMN_DEF::TIME_ZONE].num = 1;
  EXPECT_EQ(TimeIntToStr(time), "1970/01/01 17:01:01");
  // Eight hours before zero wraps around in 32 unsigned bits, to 4294938496 seconds, which is in
  // 2106.
  EXPECT_EQ(TimeIntToStr(0), "2106/02/06 22:28:16");
  zone = 2;
  EXPECT_EQ(TimeIntToStr(time), "1970/01/02 09:01:01");
  TimeOffset = -3600;
  EXPECT_EQ(TimeIntToStr(time), "1970/01/02 08:01:01");
  zone = 0;
}

}  // namespace
