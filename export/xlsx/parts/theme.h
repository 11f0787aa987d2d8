// xl/theme/theme1.xml. A new workbook has none: these classes carry the theme of one that was read through a save.
// Their names shorten the paths of their elements, and elements of one shape share the class of the first.
#pragma once

#include "base/model/lists/lists.h"

// Holds a colour that the operating system supplies: val is the name of the system colour, such as
// windowText, and lastClr the hex value it had when last looked up. Both are text, so a reader of
// lastClr has to parse it.
class TAThElemAClrSchADk1ASysClr : public TObiekt {
    KLASA(TAThElemAClrSchADk1ASysClr, TObiekt);
    POLE(0, val, TPoleString, .atrybut = true);
    POLE(1, lastClr, TPoleString, .atrybut = true);
};

class TAThElemAClrSchADk1 : public TObiekt {
    KLASA(TAThElemAClrSchADk1, TObiekt);
    PODOBIEKT(0, sysClr, TAThElemAClrSchADk1ASysClr, .xml = u"a:sysClr");
};

// Has the same two attributes as the class behind dk1 but is a type of its own, so a change made
// to one does not reach the other.
class TAThElemAClrSchALt1ASysClr : public TObiekt {
    KLASA(TAThElemAClrSchALt1ASysClr, TObiekt);
    POLE(0, val, TPoleString, .atrybut = true);
    POLE(1, lastClr, TPoleString, .atrybut = true);
};

class TAThElemAClrSchALt1 : public TObiekt {
    KLASA(TAThElemAClrSchALt1, TObiekt);
    PODOBIEKT(0, sysClr, TAThElemAClrSchALt1ASysClr, .xml = u"a:sysClr");
};

// Wraps one whole number. DrawingML counts these percentages in thousandths, so a tint of 50000
// means 50%. The class serves tint, satMod, lumMod and alpha in several kinds of colour, and a
// change here reaches them all.
class TAThElemAFmtSchAFillStLstAGrFillAGsLstAGsASchClrATint : public TObiekt {
    KLASA(TAThElemAFmtSchAFillStLstAGrFillAGsLstAGsASchClrATint, TObiekt);
    POLE(0, val, TPoleInteger, .atrybut = true);
};

// Used for more than srgbClr: the schemeClr of a solid fill and the prstDash of a line share it.
// So val may be a hex colour such as 4F81BD, a scheme colour such as phClr, or a dash name such as
// solid. Code that handles this class must know which element it came from.
class TAThElemAClrSchADk2ASrgbClr : public TObiekt {
    KLASA(TAThElemAClrSchADk2ASrgbClr, TObiekt);
    POLE(0, val, TPoleString, .atrybut = true);
    PODOBIEKT(1, tint, TAThElemAFmtSchAFillStLstAGrFillAGsLstAGsASchClrATint, .xml = u"a:tint");
    PODOBIEKT(2, satMod, TAThElemAFmtSchAFillStLstAGrFillAGsLstAGsASchClrATint, .xml = u"a:satMod");
};

// The colours from dk2 to hlink all use this class. Its colour is an srgbClr, where dk1 and lt1
// hold a sysClr, so code that looks up a theme colour must take the two branches separately.
class TAThElemAClrSchADk2 : public TObiekt {
    KLASA(TAThElemAClrSchADk2, TObiekt);
    PODOBIEKT(0, srgbClr, TAThElemAClrSchADk2ASrgbClr, .xml = u"a:srgbClr");
};

// A lone val kept as text. In folHlink it is a hex colour, but gradients and lines use the same
// class for percentages, where a value such as 110000 (110%) must be turned into a number before
// any arithmetic.
class TAThElemAClrSchAFolHlASrgbClr : public TObiekt {
    KLASA(TAThElemAClrSchAFolHlASrgbClr, TObiekt);
    POLE(0, val, TPoleString, .atrybut = true);
};

class TAThElemAClrSchAFolHl : public TObiekt {
    KLASA(TAThElemAClrSchAFolHl, TObiekt);
    PODOBIEKT(0, srgbClr, TAThElemAClrSchAFolHlASrgbClr, .xml = u"a:srgbClr");
};

