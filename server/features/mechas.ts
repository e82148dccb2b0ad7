/** Mecha refining. Each use adds a little to a worn mecha's attributes, until all have reached their limit. */

import { handle } from '#server/game/handlers';
import { Deed, did } from '#server/game/moments';
import { Code, refuse } from '#server/game/Refusal';
import { EquipPart } from '#src/config/itemKinds';
import { refineDegree } from '#src/config/refining';
import type { Pair } from '#src/config/rows/Row';
import { EquipMsg } from '#src/proto';
import { takeItems } from './bag';
import { refineSkills } from './equipment/pieces';
import { wornBy } from './equipment/worn';
import { addSkills, heroChanged } from './heroes/attributes';
import { heroesOf } from './heroes/Hero';

addSkills((hero, player) => {
  const piece = wornBy(player, hero).get(EquipPart.Mecha);
  return piece ? refineSkills(player.game.st, piece).map((id) => ({ cfg_skill_id: id, lvl: 1 })) : [];
});

handle(EquipMsg.CS_MECHA_REFINE, (player, { id }) => {
  const { st, random } = player.game;
  // Only a mecha that one of the heroes wears can be refined; the id of one in the bag finds no
  // hero and is refused.
  const hero = heroesOf(player).find((one) => wornBy(player, one).get(EquipPart.Mecha)?.id === id);
  const piece = hero && wornBy(player, hero).get(EquipPart.Mecha);
  if (!hero || !piece) return refuse(Code.noSuchItem);
  const row = st.getItemEquipRefineData(piece.kind) ?? refuse(Code.badRequest);
  const before = new Map(piece.refined);
  // This has to come before the items are taken, or a fully refined mecha would still cost them.
  if (refineDegree([...before], row.refine_limit) >= 100) refuse(Code.highestLevel);
  takeItems(player, row.item.slice(0, 1));

  const limits = new Map(row.refine_limit);
  // The gain is a whole number from `least` to `most`, both included: with 2 and 5, a random 0.8
  // gives 2 + floor(3.2) = 5. A row without `most` gives a fixed gain. The sum stops at the limit,
  // which is 0 for an attribute that has none.
  const refined = row.refine.map(([attribute = 0, least = 0, most = least]): Pair => {
    const gain = least + Math.floor(random() * (most - least + 1));
    return [attribute, Math.min((before.get(attribute) ?? 0) + gain, limits.get(attribute) ?? 0)];
  });
  // `piece` keeps its old values, so the refined copy must replace it among the worn pieces before
  // the hero is reckoned anew.
  const better = { ...piece, refined };
  wornBy(player, hero).set(EquipPart.Mecha, better);
  heroChanged(player, hero);
  did(player, Deed.refineMecha);
  return {
    refine_attr: refined.map(([attr_id, attr_val]) => ({ attr_id, attr_val })),
    skill_list: refineSkills(st, better),
  };
});
