/*
 * Checks that a button is as wide as its title needs, but no narrower than setSize() made it.
 */
#include "engine/ui/button.h"

#include "tests/engine_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(EngineFixture, "A button grows with its title and shrinks back to the width it was given")
{
    auto& button = scene().add(create<Button>("", "OK"));
    button.setSize(120, 60);
    CHECK(button.width() == 120);
    const Point middle = button.title().position();
    CHECK(middle.x == 60);

    button.title().setText("Train all the soldiers at once");
    CHECK(button.width() > button.title().width());
    CHECK(button.title().position().x == doctest::Approx(button.width() / 2));
    button.title().setText("OK");
    // "OK" with 18 on each side needs less than 120, so the given width holds again.
    CHECK(button.width() == 120);
    CHECK(button.title().position() == middle);
}