// The twelve colours stand in the order that the DrawingML schema sets for them. That is not the
// order of the theme indexes in cell colours, where the light and dark pairs are swapped, so a
// field number is no substitute for such an index.
class TAThElemAClrSch : public TObiekt {
    KLASA(TAThElemAClrSch, TObiekt);
    // The C++ name has an underscore, so the alias supplies the real attribute name. The same
    // holds for the other _name fields below.
    POLE(0, _name, TPoleString, .xml = u"name", .atrybut = true);
    PODOBIEKT(1, dk1, TAThElemAClrSchADk1, .xml = u"a:dk1");
    PODOBIEKT(2, lt1, TAThElemAClrSchALt1, .xml = u"a:lt1");
    PODOBIEKT(3, dk2, TAThElemAClrSchADk2, .xml = u"a:dk2");
    PODOBIEKT(4, lt2, TAThElemAClrSchADk2, .xml = u"a:lt2");
    PODOBIEKT(5, accent1, TAThElemAClrSchADk2, .xml = u"a:accent1");
    PODOBIEKT(6, accent2, TAThElemAClrSchADk2, .xml = u"a:accent2");
    PODOBIEKT(7, accent3, TAThElemAClrSchADk2, .xml = u"a:accent3");
    PODOBIEKT(8, accent4, TAThElemAClrSchADk2, .xml = u"a:accent4");
    PODOBIEKT(9, accent5, TAThElemAClrSchADk2, .xml = u"a:accent5");
    PODOBIEKT(10, accent6, TAThElemAClrSchADk2, .xml = u"a:accent6");
    PODOBIEKT(11, hlink, TAThElemAClrSchADk2, .xml = u"a:hlink");
    PODOBIEKT(12, folHlink, TAThElemAClrSchAFolHl, .xml = u"a:folHlink");
};

class TAThElemAFontSchAMajFontALat : public TObiekt {
    KLASA(TAThElemAFontSchAMajFontALat, TObiekt);
    // A wide string, since a font name may be written in the letters of its own script.
    POLE(0, typeface, TPoleWideString, .atrybut = true);
    POLE(1, panose, TPoleString, .atrybut = true);

    // Keeps an empty typeface as a value. A theme often leaves it empty for ea and cs, and the
    // attribute is required all the same.
    bool PoleNiepuste(int nrPola) const override;
};

// Names the font to use for one script: script is a four-letter code such as Jpan, and typeface
// the font for it.
class TAThElemAFontSchAMajFontAFont : public TObiekt {
    KLASA(TAThElemAFontSchAMajFontAFont, TObiekt);
    POLE(0, script, TPoleString, .atrybut = true);
    POLE(1, typeface, TPoleWideString, .atrybut = true);
};

class TListaAThElemAFontSchAMajFontAFont : public TListaTyp<TAThElemAFontSchAMajFontAFont> {
    LISTA(TListaAThElemAFontSchAMajFontAFont);
};

// Serves both the heading and the body fonts, so the rule about required typefaces covers the two
// alike.
class TAThElemAFontSchAMajFont : public TObiekt {
    KLASA(TAThElemAFontSchAMajFont, TObiekt);
    PODOBIEKT(0, latin, TAThElemAFontSchAMajFontALat, .xml = u"a:latin");
    PODOBIEKT(1, ea, TAThElemAFontSchAMajFontALat, .xml = u"a:ea");
    PODOBIEKT(2, cs, TAThElemAFontSchAMajFontALat, .xml = u"a:cs");
    // Holds any number of script fonts. Unlike the three fields above, it is not forced into being
    // after a read.
    PODOBIEKT(3, font, TListaAThElemAFontSchAMajFontAFont, .xml = u"a:font");

    bool PoleNiepuste(int nrPola) const override;
    // Works as a pair with PoleNiepuste: this one makes the required children, and that one makes
    // them count. Changing one without the other would leave empty children uncounted, or count
    // children that were never made.
    void WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) override;
};

