#include "shell/scene/screen_class.h"

#include "engine/draw/painter.h"
#include "engine/platform/platform.h"

namespace DeviceUtils {

DEVICE_TYPE::Type GetAndroidModel(float ratio) {
  return ratio >= 1.334f ? DEVICE_TYPE::IPHONE : DEVICE_TYPE::IPAD;
}

IPHONE_TYPE::Type GetAndroidType(float ratio) {
  if (ratio >= 1.8f) return IPHONE_TYPE::IPHONEX;
  if (ratio >= 1.773f) return IPHONE_TYPE::IPHONE5;
  return ratio > 1.5f ? IPHONE_TYPE::ANDROIDPHONE : IPHONE_TYPE::IPHONE;
}

int32_t SideOffset(float ratio) {
  if (GetAndroidType(ratio) == IPHONE_TYPE::IPHONE) return 0;
  return static_cast<int32_t>((ratio * 320 - 480) * .5f);
}

IphoneModel GetIphoneModel() {
  using enum IphoneModel;
  static constexpr std::pair<const char*, IphoneModel> kBeginnings[] = {
      {"iPhone3", iPhoneOther}, {"iPhone4", iPhoneOther}, {"iPhone", iPhone5}, {"iPod3", iPodOther},
      {"iPod4", iPodOther},     {"iPod", iPod5Gen},       {"iPad", iPad}};
  for (const auto& [beginning, model] : kBeginnings)
    if (_modelString.starts_with(beginning)) return model;
  return Unknown;
}

}  // namespace DeviceUtils

namespace PelmCmn {
namespace {

float RatioNow() {
  const engine::Vec pixels = engine::ScreenPixels();
  return pixels.x / pixels.y;
}

// Whether the screen's shape tells the kind of device. Elsewhere it counts as an ordinary phone.
bool Measured() {
  return engine::RunsOn() == engine::Device::kAndroid ||
         engine::RunsOn() == engine::Device::kDevelopment;
}

using DeviceUtils::IphoneModel;

bool Is(IphoneModel model) {
  return engine::RunsOn() == engine::Device::kIphone && DeviceUtils::GetIphoneModel() == model;
}

}  // namespace

DEVICE_TYPE::Type GetDeviceType() {
  if (Is(IphoneModel::iPad)) return DEVICE_TYPE::IPAD;
  return Measured() ? DeviceUtils::GetAndroidModel(RatioNow()) : DEVICE_TYPE::IPHONE;
}

IPHONE_TYPE::Type GetIphoneType() {
  const bool measured = Measured() || Is(IphoneModel::iPhone5) || Is(IphoneModel::iPod5Gen);
  return measured ? DeviceUtils::GetAndroidType(RatioNow()) : IPHONE_TYPE::IPHONE;
}

bool IsIphoneX() { return RatioNow() >= 2.16f; }

}  // namespace PelmCmn
