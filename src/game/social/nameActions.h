#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"
#include "game/social/relationRecords.h"

class Q8Dialog;

// What the menus on a player's name do. `name` is the name as it was received. Nothing happens if it is empty.
namespace social {

void startPrivateChat(const std::string& name);
void startPrivateChat(const std::string& name, Q8Dialog& closes); // closes that dialog if the chat opens
void viewEquipment(const std::string& name);
void viewEquipment(const std::string& name, int heroJob);  // 0: the player's equipment, not a hero's
void makeARelation(const std::string& name, RelationList); // doesn't ask the player first
void add2FriendList(const std::string& name);
void add2BlackList(const std::string& name); // asks first
void inviteToTeam(const std::string& name);  // makes a team first if the player has none
void inviteToGuild(const std::string& name); // doesn't check that the player has a guild
void banFromChat(const std::string& name);   // for the royal city's owner

// Owns the open confirmation alerts, so that they close when the character leaves the game.
struct NameActions : One<NameActions, Lifetime::role> {
    Scope scope;
};

}