class TAThElemAFontSch : public TObiekt {
    KLASA(TAThElemAFontSch, TObiekt);
    POLE(0, _name, TPoleString, .xml = u"name", .atrybut = true);
    PODOBIEKT(1, majorFont, TAThElemAFontSchAMajFont, .xml = u"a:majorFont");
    PODOBIEKT(2, minorFont, TAThElemAFontSchAMajFont, .xml = u"a:minorFont");
};

// The colour is usually phClr, a placeholder that stands for the colour of whatever object uses
// the style. It cannot be resolved from the theme alone.
class TAThElemAFmtSchAFillStLstASolFill : public TObiekt {
    KLASA(TAThElemAFmtSchAFillStLstASolFill, TObiekt);
    PODOBIEKT(0, schemeClr, TAThElemAClrSchADk2ASrgbClr, .xml = u"a:schemeClr");
};

// The percentages here differ in type: lumMod and tint are whole numbers, while satMod and shade
// are text. Code that works with them has to convert the second pair first.
class TAThElemAFmtSchAFillStLstAGrFillAGsLstAGsASchClr : public TObiekt {
    KLASA(TAThElemAFmtSchAFillStLstAGrFillAGsLstAGsASchClr, TObiekt);
    POLE(0, val, TPoleString, .atrybut = true);
    PODOBIEKT(1, lumMod, TAThElemAFmtSchAFillStLstAGrFillAGsLstAGsASchClrATint, .xml = u"a:lumMod");
    PODOBIEKT(2, satMod, TAThElemAClrSchAFolHlASrgbClr, .xml = u"a:satMod");
    PODOBIEKT(3, tint, TAThElemAFmtSchAFillStLstAGrFillAGsLstAGsASchClrATint, .xml = u"a:tint");
    PODOBIEKT(4, shade, TAThElemAClrSchAFolHlASrgbClr, .xml = u"a:shade");
};

// One stop of a gradient. Its pos runs from 0 at the start to 100000 at the end, so 50000 is the
// middle.
class TAThElemAFmtSchAFillStLstAGrFillAGsLstAGs : public TObiekt {
    KLASA(TAThElemAFmtSchAFillStLstAGrFillAGsLstAGs, TObiekt);
    POLE(0, pos, TPoleInteger, .atrybut = true);
    PODOBIEKT(1, schemeClr, TAThElemAFmtSchAFillStLstAGrFillAGsLstAGsASchClr, .xml = u"a:schemeClr");
};

class TListaAThElemAFmtSchAFillStLstAGrFillAGsLstAGs : public TListaTyp<TAThElemAFmtSchAFillStLstAGrFillAGsLstAGs> {
    LISTA(TListaAThElemAFmtSchAFillStLstAGrFillAGsLstAGs);
};

class TAThElemAFmtSchAFillStLstAGrFillAGsLst : public TObiekt {
    KLASA(TAThElemAFmtSchAFillStLstAGrFillAGsLst, TObiekt);
    PODOBIEKT(0, gs, TListaAThElemAFmtSchAFillStLstAGrFillAGsLstAGs, .xml = u"a:gs");
};

// Angles in DrawingML are counted in 60000ths of a degree, so an ang of 5400000 is 90 degrees.
// scaled is a flag, held as 0 or 1.
class TAThElemAFmtSchAFillStLstAGrFillALin : public TObiekt {
    KLASA(TAThElemAFmtSchAFillStLstAGrFillALin, TObiekt);
    POLE(0, ang, TPoleInteger, .atrybut = true);
    POLE(1, scaled, TPoleInteger, .atrybut = true);
};

// Describes a gradient along a straight line only. The background fills have a class of their own,
// which can also follow a path.
class TAThElemAFmtSchAFillStLstAGrFill : public TObiekt {
    KLASA(TAThElemAFmtSchAFillStLstAGrFill, TObiekt);
    POLE(0, rotWithShape, TPoleInteger, .atrybut = true);
    PODOBIEKT(1, gsLst, TAThElemAFmtSchAFillStLstAGrFillAGsLst, .xml = u"a:gsLst");
    PODOBIEKT(2, lin, TAThElemAFmtSchAFillStLstAGrFillALin, .xml = u"a:lin");
};

