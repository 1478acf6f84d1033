#pragma once

// A link that takes the player to a source of something. Its target is in the texts "outputcfgs", at its dialog's base plus its
// id: {"lvl": 60, "rlvl": 1, "desc": why it refuses, "fly": the teleport, "npc": the command after it}; "rlvl" may be left out.
//
//     link.onTap([this] { if (followTravelLink(LinkBase::forge, link.ID)) Close(); });
enum class LinkBase { character = 10000, hero = 20000, forge = 30000 };

// True if the teleport was accepted. A player with too low a level or too few rebirths ("rlvl") is told so; a link without an entry does nothing.
bool followTravelLink(LinkBase, int link);

// Only makes this check, for a link that opens a screen. Here "rlvl" replaces "lvl", and a link without an entry passes.
bool passesLinkGate(LinkBase, int link);
