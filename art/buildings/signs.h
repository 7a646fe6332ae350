#pragma once

#include "art/buildings/builder.h"

namespace qv
{

// The one large thing by which a kind of building is known. All face y, stand on `at` and are about one unit
// large until `at` scales them.

void crossedSwords(Builder& b, const Place& at);
void openBook(Builder& b, const Place& at);
void greatHelmet(Builder& b, const Place& at);
void greatCoin(Scene& s, const Place& at);
void greatAxe(Scene& s, const Place& at);
void greatPick(Scene& s, const Place& at);
void greatHammer(Scene& s, const Place& at);
void healersCross(Scene& s, const Place& at);
void horseshoe(Scene& s, const Place& at, const Material& material);
void target(Scene& s, const Place& at);
void royalCrown(Scene& s, const Place& at);
void hornedSkull(Scene& s, const Place& at);
/// A horse, a unicorn or a boar. It looks along x.
void mount(Builder& b, const Place& at);

} // namespace qv