class TListaAThElemAFmtSchAFillStLstAGrFill : public TListaTyp<TAThElemAFmtSchAFillStLstAGrFill> {
    LISTA(TListaAThElemAFmtSchAFillStLstAGrFill);
};

// Holds one solid fill but a list of gradients, so the two fields are reached differently: one is
// an object, the other has to be walked through.
class TAThElemAFmtSchAFillStLst : public TObiekt {
    KLASA(TAThElemAFmtSchAFillStLst, TObiekt);
    PODOBIEKT(0, solidFill, TAThElemAFmtSchAFillStLstASolFill, .xml = u"a:solidFill");
    PODOBIEKT(1, gradFill, TListaAThElemAFmtSchAFillStLstAGrFill, .xml = u"a:gradFill");
};

// Both percentages are text here, unlike the tint and satMod of the solid fill colour above, which
// are whole numbers.
class TAThElemAFmtSchALnStLstALnASolFillASchClr : public TObiekt {
    KLASA(TAThElemAFmtSchALnStLstALnASolFillASchClr, TObiekt);
    POLE(0, val, TPoleString, .atrybut = true);
    PODOBIEKT(1, shade, TAThElemAClrSchAFolHlASrgbClr, .xml = u"a:shade");
    PODOBIEKT(2, satMod, TAThElemAClrSchAFolHlASrgbClr, .xml = u"a:satMod");
};

class TAThElemAFmtSchALnStLstALnASolFill : public TObiekt {
    KLASA(TAThElemAFmtSchALnStLstALnASolFill, TObiekt);
    PODOBIEKT(0, schemeClr, TAThElemAFmtSchALnStLstALnASolFillASchClr, .xml = u"a:schemeClr");
};

// The limit for pointed corners, in thousandths of a percent of the line width: 800000 is 800%, or
// eight times the width.
class TThElemFmtSchLnStLstLnMit : public TObiekt {
    KLASA(TThElemFmtSchLnStLstLnMit, TObiekt);
    POLE(0, lim, TPoleInteger, .atrybut = true);
};

// The width w is in EMU, 12700 to a point, so 6350 is a line of half a point. cap, cmpd and algn
// are short codes, such as flat, sng and ctr.
class TAThElemAFmtSchALnStLstALn : public TObiekt {
    KLASA(TAThElemAFmtSchALnStLstALn, TObiekt);
    POLE(0, w, TPoleInteger, .atrybut = true);
    POLE(1, cap, TPoleString, .atrybut = true);
    POLE(2, cmpd, TPoleString, .atrybut = true);
    POLE(3, algn, TPoleString, .atrybut = true);
    PODOBIEKT(4, solidFill, TAThElemAFmtSchALnStLstALnASolFill, .xml = u"a:solidFill");
    // Only val has a meaning for a dash; the tint and satMod that come with the shared class
    // belong to colours.
    PODOBIEKT(5, prstDash, TAThElemAClrSchADk2ASrgbClr, .xml = u"a:prstDash");
    PODOBIEKT(6, miter, TThElemFmtSchLnStLstLnMit, .xml = u"a:miter");
};

class TListaAThElemAFmtSchALnStLstALn : public TListaTyp<TAThElemAFmtSchALnStLstALn> {
    LISTA(TListaAThElemAFmtSchALnStLstALn);
};

class TAThElemAFmtSchALnStLst : public TObiekt {
    KLASA(TAThElemAFmtSchALnStLst, TObiekt);
    PODOBIEKT(0, ln, TListaAThElemAFmtSchALnStLstALn, .xml = u"a:ln");
};

