#include "engine/layout/layout.h"

#include <algorithm>
#include <charconv>
#include <fstream>
#include <iterator>
#include <map>
#include <pugixml.hpp>
#include <string_view>

#include "engine/platform/log.h"
#include "engine/platform/resources.h"
#include "engine/scene/world.h"
#include "engine/widgets/widgets.h"

namespace engine {
namespace {

struct File {
  std::string path, text;
  pugi::xml_document document;
};
using FilePtr = std::shared_ptr<const File>;

[[noreturn]] void Fail(const File& file, ptrdiff_t offset, const std::string& what) {
  const auto end = file.text.begin() + std::clamp<ptrdiff_t>(offset, 0, std::ssize(file.text));
  throw LayoutError(file.path + ":" + std::to_string(1 + std::count(file.text.begin(), end, '\n')) +
                    ": " + what);
}

std::string PathOf(const std::string& layout) {
  return layout.ends_with(".xml") ? layout : ResourcePath("prefab/" + layout + ".xml");
}

std::map<std::string, FilePtr> loaded;

FilePtr Load(const std::string& layout) {
  const std::string path = PathOf(layout);
  if (auto i = loaded.find(path); i != loaded.end()) return i->second;
  auto file = std::make_shared<File>();
  file->path = path;
  std::ifstream in(path, std::ios::binary);
  if (!in) throw LayoutError(path + ": can't be read");
  file->text.assign(std::istreambuf_iterator<char>(in), {});
  const auto result = file->document.load_string(file->text.c_str());
  if (!result) Fail(*file, result.offset, result.description());
  return loaded[path] = file;
}

// An element whose attributes are ticked off as they are read, so that a misspelt one is noticed.
// `without`: the value if the element doesn't have the attribute.
class Element {
 public:
  Element(const FilePtr& f, pugi::xml_node n, const Element* in = nullptr)
      : file(f), node(n), outer(in) {}

  bool Has(const char* name) const { return !node.attribute(name).empty(); }
  std::string Text(const char* name, const char* without = "") {
    read_.push_back(name);
    return node.attribute(name).as_string(without);
  }
  bool Flag(const char* name, bool without = false) {
    const std::string value = Text(name, without ? "yes" : "no");
    if (value != "yes" && value != "no") Bad(name, "must be yes or no");
    return value == "yes";
  }
  // Reads at most `most` numbers, and returns how many there are.
  int Numbers(const char* name, float* out, int most) {
    const std::string value = Text(name);
    const char *at = value.data(), *end = at + value.size();
    int count = 0;
    while (at < end) {
      if (*at == ' ') {
        at++;
        continue;
      }
      float number = 0;
      const auto [next, error] = std::from_chars(at, end, number);
      if (error != std::errc() || count == most || !std::isfinite(number))
        Bad(name, "has the wrong numbers: " + value);
      out[count++] = number;
      at = next;
    }
    return count;
  }
  float Number(const char* name, float without = 0) {
    if (Numbers(name, &without, 1) == 0 && Has(name)) Bad(name, "needs a number");
    return without;
  }
  std::optional<float> MaybeNumber(const char* name) {
    return Has(name) ? std::optional(Number(name)) : (read_.push_back(name), std::nullopt);
  }
  Vec Pair(const char* name, Vec without = {}) {
    float v[2] = {without.x, without.y};
    const int count = Numbers(name, v, 2);
    return count == 1 ? Vec{v[0], v[0]} : Vec{v[0], v[1]};
  }
  Color Colour(const char* name) {
    const std::string value = Text(name);
    const auto color = FindColor(value);
    if (!color) Bad(name, "is not a colour: " + value);
    return *color;
  }
  template <class E>
  E OneOf(const char* name, std::initializer_list<std::pair<const char*, E>> choices) {
    const std::string value = Text(name);
    if (value.empty()) return choices.begin()->second;
    for (auto& [text, choice] : choices)
      if (value == text) return choice;
    Bad(name, "can't be " + value);
  }
  [[noreturn]] void Bad(const std::string& attribute, const std::string& why) const {
    Fail(*file, node.offset_debug(), attribute + " " + why);
  }
  void CheckAllRead() const {
    for (auto& attribute : node.attributes())
      if (std::ranges::find(read_, std::string_view(attribute.name())) == read_.end())
        Bad(attribute.name(), "means nothing in <" + std::string(node.name()) + ">");
  }

