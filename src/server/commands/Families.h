/*
 * Declares the families of commands and profile members as constants, so that other code can refer
 * to them by including this one header.
 */
#pragma once

#include "server/Family.h"

namespace server {

// A constant at namespace scope is private to its source file unless it was declared extern
// before. Files that define a family, such as Gifts.cpp, therefore include this header; without it
// the linker wouldn't find their constant.
extern const Family account;
extern const Family settings;
extern const Family keyValues;
extern const Family campaign;
extern const Family heroes;
extern const Family tasks;
extern const Family gifts;
extern const Family chests;
extern const Family supplies;
extern const Family battles;
extern const Family replays;
extern const Family bonuses;
extern const Family survival;
extern const Family duels;
extern const Family duelsPass;
extern const Family medals;
extern const Family tournaments;
extern const Family eventShops;
extern const Family clanBoss;
extern const Family boosters;
extern const Family news;
extern const Family talents;
extern const Family cups;
extern const Family identities;
extern const Family administration;
extern const Family adventure;
extern const Family ads;
extern const Family residents;
extern const Family search;
extern const Family rankings;
extern const Family store;
extern const Family piggyBank;
extern const Family clans;
extern const Family clanTasks;
extern const Family clanTournament;
extern const Family clanResidents;
extern const Family chat;
extern const Family veterans;
extern const Family serverClock;

}  // namespace server