// An alpha of 63000 makes the shadow 63% opaque, so a larger number means a darker shadow and not
// a fainter one.
class TAThElemAFmtSchAEffStLstAEffStAEffLstAOutShdwASrgbClr : public TObiekt {
    KLASA(TAThElemAFmtSchAEffStLstAEffStAEffLstAOutShdwASrgbClr, TObiekt);
    POLE(0, val, TPoleString, .atrybut = true);
    PODOBIEKT(1, alpha, TAThElemAFmtSchAFillStLstAGrFillAGsLstAGsASchClrATint, .xml = u"a:alpha");
};

// Mixes two units. blurRad and dist are lengths in EMU, so 57150 is 4.5 points, while dir is an
// angle in 60000ths of a degree, so 5400000 throws the shadow straight down.
class TAThElemAFmtSchAEffStLstAEffStAEffLstAOutShdw : public TObiekt {
    KLASA(TAThElemAFmtSchAEffStLstAEffStAEffLstAOutShdw, TObiekt);
    POLE(0, blurRad, TPoleInteger, .atrybut = true);
    POLE(1, dist, TPoleInteger, .atrybut = true);
    POLE(2, dir, TPoleInteger, .atrybut = true);
    POLE(3, algn, TPoleString, .atrybut = true);
    POLE(4, rotWithShape, TPoleInteger, .atrybut = true);
    PODOBIEKT(5, srgbClr, TAThElemAFmtSchAEffStLstAEffStAEffLstAOutShdwASrgbClr, .xml = u"a:srgbClr");
};

class TAThElemAFmtSchAEffStLstAEffStAEffLst : public TObiekt {
    KLASA(TAThElemAFmtSchAEffStLstAEffStAEffLst, TObiekt);
    PODOBIEKT(0, outerShdw, TAThElemAFmtSchAEffStLstAEffStAEffLstAOutShdw, .xml = u"a:outerShdw");
};

// The three turns of the camera, in 60000ths of a degree. A full circle would be 21600000, which
// still fits in 32 bits.
class TAThElemAFmtSchAEffStLstAEffStAScenACamARot : public TObiekt {
    KLASA(TAThElemAFmtSchAEffStLstAEffStAScenACamARot, TObiekt);
    POLE(0, lat, TPoleInteger, .atrybut = true);
    POLE(1, lon, TPoleInteger, .atrybut = true);
    POLE(2, rev, TPoleInteger, .atrybut = true);
};

class TAThElemAFmtSchAEffStLstAEffStAScenACam : public TObiekt {
    KLASA(TAThElemAFmtSchAEffStLstAEffStAScenACam, TObiekt);
    POLE(0, prst, TPoleString, .atrybut = true);
    PODOBIEKT(1, rot, TAThElemAFmtSchAEffStLstAEffStAScenACamARot, .xml = u"a:rot");
};

// Has the same fields as the camera's rotation but is a separate type, so one cannot be passed
// where the other is expected.
class TAThElemAFmtSchAEffStLstAEffStAScenALightRigARot : public TObiekt {
    KLASA(TAThElemAFmtSchAEffStLstAEffStAScenALightRigARot, TObiekt);
    POLE(0, lat, TPoleInteger, .atrybut = true);
    POLE(1, lon, TPoleInteger, .atrybut = true);
    POLE(2, rev, TPoleInteger, .atrybut = true);
};

// Here dir is a code for the side the light comes from, such as t for the top. It is text, and not
// an angle like the dir of a shadow.
class TAThElemAFmtSchAEffStLstAEffStAScenALightRig : public TObiekt {
    KLASA(TAThElemAFmtSchAEffStLstAEffStAScenALightRig, TObiekt);
    POLE(0, rig, TPoleString, .atrybut = true);
    POLE(1, dir, TPoleString, .atrybut = true);
    PODOBIEKT(2, rot, TAThElemAFmtSchAEffStLstAEffStAScenALightRigARot, .xml = u"a:rot");
};

class TAThElemAFmtSchAEffStLstAEffStAScen : public TObiekt {
    KLASA(TAThElemAFmtSchAEffStLstAEffStAScen, TObiekt);
    PODOBIEKT(0, camera, TAThElemAFmtSchAEffStLstAEffStAScenACam, .xml = u"a:camera");
    PODOBIEKT(1, lightRig, TAThElemAFmtSchAEffStLstAEffStAScenALightRig, .xml = u"a:lightRig");
};

