/*
 * Declares the call that adds the chapter's scenes to the registry.
 */
#pragma once

void registerChapter();
