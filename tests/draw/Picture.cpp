/*
 * Sends pictures through PNG and WebP bytes and compares the pixels that come back, then hands the
 * reader damaged bytes, which must end in a FatalError. Another test counts how often a larger
 * original is fetched. Pixels have 32 bits, with alpha on top.
 */
#include "engine/draw/Picture.h"
#include "engine/core/Report.h"

#include <gtest/gtest.h>
#include <webp/encode.h>

static Picture Checks(int width, int height) {
    Picture picture(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) picture.Row(y)[x] = (x + y) % 2 ? 0x80402000 : 0xffff8040;
    picture.Changed();
    return picture;
}

TEST(Picture, KeepsItsPixelsThroughAFile) {
    const Picture picture = Checks(5, 3);
    const auto read = Picture::Read(picture.ToPng());
    ASSERT_EQ(read->Width(), 5);
    ASSERT_EQ(read->Height(), 3);
    EXPECT_FALSE(read->IsOpaque());
    for (int y = 0; y < 3; ++y)
        for (int x = 0; x < 5; ++x) EXPECT_EQ(read->Row(y)[x], picture.Row(y)[x]);
}

// Lights grow, and are many.
TEST(Picture, ReadsASmallFileOnceForAllLargerSizes) {
    int times = 0;
    const auto own = std::make_shared<Picture>(Checks(50, 40));
    own->SetWhole([&] {
        ++times;
        return std::make_shared<Picture>(Checks(100, 80));
    });
    // The four widths lie above the 50 at hand and below the 100 of the whole, so one fetch serves
    // them.
    for (int width : {60, 70, 80, 90}) EXPECT_EQ(Picture::InSize(own, width, 40)->Width(), width);
    EXPECT_EQ(times, 1);
    EXPECT_EQ(Picture::Resting(own), own); // there is little to spare
}

static std::string WebP(const Picture& picture) {
    uint8_t* bytes = nullptr;
    // Stride counts pixels and the encoder wants bytes, hence the 4.
    const size_t size = WebPEncodeLosslessBGRA(reinterpret_cast<const uint8_t*>(picture.Row(0)), picture.Width(),
        picture.Height(), picture.Stride() * 4, &bytes);
    std::string file(reinterpret_cast<char*>(bytes), size);
    WebPFree(bytes);
    return file;
}

TEST(Picture, ReadsWebPWhateverTheFileIsCalled) {
    Picture picture(20, 10);
    // WebP keeps colours unmultiplied, so red may exceed alpha here. Read back, 0xff and 0x40 at
    // alpha 0x80 become 0x80 and 0x20.
    for (int y = 0; y < 10; ++y) std::fill_n(picture.Row(y), 20, y % 2 ? 0xff102030 : 0x80ff4000);
    const auto read = Picture::Read(WebP(picture));
    ASSERT_EQ(read->Width(), 20);
    ASSERT_EQ(read->Height(), 10);
    EXPECT_EQ(read->Row(9)[19], 0xff102030);
    EXPECT_EQ(read->Row(0)[0], 0x80802000); // premultiplied
    EXPECT_EQ(read->Row(0)[20], 0u);
    EXPECT_FALSE(read->IsOpaque());
}

TEST(Picture, RefusesDamagedFiles) {
    const std::string whole = Checks(50, 40).ToPng();
    std::string huge = whole, otherKind = "GIF89a" + whole, brokenJpeg = "\xff\xd8\xff\xc0";
    const std::string webP = WebP(Checks(50, 40));
    // Width and height in the PNG header, both made 65536. The length 8 is needed because the
    // bytes hold zeros.
    huge.replace(16, 8, std::string("\0\1\0\0\0\1\0\0", 8));
    for (const std::string& bytes : {std::string(), whole.substr(0, 20), whole.substr(0, whole.size() / 2), huge,
             otherKind, webP.substr(0, 16), webP.substr(0, webP.size() - 9), brokenJpeg, brokenJpeg + "\xff\xd9"})
        EXPECT_THROW(Picture::Read(bytes), FatalError) << bytes.size();
}