// Width and height of the bevel in EMU: a w of 63500 is 5 points and an h of 25400 is 2 points.
class TAThElemAFmtSchAEffStLstAEffStASp3dABevT : public TObiekt {
    KLASA(TAThElemAFmtSchAEffStLstAEffStASp3dABevT, TObiekt);
    POLE(0, w, TPoleInteger, .atrybut = true);
    POLE(1, h, TPoleInteger, .atrybut = true);
};

class TAThElemAFmtSchAEffStLstAEffStASp3d : public TObiekt {
    KLASA(TAThElemAFmtSchAEffStLstAEffStASp3d, TObiekt);
    PODOBIEKT(0, bevelT, TAThElemAFmtSchAEffStLstAEffStASp3dABevT, .xml = u"a:bevelT");
};

// One effect style joins a flat part, the shadow, with two that give depth: the scene with its
// camera and light, and the shape's own bevel. Any of them may be absent.
class TAThElemAFmtSchAEffStLstAEffSt : public TObiekt {
    KLASA(TAThElemAFmtSchAEffStLstAEffSt, TObiekt);
    PODOBIEKT(0, effectLst, TAThElemAFmtSchAEffStLstAEffStAEffLst, .xml = u"a:effectLst");
    PODOBIEKT(1, scene3d, TAThElemAFmtSchAEffStLstAEffStAScen, .xml = u"a:scene3d");
    PODOBIEKT(2, sp3d, TAThElemAFmtSchAEffStLstAEffStASp3d, .xml = u"a:sp3d");
};

class TListaAThElemAFmtSchAEffStLstAEffSt : public TListaTyp<TAThElemAFmtSchAEffStLstAEffSt> {
    LISTA(TListaAThElemAFmtSchAEffStLstAEffSt);
};

class TAThElemAFmtSchAEffStLst : public TObiekt {
    KLASA(TAThElemAFmtSchAEffStLst, TObiekt);
    PODOBIEKT(0, effectStyle, TListaAThElemAFmtSchAEffStLstAEffSt, .xml = u"a:effectStyle");
};

// Builds on the item class of the ordinary fill styles, so a change to that solid fill also
// reaches the background fills.
class TListaAThElemAFmtSchAFillStLstASolFill : public TListaTyp<TAThElemAFmtSchAFillStLstASolFill> {
    LISTA(TListaAThElemAFmtSchAFillStLstASolFill);
};

// Offers the same four adjustments as the colour of an ordinary gradient stop, but numbers them
// differently: field 1 is tint here and lumMod there. Its tint is also text here, not a whole
// number. Field numbers and values must not be carried from one class to the other unchecked.
class TAThElemAFmtSchABgFillStLstAGrFillAGsLstAGsASchClr : public TObiekt {
    KLASA(TAThElemAFmtSchABgFillStLstAGrFillAGsLstAGsASchClr, TObiekt);
    POLE(0, val, TPoleString, .atrybut = true);
    PODOBIEKT(1, tint, TAThElemAClrSchAFolHlASrgbClr, .xml = u"a:tint");
    PODOBIEKT(2, satMod, TAThElemAClrSchAFolHlASrgbClr, .xml = u"a:satMod");
    PODOBIEKT(3, shade, TAThElemAClrSchAFolHlASrgbClr, .xml = u"a:shade");
    PODOBIEKT(4, lumMod, TAThElemAFmtSchAFillStLstAGrFillAGsLstAGsASchClrATint, .xml = u"a:lumMod");
};

// Counts pos as the ordinary gradient stop does, but needs its own class because its colour has
// another type.
class TAThElemAFmtSchABgFillStLstAGrFillAGsLstAGs : public TObiekt {
    KLASA(TAThElemAFmtSchABgFillStLstAGrFillAGsLstAGs, TObiekt);
    POLE(0, pos, TPoleInteger, .atrybut = true);
    PODOBIEKT(1, schemeClr, TAThElemAFmtSchABgFillStLstAGrFillAGsLstAGsASchClr, .xml = u"a:schemeClr");
};

