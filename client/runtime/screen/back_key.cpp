/*
 * Acts when the back key is released and claims that key alone, so other keys travel on.
 */
#include "client/runtime/screen/back_key.h"

#include "engine/scene/node.h"

namespace qv
{

void onBackKey(Node& node, std::function<void()> goBack)
{
    node.listen(KeyListener{.released = [goBack = std::move(goBack)](Key key) {
        if (key == Key::Back)
            goBack();
        return key == Key::Back;
    }});
}

} // namespace qv
