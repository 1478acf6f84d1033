#pragma once

// A link that teleports the player to where he can get something. Its entry in the texts "outputcfgs" has the index `LinkBase` +
// the link's id: {"lvl": the least level, "rlvl": the least rebirths, "desc": the text of a refusal, "fly": the destination,
// "npc": the command after the teleport}.
//
//     link.onTap([this] { if (followTravelLink(LinkBase::forge, link.ID)) Close(); });
enum class LinkBase { character = 10000, hero = 20000, forge = 30000 };

// False if the teleport was refused. Shows "desc" if the player's level or rebirths are too low.
bool followTravelLink(LinkBase, int link);

// For a link that opens a screen. False if the player's level or rebirths are too low; it then shows "desc".
bool passesLinkGate(LinkBase, int link);