class TListaAThElemAFmtSchABgFillStLstAGrFillAGsLstAGs : public TListaTyp<TAThElemAFmtSchABgFillStLstAGrFillAGsLstAGs> {
    LISTA(TListaAThElemAFmtSchABgFillStLstAGrFillAGsLstAGs);
};

class TAThElemAFmtSchABgFillStLstAGrFillAGsLst : public TObiekt {
    KLASA(TAThElemAFmtSchABgFillStLstAGrFillAGsLst, TObiekt);
    PODOBIEKT(0, gs, TListaAThElemAFmtSchABgFillStLstAGrFillAGsLstAGs, .xml = u"a:gs");
};

// Each side is an inset in thousandths of a percent. With 50000 on all four, the left and right
// edges meet at 50% and so do the top and bottom, which shrinks the rectangle to a point in the
// centre.
class TAThElemAFmtSchABgFillStLstAGrFillAPathAFillToRect : public TObiekt {
    KLASA(TAThElemAFmtSchABgFillStLstAGrFillAPathAFillToRect, TObiekt);
    POLE(0, l, TPoleInteger, .atrybut = true);
    POLE(1, t, TPoleInteger, .atrybut = true);
    POLE(2, r, TPoleInteger, .atrybut = true);
    POLE(3, b, TPoleInteger, .atrybut = true);
};

// The attribute path tells the shape that the colours follow, such as circle, and fillToRect where
// they end. The attribute has the same name as the element that holds it, so a lookup by name must
// start from the right object.
class TAThElemAFmtSchABgFillStLstAGrFillAPath : public TObiekt {
    KLASA(TAThElemAFmtSchABgFillStLstAGrFillAPath, TObiekt);
    POLE(0, path, TPoleString, .atrybut = true);
    PODOBIEKT(1, fillToRect, TAThElemAFmtSchABgFillStLstAGrFillAPathAFillToRect, .xml = u"a:fillToRect");
};

class TThElemFmtSchBgFillStLstGrFillLin : public TObiekt {
    KLASA(TThElemFmtSchBgFillStLstGrFillLin, TObiekt);
    POLE(0, ang, TPoleInteger, .atrybut = true);
    POLE(1, scaled, TPoleInteger, .atrybut = true);
};

// A gradient in DrawingML runs either along a path or along a line, so one of path and lin is
// expected to be unset. Check which is there before using it.
class TAThElemAFmtSchABgFillStLstAGrFill : public TObiekt {
    KLASA(TAThElemAFmtSchABgFillStLstAGrFill, TObiekt);
    POLE(0, rotWithShape, TPoleInteger, .atrybut = true);
    PODOBIEKT(1, gsLst, TAThElemAFmtSchABgFillStLstAGrFillAGsLst, .xml = u"a:gsLst");
    PODOBIEKT(2, path, TAThElemAFmtSchABgFillStLstAGrFillAPath, .xml = u"a:path");
    PODOBIEKT(3, lin, TThElemFmtSchBgFillStLstGrFillLin, .xml = u"a:lin");
};

class TListaAThElemAFmtSchABgFillStLstAGrFill : public TListaTyp<TAThElemAFmtSchABgFillStLstAGrFill> {
    LISTA(TListaAThElemAFmtSchABgFillStLstAGrFill);
};

// Both kinds of fill are lists here, while the ordinary fill styles hold one solid fill. Code
// written for one of these classes does not fit the other.
class TAThElemAFmtSchABgFillStLst : public TObiekt {
    KLASA(TAThElemAFmtSchABgFillStLst, TObiekt);
    PODOBIEKT(0, solidFill, TListaAThElemAFmtSchAFillStLstASolFill, .xml = u"a:solidFill");
    PODOBIEKT(1, gradFill, TListaAThElemAFmtSchABgFillStLstAGrFill, .xml = u"a:gradFill");
};

