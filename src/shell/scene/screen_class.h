// What kind of screen this is, for the few places that look different on tablets or very wide
// phones. Layouts don't need it: they are anchored to the edges and share the space between them.
#pragma once
#include <cstdint>
#include <string>

inline namespace CMNCMD {

namespace DEVICE_TYPE {
enum Type : int32_t { IPHONE = 1, IPAD = 2 };
}
namespace IPHONE_TYPE {  // how much wider than 3:2 the screen is
enum Type : int32_t { IPHONE = 1, IPHONE5 = 2, ANDROIDPHONE = 3, IPHONEX = 4 };
}

}  // namespace CMNCMD

namespace DeviceUtils {

// `ratio` is the width divided by the height.
DEVICE_TYPE::Type GetAndroidModel(float ratio);
IPHONE_TYPE::Type GetAndroidType(float ratio);
int32_t SideOffset(float ratio);  // given; units on each side beyond 480; 0 up to 3:2

// Apple's devices are told apart by the name of their hardware, where the platform gives one.
enum class IphoneModel { iPhone5, iPhoneOther, iPod5Gen, iPodOther, iPad, Unknown };
inline std::string _modelString;
IphoneModel GetIphoneModel();

}  // namespace DeviceUtils

namespace PelmCmn {

// For the screen's present size.
DEVICE_TYPE::Type GetDeviceType();
IPHONE_TYPE::Type GetIphoneType();
bool IsIphoneX();  // given; very wide

}  // namespace PelmCmn
