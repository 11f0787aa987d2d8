// What the plug-in tells of itself.
#pragma once

#include <QStringView>

inline constexpr QStringView InfoWersji = u"CompanyName=Velmor Software\n"
                                          u"ProductName=ZorvanMS\n"
                                          u"InternalName=ZorvanMS\n"
                                          u"FileDescription=ZorvanMS\n"
                                          u"Comments=Automatyczne zamykanie specyfikacji w Brendol\n"
                                          u"FileVersion=5.0.0.0\n"
                                          u"ProductVersion=4.0.0.0\n"
                                          u"Applications=TarvexMS\n"
                                          u"QVPlugVersion=07\n";
