/*
 * Ties the classes of the albums to the keys by which the menu, the dialogs and the buttons are
 * found. It has to run before one of them is asked for.
 */
#include "game/collection/registration.h"
#include "game/collection/choicepopups.h"
#include "game/collection/collectionpages.h"
#include "game/collection/entries/entrypages.h"
#include "game/collection/keycuts/keycutcollectioninfopage.h"
#include "game/menu/menupagecontroller.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/popupmanager.h"

void registerCollection()
{
    // A reference, so that the pages go into the menu's own factory.
    MenuPageFactory& pages = menu().factory;
    pages.add<CollectionPage>(MenuPageInfo::COLLECTION_SCENE);
    pages.add<HiddenCollectionPage>(MenuPageInfo::HIDDEN_COLLECTION_SCENE);
    pages.add<CollectionInfoPage>(MenuPageInfo::COLLECTIONINFO_SCENE);
    pages.add<CollectionItemInfoPage>(MenuPageInfo::COLLECTIONINFO_ITEM_SCENE);
    pages.add<KeyCutCollectionInfoPage>(MenuPageInfo::HIDDEN_COLLECTION_KEY_SCENE);

    popups().add<SelectCollectionTypePopup, KeycutInfoPopup>();
    buttons().add<CollectionButton_type1>();
    buttons().add<CollectionButton_type2>();
    // KeyCutCollectionInfoPage fetches this one by its type in `init`.
    buttons().add<GoCollectionObtainPointButton>();
}