  const FilePtr& file;
  const pugi::xml_node node;
  const Element* const outer;  // the element that holds or uses this one

 private:
  // The attributes read so far. With a set, long lists would take half as long again to build.
  std::vector<std::string_view> read_;
};

void Build(Element& element, Object& object);
void BuildTween(Element& element, Object& object);

void BuildChildren(const Element& outer, Object& object) {
  for (auto& child : outer.node.children())
    if (child.type() == pugi::node_element) {
      Element element(outer.file, child, &outer);
      if (std::string_view(child.name()) == "tween")
        BuildTween(element, object);
      else
        Build(element, object.Add(element.Text("name")));
    }
}

Place ReadPlace(Element& e) {
  Place place;
  place.left = e.MaybeNumber("left");
  place.right = e.MaybeNumber("right");
  place.top = e.MaybeNumber("top");
  place.bottom = e.MaybeNumber("bottom");
  place.width = e.MaybeNumber("width");
  place.height = e.MaybeNumber("height");
  if (e.Has("size")) {
    const Vec size = e.Pair("size");
    place.width = size.x;
    place.height = size.y;
  }
  place.at = e.Pair("at");
  place.grow = e.Number("grow");
  return place;
}

void ReadObject(Element& e, Object& object) {
  object.place = ReadPlace(e);
  object.SetDepth(e.Number("z"));
  object.SetAlpha(e.Number("alpha", 1));
  object.SetTurn(e.Number("turn"));
  object.SetScale(e.Pair("scale", {1, 1}));
  object.clips = e.Flag("clips");
  object.tag = e.Text("tag");
  if (e.Flag("keep")) object.Keep();

  Arrangement& a = object.arrangement;
  a.gap = e.Number("gap");
  if (e.Has("pad")) {
    float pad[4];
    const int count = e.Numbers("pad", pad, 4);
    if (count == 0 || count == 3) e.Bad("pad", "needs one, two or four numbers");
    if (count == 1) pad[1] = pad[0];
    if (count < 4) pad[2] = pad[0], pad[3] = pad[1];
    std::copy_n(pad, 4, a.pad.begin());
  }
}

void AddSprite(Object& object, const std::string& art) {
  if (!art.empty()) object.Add<Sprite>().SetArt(art);
}

TextLook ReadLook(Element& e, const TextLook& usual) {
  TextLook look = usual;
  look.size = e.Number("font", usual.size);
  if (e.Has("color")) look.color = e.Colour("color");
  look.bold = !e.Flag("plain", !usual.bold);
  if (e.Has("align"))
    look.align = e.OneOf<Align>(
        "align", {{"left", Align::kLeft}, {"middle", Align::kMiddle}, {"right", Align::kRight}});
  look.shade = static_cast<uint8_t>(e.Number("shade", usual.shade));
  look.wrap = e.Flag("wrap") ? 1 : 0;  // 1: wraps at the width that the label gets
  return look;
}

Label& AddLabel(Element& e, Object& object, const TextLook& usual) {
  auto& label = object.Add<Label>();
  label.look = ReadLook(e, usual);
  label.SetText(e.Text("text"));
  return label;
}

void ReadBox(Element& e, CheckBox& box) {
  box.change = e.Text("change");
  box.tap = e.Text("tap");
  box.page = e.Text("page");
  box.keeps_state = e.Flag("locked");
  box.SetSilently(e.Flag("on"));
}

constexpr float kTextMargin = 4;  // between the text of a button or tab and its edge

using Builder = void (*)(Element&, Object&);

void BuildButton(Element& e, Object& object) {
  const std::string art = e.Text("art", "button");
  AddSprite(object, art);
  if (e.Has("text")) {
    const Color color = NamedColor(art == "button" || art == "button1" ? "dark" : "cream");
    Label& label = AddLabel(e, object, {.size = 11, .color = color, .align = Align::kMiddle});
    label.drop = -.6f;
    label.margin = kTextMargin;
  }
  auto& button = object.Add<Button>();
  button.click = e.Text("click");
  button.Enable(e.Flag("enabled", true));
}

void BuildTabs(Element& e, Object& object) {
  object.arrangement.flow = e.Flag("down") ? Flow::kColumn : Flow::kRow;
  object.Add<Tabs>().change = e.Text("change");
}

void BuildTab(Element& e, Object& object) {
  AddSprite(object, e.Text("art", "tab_off"));
  AddLabel(e, object, {.align = Align::kMiddle}).margin = kTextMargin;
  auto& tab = object.Add<Tab>();
  tab.art_on = "tab_on";
  tab.art_off = "tab_off";
  tab.in_group = true;
  ReadBox(e, tab);
}

void BuildCheck(Element& e, Object& object) {
  auto& box = object.Add<CheckBox>();
  box.art_on = e.Text("art_on", "check_on");
  box.art_off = e.Text("art_off", "check_off");
  box.in_group = e.Flag("group");
  AddSprite(object, box.art_off);
  ReadBox(e, box);
}

void BuildAnimation(Element& e, Object& object) {
  auto& sprite = object.Add<AnimatedSprite>();
  sprite.clip = e.Text("clip");
  sprite.plays = e.Flag("plays");
  sprite.rate = e.Number("rate");
  const auto clip = FindClip(sprite.clip);
  if (!clip && !sprite.clip.empty()) e.Bad("clip", "is not a clip: " + sprite.clip);
  sprite.SetArt(e.Text("art", clip ? clip->art[0].c_str() : ""));
}

template <class T>
void BuildSlider(Element& e, Object& object) {
  auto& slider = object.Add<T>();
  slider.change = e.Text("change");
  slider.SetSilently(e.Number("value"));
}

void BuildField(Element& e, Object& object) {
  auto& field = object.Add<TextField>();
  field.look = ReadLook(e, {.size = 9});
  field.hint = e.Text("hint");
  field.edit = e.Text("edit");
  field.submit = e.Text("submit");
  field.start = e.Text("start");
  field.end = e.Text("end");
  field.limit = static_cast<int>(e.Number("limit"));
  field.eager = e.Flag("eager", true);
  field.masked = e.Flag("masked");
  field.digits = e.Flag("digits");
  field.many_lines = e.Flag("lines");
  field.SetText(e.Text("text"));
  field.Enable(e.Flag("enabled", true));
}

void BuildScroll(Element& e, Object& object) {
  auto& scroll = object.Add<Scroll>();
  scroll.across = e.Flag("across");
  scroll.locked = e.Flag("locked");
  const auto fill = [](Object& o) {
    o.place.left = o.place.right = o.place.top = o.place.bottom = 0;
  };
  Object& view = object.Add();
  fill(view);
  view.clips = true;
  Object& strip = view.Add();
  fill(strip);
  BuildChildren(e, strip);
  for (auto& content : strip.children()) {
    Place& place = content->place;
    place.left = place.top = 0;
    if (scroll.across)
      place.bottom = 0;
    else
      place.right = 0;
  }
  Object& bar = object.Add();
  bar.Add<ScrollBar>();
  constexpr float kBeside = -3.5f, kBarWidth = 2;  // puts the bar in the margin, off the rows
  fill(bar);
  if (scroll.across) {
    bar.place.top.reset();
    bar.place.bottom = kBeside;
    bar.place.height = kBarWidth;
  } else {
    bar.place.left.reset();
    bar.place.right = kBeside;
    bar.place.width = kBarWidth;
  }
}

void BuildWindow(Element& e, Object& object) {
  constexpr float kWidest = 548;  // units; in a wider window, lines would be too long to follow
  Place& place = object.place;
  if (place.left && place.right && !place.width) place.width = kWidest;
  auto& frame = object.Add<WindowFrame>();
  frame.SetTitle(e.Text("title"));
  frame.dims = e.Flag("dims", true);
}

void AddCloseButton(Element& e, Object& window) {
  const std::string method = e.Text("close", "DismissPanel");
  if (method == "no") return;
  Object& close = window.Add("close");
  close.place.right = 7;
  close.place.top = 5;
  close.place.width = close.place.height = 20;
  AddSprite(close, "close");
  auto& button = close.Add<Button>();
  button.click = method;
  button.escapes = button.quick = true;
}

void BuildTween(Element& e, Object& object) {
  using Kind = Tween::Kind;
  auto& tween = TweenOf(object, e.OneOf<Kind>("kind", {{"position", Kind::kPosition},
                                                       {"scale", Kind::kScale},
                                                       {"color", Kind::kColor},
                                                       {"alpha", Kind::kAlpha}}));
  auto state = [&](const char* name, Vec3& vector, Color& color) {
    if (tween.kind() == Kind::kColor) {
      color = e.Colour(name);
      return;
    }
    float v[3] = {0, 0, object.depth()};
    if (e.Numbers(name, v, 3) == 1) v[1] = v[0];
    vector = {v[0], v[1], v[2]};
  };
  state("from", tween.from, tween.from_color);
  state("to", tween.to, tween.to_color);
  if (tween.kind() == Kind::kPosition) object.SetDepth(tween.from.z);
  tween.time = e.Number("time", .2f);
  tween.delay = e.Number("delay");
  tween.ease = e.OneOf<Ease>("ease", {{"out", Ease::kOut},
                                      {"linear", Ease::kLinear},
                                      {"in", Ease::kIn},
                                      {"inout", Ease::kInOut},
                                      {"back", Ease::kBack}});
  tween.repeat = e.OneOf<Repeat>(
      "repeat",
      {{"once", Repeat::kOnce}, {"loop", Repeat::kLoop}, {"pingpong", Repeat::kPingPong}});
  tween.end = e.Text("end");
  tween.end_forward_only = e.Flag("forward_only");
  tween.Reset();
  if (e.Flag("play")) tween.PlayForward();
  e.CheckAllRead();
}

const std::map<std::string, Builder, std::less<>>& Builders() {
  static const std::map<std::string, Builder, std::less<>> builders{
      {"panel", [](Element& e, Object& o) { AddSprite(o, e.Text("art")); }},
      {"row",
       [](Element& e, Object& o) {
         o.arrangement.flow = Flow::kRow;
         AddSprite(o, e.Text("art"));
       }},
      {"column",
       [](Element& e, Object& o) {
         o.arrangement.flow = Flow::kColumn;
         AddSprite(o, e.Text("art"));
       }},
      {"grid",
       [](Element& e, Object& o) {
         o.arrangement.flow = Flow::kGrid;
         o.arrangement.cell = e.Pair("cell");
         o.arrangement.columns = static_cast<int>(e.Number("columns"));
       }},
      {"sprite", [](Element& e, Object& o) { o.Add<Sprite>().SetArt(e.Text("art")); }},
      {"picture", [](Element& e, Object& o) { o.Add<ScenePicture>().SetArt(e.Text("art")); }},
      {"animation", BuildAnimation},
      {"tiles",
       [](Element& e, Object& o) {
         const std::string art = e.Text("art");
         o.Add<TileMap>().SetTiles({art}, 1, e.Pair("tile", ArtSize(art)));
       }},
      {"label", [](Element& e, Object& o) { AddLabel(e, o, {}); }},
      {"button", BuildButton},
      {"tabs", BuildTabs},
      {"tab", BuildTab},
      {"check", BuildCheck},
      {"slider", BuildSlider<Slider>},
      {"bar", BuildSlider<ProgressBar>},
      {"field", BuildField},
      {"scroll", BuildScroll},
      {"window", BuildWindow},
      {"camera", [](Element& e, Object& o) { o.Add<Camera>().SetSize(e.Number("view", 1)); }},
  };
  return builders;
}

}  // namespace

struct RowTemplates {
  FilePtr file;
  pugi::xml_node list;
};

namespace {

void BuildList(Element& e, Object& object) {
  const bool grid = e.Has("cell") || e.Has("columns");
  object.arrangement.flow = grid ? Flow::kGrid : e.Flag("across") ? Flow::kRow : Flow::kColumn;
  object.arrangement.cell = e.Pair("cell");
  object.arrangement.columns = static_cast<int>(e.Number("columns"));
  object.Add<List>().templates = std::make_shared<RowTemplates>(RowTemplates{e.file, e.node});
}

void Build(Element& e, Object& object) {
  const std::string tag = e.node.name();
  if (tag == "use") {  // puts another layout in this place
    const std::string layout = e.Text("layout");
    if (!HasLayout(layout)) e.Bad("layout", "doesn't exist: " + layout);
    const FilePtr file = Load(layout);
    for (const Element* user = &e; user; user = user->outer)
      if (user->file == file) e.Bad("layout", "would contain itself: " + layout);
    Element inner(file, file->document.document_element(), &e);
    inner.Text("name");
    Build(inner, object);
    // The place that uses a layout decides where it goes, and also its size if it gives one.
    const Place own = std::exchange(object.place, ReadPlace(e));
    Place& place = object.place;
    if (!place.width && !(place.left && place.right)) place.width = own.width;
    if (!place.height && !(place.top && place.bottom)) place.height = own.height;
    object.Show(e.Flag("shown", true));
    e.Text("name");
    return e.CheckAllRead();
  }

  ReadObject(e, object);
  if (e.Has("class")) {
    const std::string name = e.Text("class");
    const Class* known = FindClass(name);
    if (!known) e.Bad("class", "is unknown: " + name);
    object.Attach(known->make(), known);
  }
  if (tag == "list") {
    BuildList(e, object);
  } else {
    auto builder = Builders().find(tag);
    if (builder == Builders().end()) e.Bad("<" + tag + ">", "is not a layout element");
    builder->second(e, object);
  }
  // Elements other than buttons can be made to take taps too.
  if (tag != "button" && e.Has("click")) object.Add<Button>().click = e.Text("click");
  if (auto* button = object.Get<Button>()) {
    button->escapes = e.Flag("escape");
    button->quick = e.Flag("quick");
  }
  e.Text("name");
  const bool shown = e.Flag("shown", true);
  if (tag == "window") e.Text("close");
  e.CheckAllRead();

  if (tag != "list" && tag != "scroll") BuildChildren(e, object);
  if (tag == "window") AddCloseButton(e, object);
  object.Show(shown);
}

void BindAll(Object& object) {
  for (auto& part : object.parts()) {
    part->BindFields(object);
    if (const Class* known = FindClass(typeid(*part)))
      for (auto& [name, field] : known->fields)
        if (!field(*part).bound())
          Log(known->name + " finds no fitting " + name + " in its layout");
  }
  for (auto& child : object.children()) BindAll(*child);
}

Object& BuildElement(Element& element, Object& parent, const std::string& name) {
  const DelayedCreation until_built;
  Object& object = parent.Add(name);
  try {
    Build(element, object);
  } catch (...) {
    object.Destroy();
    throw;
  }
  BindAll(object);
  return object;
}

}  // namespace

bool HasLayout(const std::string& layout) {
  const std::string path = PathOf(layout);
  return loaded.contains(path) || std::ifstream(path).good();
}

Object& BuildLayout(const std::string& layout, Object& parent, const std::string& name) {
  const FilePtr file = Load(layout);
  Element element(file, file->document.document_element());
  const std::string own = element.Text("name");
  return BuildElement(element, parent, name.empty() ? own : name);
}

Object& List::AddRow(std::string name, std::string_view kind) {
  if (!alive() || !templates) return Blank<Object>();
  for (auto& node : templates->list.children()) {
    if (node.type() != pugi::node_element) continue;
    if (!kind.empty() && kind != node.attribute("name").value()) continue;
    Element element(templates->file, node);
    element.Text("name");
    return BuildElement(element, object(), name);
  }
  return Blank<Object>();
}

void List::AddOneOfEach() {
  if (!alive() || !templates) return;
  for (auto& node : templates->list.children())
    if (node.type() == pugi::node_element) {
      Element element(templates->file, node);
      BuildElement(element, object(), element.Text("name"));
    }
}

void List::Clear() {
  if (alive()) object().DestroyChildren();
}

}  // namespace engine
