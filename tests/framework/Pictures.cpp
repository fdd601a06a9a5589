// Pictures from the network on images that do not wait for them.
#include "engine/draw/Image.h"
#include "engine/net/HttpStandIn.h"
#include "framework/net/WebPictures.h"
#include "harness/SceneTest.h"

// Starts two overlapping requests for one image in each row and checks that the later request
// decides what is shown, even when the earlier answer arrives after it or the later one brings no
// picture.
TEST_F(SceneTest, OnlyTheLastPictureIsShown) {
    HttpStandIn::Set("/slow.png", {.body = Picture(3, 1).ToPng(), .frames = 5});
    HttpStandIn::Set("/quick.png", {.body = Picture(7, 1).ToPng()});
    HttpStandIn::Set("/lost.png", {.status = 404});
    const auto image = SceneObject::Make("Page")->Add<Image>();
    const struct {
        std::vector<const char*> asked;
        int width; // of what is to be seen
    } rows[] = {{{"/slow.png", "/quick.png"}, 7}, {{"/quick.png", "/slow.png"}, 3}, {{"/slow.png", ""}, 0},
        {{"/slow.png", "/lost.png"}, 0}};
    for (auto& [asked, width] : rows) {
        SCOPED_TRACE(asked.back());
        Kesh::WebPictures pictures;
        image->sprite = nullptr;
        for (const std::string path : asked)
            image->StartRoutine(pictures.Show(image, path.empty() ? "" : "http://h" + path));
        // Ten steps outlast the five frames of the slow answer, so a picture that came late and
        // replaced the newer one would be seen here.
        for (int i = 0; i < 10; ++i) Step();
        EXPECT_EQ(image->sprite ? image->sprite->Width() : 0, width);
    }
}
