/*
 * Checks which logo and which legal lines appear, by changing the start-up settings before each
 * call to LayoutFormat.
 */
#include "client/kit/layout_format.h"

#include "client/runtime/assets/global_fun.h"
#include "client/runtime/screen/layout.h"
#include "engine/draw/sprite.h"
#include "tests/process_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(ProcessFixture, "each build shows its own logo, and an unknown one keeps what there is")
{
    const std::tuple<int, bool, const char*> cases[] = {
        {1, false, "logo_title_Tarnholt.png"},
        {2, true, "logo_title_other_Brisvane.png"},
        {3, false, "star.png"},
    };
    GlobalFun::loadLang(scene(), "logo");
    for (const auto& [build, other, expected] : cases) {
        startUp().PLATFORM_LOGO = build;
        // Starts with the picture that build 3, which has no logo here, must leave in place.
        Sprite& picture = scene().add(create<Sprite>("star.png"));
        LayoutFormat::logo(picture, other);
        CHECK(picture.picture() == expected);
    }
}

TEST_CASE_FIXTURE(ProcessFixture, "the legal lines are left out overseas and on a visit, the welcome never")
{
    // The legal lines need both conditions: server 5 in the player's own city shows them, while
    // server 4, or server 5 on a visit, hides them.
    const std::tuple<int, bool, bool> cases[] = {{5, true, true}, {4, true, false}, {5, false, false}};
    for (const auto& [server, ownCity, legal] : cases) {
        CAPTURE(server);
        CAPTURE(ownCity);
        startUp().SERVER_ID = server;
        LoadedLayout layout = Layout::loadScene("update/Layer_Update_View");
        // Hidden first, so that the check below proves that welcome() itself shows it.
        layout.child("ttf_welcome").setVisible(false);
        LayoutFormat::welcome(layout, ownCity);
        CHECK(layout.child("ttf_welcome").visible());
        CHECK(layout.child("ttf_welcome").shownText() != "");
        for (const char* line : {"ttf_desc", "ttf_publisher", "ttf_age", "ttf_healthy"})
            CHECK(layout.child(line).visible() == legal);
    }
}
