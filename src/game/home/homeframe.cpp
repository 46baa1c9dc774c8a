#include "game/home/homeframe.h"
#include "game/base/constants.h"

HomeFrame::HomeFrame()
{
    add(background);
    add(pageArea);
    add(topBar);
    add(bottomBar);
}

void HomeFrame::layOut(const PageLayout& layout)
{
    topBar->layOut(layout);
    background->setBg(layout.background);
    bottomBar->visible = layout.page == MenuPageInfo::USER_INFO;
}
