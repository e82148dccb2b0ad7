/** Requests for the player's heroes: their data, their growth, and viewing those of other players. */

import { panelOf, scoresOf } from '#server/features/equipment/panel';
import { militaryRank } from '#server/features/military/rank';
import { clearedStages } from '#server/features/stageProgress';
import { handle } from '#server/game/handlers';
import { Deed, did, login } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { fitName } from '#server/game/words';
import { GrowthMsg, HeroMsg, StageMsg } from '#src/proto';
import { attributeList, heroAttributes, warHeroes } from './attributes';
import { buyLevel, experienceOf } from './experience';
import { heroesOf, heroMessage, heroOf } from './Hero';
import { addHero, checkClass, checkNextHero } from './team';

/**
 * Covers the line-up only. Spare heroes are not included.
 */
const allAttributes = (player: Player) => ({
  hero_att_list: heroesOf(player).map((hero) => heroAttributes(player, hero)),
});

login.on((player) => {
  player.push(HeroMsg.ExpPoolProto, { exper_pool: experienceOf(player) });
  // The client needs these as the baseline for later changes.
  player.push(HeroMsg.RolesAttrValuesProto, allAttributes(player));
});

// `heroOf` searches the line-up, so the id of a spare hero is refused like an unknown one.
handle(HeroMsg.RoleDetailsProto, (player, { hid }) => ({ att_list: attributeList(player, heroOf(player, hid)) }));
handle(HeroMsg.RolesAttrValuesProto, allAttributes);
handle(StageMsg.getWarHeroAtt, (player) => ({ war_heros: warHeroes(player) }));

handle(HeroMsg.RoleUpateRankProto, (player, { hid }) => {
  // `buyLevel` changes this same object, so the reply below reads the new level from it.
  const hero = heroOf(player, hid);
  buyLevel(player, hero);
  return { exper_pool: experienceOf(player), hero_info: { hid: hero.id, grade: hero.level } };
});

handle(HeroMsg.ChangeRoleNameProto, (player, { hid, hero_name }) => {
  // The hero is looked up before the name is checked, so an unknown id is refused first, whatever
  // the name.
  heroOf(player, hid).name = fitName(player.game.st, hero_name);
});

handle(HeroMsg.createRoleProto, (player, { hero_id }) => {
  // Both checks come before `addHero`, so a refusal changes nothing. They are needed because
  // `addHero` itself checks neither stages nor class, and would put a sixth hero among the spares.
  checkNextHero(player);
  checkClass(player.game.st, heroesOf(player), hero_id);
  const hero = addHero(player, hero_id);
  did(player, Deed.createHero);
  return { hero_msg: heroMessage(hero), military_lv: militaryRank(player) };
});

handle(HeroMsg.otherHeroes, ({ world }, { role_id }) => {
  // Everything below is computed for `other`, not for the player who asks. The list is reversed,
  // so the leader comes last, as in `warHeroes`.
  const other = world.playerById(role_id) ?? refuse(Code.noSuchRole);
  return {
    hero_msg_list: heroesOf(other)
      .map((hero) => ({
        ...panelOf(other, hero),
        hm: heroMessage(hero),
        hes_msg: scoresOf(other, hero),
        military_lv: militaryRank(other),
      }))
      .reverse(),
  };
});

// `number` is the same count that `checkNextHero` compares with the unlock table.
handle(GrowthMsg.CS_GET_ROLE_UNLOCK, (player) => ({
  role_info: heroesOf(player).map(({ classId }) => ({ roel_id: classId })),
  number: clearedStages(player),
}));
