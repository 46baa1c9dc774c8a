#pragma once
#include "sounds.h"
#include "tables.h"

// One ".ied" file for each chapter that content/rules names. Every name in a rule is checked against the tables, the sounds, and
// the scenes and films among the products.
void packRules(const TableFiles&, const Sounds&, Products&);
