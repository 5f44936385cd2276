#include "engine/world_test.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Note : public Component {
 public:
  void SetText(std::string t) {
    if (object().alive()) text = std::move(t);
  }
  void Destroyed() override {
    if (on_destroyed) on_destroyed();
  }
  std::string text;
  std::function<void()> on_destroyed;
};

TEST_F(WorldTest, FindSeesShownObjectsByTheirWholeName) {
  Object& folder = Canvas().Add("Guild");
  Object& window = Canvas().Add("Guild/GuildInfoWin");
  folder.Add("GuildInfoWin").Hide();
  EXPECT_EQ(Find("Guild/GuildInfoWin"), &window);
  EXPECT_EQ(Find("GuildInfoWin"), nullptr);

  Object& second = Canvas().Add("Guild/GuildInfoWin");
  EXPECT_EQ(Find("Guild/GuildInfoWin"), &window);  // the first one of that name
  window.Hide();
  EXPECT_EQ(Find("Guild/GuildInfoWin"), &second);
  second.Rename("Guild/Other");
  EXPECT_EQ(Find("Guild/GuildInfoWin"), nullptr);
  EXPECT_EQ(Find("Guild/Other"), &second);
  Canvas().Hide();
  EXPECT_EQ(Find("Guild/Other"), nullptr);
}

TEST_F(WorldTest, FindChildWalksParentsFirstAndSeesHiddenOnes) {
  Object& window = Canvas().Add("window");
  Object& first = window.Add("first");
  Object& deep = first.Add("icon");
  Object& icon = window.Add("icon");
  first.Hide();
  EXPECT_EQ(window.FindChild("window"), &window);
  EXPECT_EQ(window.FindChild("icon"), &deep);
  deep.Destroy();
  EXPECT_EQ(window.FindChild("icon"), &icon);
  EXPECT_EQ(window.FindChild("ico"), nullptr);
}

TEST_F(WorldTest, ComponentsAreFoundByClassHiddenOnesToo) {
  EXPECT_EQ(FindFirst<Note>(), nullptr);
  Object& first = Canvas().Add();
  first.Hide();
  Note& note = first.Add<Note>();
  Note& second = Canvas().Add().Add<Note>();
  EXPECT_EQ(FindFirst<Note>(), &note);
  first.Destroy();
  EXPECT_EQ(FindFirst<Note>(), &second);
}

TEST_F(WorldTest, DestroyedObjectsAreGoneAtOnceButTheirMemoryStaysForTheFrame) {
  Object& list = Canvas().Add("list");
  Note& row = list.Add("item00").Add<Note>();
  row.text = "mine";
  const Ref<Note> seen = row;
  const Ref<Object> object = row.object();
  list.DestroyChildren();
  EXPECT_FALSE(seen);
  EXPECT_FALSE(object);
  EXPECT_EQ(Find("item00"), nullptr);
  EXPECT_EQ(list.FindChild("item00"), nullptr);
  EXPECT_THAT(list.children(), IsEmpty());
  EXPECT_EQ(row.text, "mine");  // a window may still run after it has closed itself

  Object& again = list.Add("item00");
  EXPECT_EQ(Find("item00"), &again);
  Frame(0.1);
  EXPECT_TRUE(again.alive());
}

TEST_F(WorldTest, AComponentCanStillReadItsWidgetsWhenDestroyed) {
  Object& window = Canvas().Add("window");
  Note& part = window.Add<Note>();
  window.Add("input").Add<Note>().text = "a draft";
  const Field<Note> input = window.Child<Note>("input");
  std::string saved;
  part.on_destroyed = [&] {
    saved = input->text;
    window.Destroy();  // does nothing the second time
    EXPECT_EQ(Find("window"), nullptr);
  };
  window.Destroy();
  EXPECT_EQ(saved, "a draft");
}

TEST_F(WorldTest, AbsentWidgetsTakeEveryCallAndDoNothing) {
  Object& window = Canvas().Add("window");
  const Field<Note> absent = window.Child<Note>("title");
  EXPECT_FALSE(absent);
  absent->SetText("Hello");
  EXPECT_EQ(absent->text, "");
  absent->object().SetPosition({3, 4});
  absent->object().SetSize({3, 4});
  absent->object().Hide();
  absent->object().Add("child").Add<Note>().SetText("Hello");
  absent->Run("blink", [](std::vector<std::string>& told) -> Routine {
    told.push_back("ran");
    co_return;
  }(log));
  const Object& blank = absent->object();
  EXPECT_EQ(blank.position(), Vec3{});
  EXPECT_EQ(blank.size(), Vec{});
  EXPECT_TRUE(blank.shown());
  EXPECT_THAT(blank.children(), IsEmpty());
  EXPECT_THAT(log, IsEmpty());

  window.Add("title").Add<Note>();
  const Field<Note> title = window.Child<Note>("title");
  title->SetText("Hello");
  EXPECT_EQ(title->text, "Hello");
  title->object().Destroy();
  title->SetText("Too late");  // a closing window may still set its texts
  Frame(0.1);
  title->SetText("Much too late");
}

TEST_F(WorldTest, MovedObjectsKeepTheirPlaceWithinTheParent) {
  Object& left = Canvas().Add("left");
  Object& right = Canvas().Add("right");
  left.SetPosition({-100, 0});
  right.SetPosition({100, 0});
  Object& mark = left.Add("mark");
  mark.SetPosition({5, 6});
  const Vec before = mark.OnScreen().at;
  mark.MoveTo(right);
  EXPECT_EQ(mark.parent(), &right);
  EXPECT_EQ(mark.OnScreen().at - before, (Vec{200, 0}));
  right.MoveTo(mark);  // refused: it can't lie below itself
  EXPECT_EQ(right.parent(), &Canvas());
}

TEST_F(WorldTest, TaggedObjectsAreFoundWhileShown) {
  Object& a = Canvas().Add("a");
  Object& b = a.Add("b");
  Object& c = Canvas().Add("c");
  a.tag = b.tag = c.tag = "Global";
  c.Hide();
  EXPECT_THAT(FindTagged("Global"), ElementsAre(&a, &b));
}

}  // namespace
}  // namespace engine
