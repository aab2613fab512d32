/*
 * Checks that images are read from PNG and JPEG bytes and refused when damaged, too large or of
 * another format, and that pictures are found by name. Picture::Named gives nothing for an unknown
 * name, whereas StandIn draws something for whatever name it is given.
 */
#include <gtest/gtest.h>

#include "engine/paint/Picture.h"

namespace {

// Eight by eight pixels of middle grey; the frame header's height and width are at JpegSize.
Bytes GreyJpeg() {
  Bytes file{0xFF, 0xD8, 0xFF, 0xC0, 0, 11, 8, 0, 8, 0, 8, 1, 1, 0x11, 0, 0xFF, 0xDB, 0, 67, 0};
  file.insert(file.end(), 64, 1);
  for (uint8_t table : {0x00, 0x10}) {
    file.insert(file.end(), {0xFF, 0xC4, 0, 20, table, 1});
    file.insert(file.end(), 16, 0);
  }
  file.insert(file.end(), {0xFF, 0xDA, 0, 8, 1, 1, 0, 0, 63, 0, 0x3F, 0xFF, 0xD9});
  return file;
}
constexpr size_t JpegSize = 7;

TEST(Image, ReadsPngAndJpeg) {
  // With an alpha of only 4, the first pixel would lose its colours if they were multiplied by
  // alpha on the way.
  const Image image{2, 1, {1, 2, 3, 4, 250, 251, 252, 255}};
  const Image png = Image::Decode(image.EncodePng()).value();
  EXPECT_EQ(png.width, 2);
  EXPECT_EQ(png.rgba, image.rgba);

  const Image jpeg = Image::Decode(GreyJpeg()).value();
  EXPECT_EQ(jpeg.height, 8);
  EXPECT_EQ(Bytes(jpeg.At(7, 7), jpeg.At(7, 7) + 4), (Bytes{128, 128, 128, 255}));
}

TEST(Image, RefusesDamagedAndOversizedFiles) {
  const Bytes png = Image::Blank(3, 3).EncodePng();
  // 23 bytes end inside the PNG's header chunk, and 40 shortly after it.
  for (size_t size : {0, 5, 23, 40}) EXPECT_FALSE(Image::Decode({png.data(), size})) << size;
  EXPECT_FALSE(Image::Decode(Image::Blank(Image::MaxSide + 1, 1).EncodePng()));
  EXPECT_FALSE(Image::Decode(Bytes{'P', '5', ' ', '1', ' ', '1', ' ', '9', ' ', 0}));

  Bytes jpeg = GreyJpeg();
  // Sets the high bytes of height and width, so both read 0x1F08, which is 7944, while the image
  // data stays that of eight by eight pixels.
  jpeg[JpegSize] = jpeg[JpegSize + 2] = 0x1F;
  EXPECT_FALSE(Image::Decode(jpeg));
}

TEST(Picture, KnowsItsSizeAndSharesItsPixels) {
  const Ref<Picture> button = Picture::Named("Btn_Gold");
  EXPECT_FALSE(button->border.IsEmpty());
  EXPECT_EQ(button->Pixels().width, button->width);
  // Compares addresses: a second lookup of the name has to share the pixels, not paint them again.
  EXPECT_EQ(&Picture::Named("Btn_Gold")->Pixels(), &button->Pixels());
  EXPECT_FALSE(Picture::Named("Btn_Nothing"));
}

TEST(Picture, FlagsAreFoundByCodeAndNothingElse) {
  const Ref<Picture> japan = Picture::Named("Texture/WorldFlags/JP");
  const uint8_t* middle = japan->Pixels().At(japan->width / 2, japan->height / 2);
  EXPECT_GT(middle[0], 2 * middle[2]);
  EXPECT_TRUE(Picture::Named("Texture/WorldFlags/TW2"));
  EXPECT_FALSE(Picture::Named("Texture/WorldFlags/QQ"));
  // A name that climbs into a neighbouring folder has to find nothing.
  EXPECT_FALSE(Picture::Named("Texture/WorldFlags/../iso-flags-png-320x240/jp"));
}

TEST(Picture, AStandInTakesAnyNameAndSize) {
  for (const char* name : {"", "A/B/", "Texture/{odd}", "선수_카드", "\xFF\xFE"}) {
    for (int side : {-3, 1, 50}) {
      const Ref<Picture> picture = Picture::StandIn(name, side, 30);
      // Goes by the picture's own width, since the side of -3 asked for above cannot serve as one.
      EXPECT_GT(picture->Pixels().At(picture->width / 2, 15)[3], 200) << name << side;
    }
  }
  EXPECT_NE(Picture::StandIn("Icon_Home", 64, 64)->Pixels().rgba, Picture::StandIn("Icon_Away", 64, 64)->Pixels().rgba);
}

}  // namespace
