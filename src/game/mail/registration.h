/*
 * Declares the one call that registers the mail popups and handlers.
 */
#pragma once

void registerMail();