// Shapes refer to these styles by their position in a list, so adding, removing or moving an entry
// changes the look of shapes that are already there.
class TAThElemAFmtSch : public TObiekt {
    KLASA(TAThElemAFmtSch, TObiekt);
    POLE(0, _name, TPoleString, .xml = u"name", .atrybut = true);
    PODOBIEKT(1, fillStyleLst, TAThElemAFmtSchAFillStLst, .xml = u"a:fillStyleLst");
    PODOBIEKT(2, lnStyleLst, TAThElemAFmtSchALnStLst, .xml = u"a:lnStyleLst");
    PODOBIEKT(3, effectStyleLst, TAThElemAFmtSchAEffStLst, .xml = u"a:effectStyleLst");
    PODOBIEKT(4, bgFillStyleLst, TAThElemAFmtSchABgFillStLst, .xml = u"a:bgFillStyleLst");
};

class TAThemeElements : public TObiekt {
    KLASA(TAThemeElements, TObiekt);
    PODOBIEKT(0, clrScheme, TAThElemAClrSch, .xml = u"a:clrScheme");
    PODOBIEKT(1, fontScheme, TAThElemAFontSch, .xml = u"a:fontScheme");
    PODOBIEKT(2, fmtScheme, TAThElemAFmtSch, .xml = u"a:fmtScheme");
};

// Has no fields, yet its presence matters: the theme makes one on every read and counts it as
// filled.
class TObjectDefaults : public TObiekt {
    KLASA(TObjectDefaults, TObiekt);
};

// Like the object defaults, an element with nothing in it that the theme makes on every read.
class TExtraClrSchemeLst : public TObiekt {
    KLASA(TExtraClrSchemeLst, TObiekt);
};

// The namespace declarations are held as plain attributes. The element's own name uses the prefix
// thm15, so the declaration of that prefix has to travel with it.
class TExtLstExtThemeFamily : public TObiekt {
    KLASA(TExtLstExtThemeFamily, TObiekt);
    POLE(0, xmlns, TPoleString, .atrybut = true);
    POLE(1, thm15, TPoleString, .xml = u"xmlns:thm15", .atrybut = true);
    POLE(2, _name, TPoleString, .xml = u"name", .atrybut = true);
    POLE(3, _id, TPoleString, .xml = u"id", .atrybut = true);
    POLE(4, vid, TPoleString, .atrybut = true);
};

// The uri tells which extension this is. The only content modelled is the theme family.
class TExtLstExt : public TObiekt {
    KLASA(TExtLstExt, TObiekt);
    POLE(0, uri, TPoleString, .atrybut = true);
    PODOBIEKT(1, themeFamily, TExtLstExtThemeFamily, .xml = u"thm15:themeFamily");
};

class TExtLst : public TObiekt {
    KLASA(TExtLst, TObiekt);
    PODOBIEKT(0, ext, TExtLstExt, .xml = u"a:ext");
};

// The root of the part. Its fields are all made after a read, so code that gets a theme from there
// finds each child in place, though perhaps empty.
class TTheme : public TObiekt {
    KLASA(TTheme, TObiekt);
    // Declares the prefix used by the element names throughout these classes. A read fills it in
    // when the source left it out; a theme built by hand gets no such help.
    POLE(0, a, TPoleString, .xml = u"xmlns:a", .atrybut = true);
    POLE(1, _name, TPoleString, .xml = u"name", .atrybut = true);
    PODOBIEKT(2, themeElements, TAThemeElements, .xml = u"a:themeElements");
    PODOBIEKT(3, objectDefaults, TObjectDefaults, .xml = u"a:objectDefaults");
    PODOBIEKT(4, extraClrSchemeLst, TExtraClrSchemeLst, .xml = u"a:extraClrSchemeLst");
    // Must stay the last field, since the read makes the fields up to this number. A field added
    // after it would not be made.
    PODOBIEKT(5, extLst, TExtLst, .xml = u"a:extLst");

    QString AliasXMLPolaNr(int nrPola) const override;
    bool PoleNiepuste(int nrPola) const override;
    void WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) override;
};

class TListaTheme : public TListaTyp<TTheme> {
    LISTA(TListaTheme);
};
