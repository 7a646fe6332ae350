#include "client/runtime/assets/global_fun.h"

#include "client/runtime/globals.h"
#include "engine/draw/pictures.h"
#include "engine/scene/node.h"

namespace qv::GlobalFun
{

void load(NodeRef holder, std::string_view sheet)
{
    if (holder)
        thePictures().hold(*holder, sheet);
}

void loadLang(NodeRef holder, std::string_view sheet) { load(holder, LANG_PATH(sheet)); }

} // namespace qv::GlobalFun
