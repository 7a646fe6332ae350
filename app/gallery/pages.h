#pragma once

#include "base/geometry.h"
#include "engine/scene/node.h"

#include <memory>
#include <span>
#include <string_view>

namespace qv
{

/// A page of the gallery: widgets or a screen with sample data, in each of their states.
struct GalleryPage {
    std::string_view name; // for `./play --gallery NAME`; its title is the text "gallery_page_NAME"
    /// `size`: the room that the page has to fill.
    std::unique_ptr<Node> (*make)(Size size);
};

/// In the order in which they are shown.
std::span<const GalleryPage> galleryPages();

std::unique_ptr<Node> actionsPage(Size size);
std::unique_ptr<Node> alertsPage(Size size);
std::unique_ptr<Node> badgesPage(Size size);
std::unique_ptr<Node> battleEffectsPage(Size size);
std::unique_ptr<Node> buildingsPage(Size size);
std::unique_ptr<Node> clicksPage(Size size);
std::unique_ptr<Node> colorsPage(Size size);
std::unique_ptr<Node> effectsPage(Size size);
std::unique_ptr<Node> fieldsPage(Size size);
std::unique_ptr<Node> figuresPage(Size size);
std::unique_ptr<Node> gaugesPage(Size size);
std::unique_ptr<Node> guidePage(Size size);
std::unique_ptr<Node> heroesPage(Size size);
std::unique_ptr<Node> itemsPage(Size size);
std::unique_ptr<Node> listsPage(Size size);
std::unique_ptr<Node> longTextsPage(Size size);
std::unique_ptr<Node> mapPage(Size size);
std::unique_ptr<Node> naturePage(Size size);
std::unique_ptr<Node> picturesPage(Size size);
std::unique_ptr<Node> pricesPage(Size size);
std::unique_ptr<Node> progressPage(Size size);
std::unique_ptr<Node> promptsPage(Size size);
std::unique_ptr<Node> richTextsPage(Size size);
std::unique_ptr<Node> shadesPage(Size size);
std::unique_ptr<Node> shapesPage(Size size);
std::unique_ptr<Node> shinesPage(Size size);
std::unique_ptr<Node> scenesPage(Size size);
std::unique_ptr<Node> signsPage(Size size);
std::unique_ptr<Node> slidersPage(Size size);
std::unique_ptr<Node> soldiersPage(Size size);
std::unique_ptr<Node> soundsPage(Size size);
std::unique_ptr<Node> stylesPage(Size size);
std::unique_ptr<Node> themePage(Size size);
std::unique_ptr<Node> timelinesPage(Size size);
std::unique_ptr<Node> tipsPage(Size size);
std::unique_ptr<Node> toastsPage(Size size);
std::unique_ptr<Node> widgetsPage(Size size);

} // namespace qv
