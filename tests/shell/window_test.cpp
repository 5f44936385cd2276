#include "shell/windows/window.h"

#include "shell/shell_test.h"
#include "shell/windows/depth.h"
#include "shell/windows/shortcuts.h"

namespace {

class WindowTest : public ShellTest {};

TEST_F(WindowTest, DepthsGoToTheFrontAndComeBack) {
  using namespace CommonData;
  EXPECT_EQ(GetMaxDepth(), 0);
  for (float depth = -2; depth >= -10; depth--) EXPECT_EQ(GetDepth(), depth);
  EXPECT_EQ(GetDepth(), -2) << "there is no tenth";
  EXPECT_EQ(GetMaxDepth(), 0);
  for (float depth = -2; depth >= -4; depth--) EXPECT_EQ(GetDepth(), depth);
  SubDepth(-3);
  SubDepth(-7);
  EXPECT_EQ(GetDepth(), -5);
  SubDepth(-5);
  EXPECT_EQ(GetDepth(), -5);
}

TEST_F(WindowTest, OpeningAgainBringsTheSameWindowToTheFront) {
  Object* first = PelmCmn::OpenWindow(LackVipWin::kPath);
  Object* second = PelmCmn::OpenWindow("tests/support/layouts/Castle.xml");
  EXPECT_LT(second->depth(), first->depth());
  EXPECT_EQ(PelmCmn::OpenWindow(LackVipWin::kPath), first);
  EXPECT_LT(first->depth(), second->depth());
  first->Get<LackVipWin>()->DismissPanel();
  EXPECT_EQ(CommonData::GetMaxDepth(), second->depth()) << "a depth is still taken";
  EXPECT_EQ(PelmCmn::OpenWindow("No/SuchWin"), nullptr);
}

TEST_F(WindowTest, ANewSceneBeginsAtTheFirstDepth) {
  PelmCmn::OpenWindow(LackVipWin::kPath);
  engine::build_layout = [](auto&, Object& parent) -> Object& { return parent.Add(); };
  engine::AddScene("Tiled");
  hands::Frames();
  EXPECT_EQ(CommonData::GetMaxDepth(), -2);
  engine::ReplaceScene("mainscene");
  hands::Frames();
  engine::build_layout = {};
  EXPECT_EQ(CommonData::GetMaxDepth(), 0);
}

}  // namespace
