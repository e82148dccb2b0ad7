/** A player who has everything, for tests of what then remains. */
import { range, uniqBy } from 'es-toolkit';
import { amountOf } from '#server/features/assets';
import { bagOf, giveItems } from '#server/features/bag/index';
import { dronesOf } from '#server/features/drones';
import { stoneBagOf } from '#server/features/energyStones/StoneBag';
import { giveGenes } from '#server/features/genes/gains';
import { develop } from '#server/features/gm/developed';
import { found, guildOf, leave } from '#server/features/guild/Guild';
import { sparesOf } from '#server/features/heroes/lineUp';
import { careerOf } from '#server/features/military/rank';
import { giveTitle } from '#server/features/titles';
import { raiseVip } from '#server/features/vip/index';
import type { Game } from '#server/game/Game';
import { handlerOf } from '#server/game/handlers';
import { keptStates } from '#server/game/keptState';
import { Deed } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Refusal } from '#server/game/Refusal';
import { TopCoinType } from '#src/config/currency';
import { GRADE_BREAK, isGradeBreak, MATERIAL_SLOTS } from '#src/config/drones';
import { HOLES } from '#src/config/energyStones';
import { ItemType } from '#src/config/itemKinds';
import type { Pair } from '#src/config/rows/Row';
import {
  AssistMsg,
  BagMsg,
  ChatMsg,
  DroneMsg,
  defaultBody,
  EnergyStoneMsg,
  EquipMsg,
  FashionMsg,
  FootprintMsg,
  GeneBookMsg,
  GuildCampMsg,
  GuildHallMsg,
  GuildShopMsg,
  GuildSkillMsg,
  type Messages,
  MilitaryMsg,
  type Replies,
  type Requests,
  SuitMsg,
  VipMsg,
} from '#src/proto';
import { climbLair } from './moves/copies';
import { installParts, refineMecha, strengthen, upgradeSuit } from './moves/equipment';
import { absorbGene, openGeneSlot, raiseAffinity, strengthenGene } from './moves/genes';
import { learnTalent, raiseTeamLevel, takeReagent, unlockAssistSlot } from './moves/heroes';
import { claimAchievement, claimDailyTask, claimLevelAward, signIn } from './moves/income';
import type { Move } from './moves/Move';
import { research } from './moves/social';
import { activateDrone, analyseMachine, learnTactic, masterMounts, raiseBloodline, refitMount } from './moves/training';
import { SimulatedPlayer } from './SimulatedPlayer';

const WEALTH = 3_000_000_000;
const coins = [
  TopCoinType.diamond,
  TopCoinType.gold_coin,
  TopCoinType.honner,
  TopCoinType.guildCoin,
  TopCoinType.nature,
  TopCoinType.pureWater,
];
/** More than any achievement or task counts. */
const DEEDS = 1000;
const GUILD_FUNDS = 1_000_000_000;
/** Rows of cfg_general with the sizes of the bags. */
const bagSizes: readonly number[] = [1, 3, 24, 101];
const ROOM = 100_000;
/** The levels that `start` gives. */
const START = 12;

type Asked = keyof Requests & keyof Replies;

/** A player who sends requests without a connection: nothing is computed only to be pushed, and no time passes. */
function offline(player: Player): SimulatedPlayer {
  const ask = (id: Asked, body: object): unknown => {
    try {
      return handlerOf(id)!.run(player, defaultBody(`Cs_${id}` as keyof Messages, body)) ?? {};
    } catch (error) {
      if (error instanceof Refusal) return undefined;
      throw error;
    }
  };
  const own = { player, game: player.game, ask, tap: ask, hold: ask, wait: () => {} };
  return Object.assign(Object.create(SimulatedPlayer.prototype), own);
}

/** Fills the purse, and the bag with whatever can be stacked. */
function supply(player: Player): void {
  const rows = [...player.game.tables.cfg_item.rows.values()];
  const stacks = rows.filter(({ overlay_num = 1, type }) => overlay_num > 1 && type !== ItemType.Currency);
  const lacking = [
    ...coins.map((coin): Pair => [coin, WEALTH - amountOf(player, coin)]),
    ...stacks.map(({ id, overlay_num = 1 }): Pair => [id, overlay_num - bagOf(player).count(id)]),
  ];
  giveItems(
    player,
    lacking.filter(([, count]) => count > 0),
  );
}

/**
 * Gives a player everything: all growth ends at its highest level, every place is filled and every reward claimed. What
 * is bought and fought for each day is left. New pages come later, so he has to log in anew.
 */
export function complete(player: Player): void {
  const { game, client } = player;
  const limit = makeRoom(game);
  player.client = undefined;
  develop(player, game.tables.cfg_herolvl.rows.size);
  raiseVip(player, WEALTH);
  const before = guildOf(player);
  if (before) leave(before, player);
  found(player, '登顶', { funds: GUILD_FUNDS });
  // Counting each deed would take most of the time, and nobody counts what bots do.
  const deeds = keptStates.get(player)!.get('tasks.feats.counts') as Map<number, number>;
  for (const kind of Object.values(Deed)) deeds.set(kind, DEEDS);
  Object.defineProperty(player, 'isBot', { value: true, configurable: true });

  const me = offline(player);
  fillPlaces(me);
  for (const move of growth) exhaust(me, move);
  Reflect.deleteProperty(player, 'isBot');
  for (const move of claims) exhaust(me, move);
  supply(player);
  limit();
  player.client = client;
}

/** Lifts the limits of all bags. Returns a function that sets them again. */
export function makeRoom({ st }: Game): () => void {
  const { generalCfg } = st;
  Object.assign(st, {
    generalCfg: (row: number | string) => (bagSizes.includes(Number(row)) ? ROOM : generalCfg(row)),
  });
  return () => void Object.assign(st, { generalCfg });
}

/** Gives a developed player a start in every kind of growth, and the means to go on. */
export function start(player: Player): void {
  const { client } = player;
  player.client = undefined;
  const me = offline(player);
  for (const move of growth) {
    supply(player);
    for (let times = 0; times < START && move(me); times++);
  }
  supply(player);
  player.client = client;
}

/** Makes a move until it fails with full bags. */
function exhaust(me: SimulatedPlayer, move: Move): void {
  let wasPossible = true;
  while (wasPossible) {
    supply(me.player);
    wasPossible = false;
    while (move(me)) wasPossible = true;
  }
}

/** Gives every hero the best of everything that is worn. */
function fillPlaces(me: SimulatedPlayer): void {
  const { player } = me;
  const [pieces, stones] = [me.rows('cfg_itemequip'), me.rows('cfg_energystone')];
  const best = uniqBy(
    pieces.toSorted((a, b) => b.rare - a.rare),
    ({ parts }) => parts,
  );
  const kinds = uniqBy(
    stones.toSorted((a, b) => b.rare - a.rare),
    ({ subclass }) => subclass,
  );
  const star = Math.max(...me.rows('cfg_genefuse').map(({ lv }) => lv));
  for (const { id: hero_id } of me.heroes) {
    bagOf(player).addApart(best.map(({ id }) => [id, 1]));
    me.ask(EquipMsg.WearAllEquipsProto, { hid: hero_id });
    giveGenes(
      player,
      me.rows('cfg_gene').map(({ id }) => [id, star, 1, 1]),
    );
    for (const hole_id of range(HOLES + 1)) {
      supply(player);
      me.ask(EnergyStoneMsg.openHole, { hero_id, hole_id });
    }
    for (const kind of kinds) {
      giveItems(player, [[kind.id, 1]]);
      const { id } = stoneBagOf(player).stones.at(-1)!;
      range(HOLES + 1).some((hole_id) => me.ask(EnergyStoneMsg.insert, { id, hero_id, hole_id }));
    }
  }
}

/** Makes a move that does one thing for the first hero who lacks it. */
const forHeroes =
  (act: (me: SimulatedPlayer, hid: number) => boolean): Move =>
  (me) =>
    me.heroes.some(({ id }) => act(me, id));

const dress: Move = forHeroes((me, hid) => {
  const { fashion_list = [] } = me.ask(FashionMsg.REQ_FASHION_LIST, {}) ?? {};
  const owned = fashion_list.find((one) => one.hid === hid)?.fashion_msg ?? [];
  return me.rows('cfg_fashion').some(({ id: fid }) => {
    const fashion = owned.find((one) => one.fid === fid);
    if (!fashion) return me.ask(FashionMsg.REQ_ACTIVE_FASHION, { hid, fid });
    const dye = me.rows('cfg_color').find((row) => row.fasion_id === fid && !fashion.dye_ids.includes(row.color_id));
    return (
      (dye && me.ask(FashionMsg.REQ_ACTIVE_COLOR, { hid, fid, dye_id: dye.color_id })) ||
      me.ask(FashionMsg.REQ_UPGRADE_FASHION, { hid, fid })
    );
  });
});

const leaveTraces: Move = (me) => {
  for (const { id: hid } of me.heroes) {
    for (const { id: tid } of me.rows('cfg_footEffect')) {
      me.ask(FootprintMsg.activate, { hid, tid });
      while (me.ask(FootprintMsg.upgrade, { hid, tid }));
    }
  }
  return false;
};

const refitDrones: Move = (me) =>
  [...dronesOf(me.player).values()].some(({ row, step }) => {
    const next = me.game.tables.cfg_uavstrength.row(step.id + 1);
    if (next?.uav_id !== row.id) return false;
    const ores = Array<number>(MATERIAL_SLOTS).fill(row.ores.at(-1)![0]);
    const info_list = isGradeBreak(step, next) ? [GRADE_BREAK] : ores;
    return me.ask(DroneMsg.REQ_UPGRADE_DATA, { id: row.id, xid: next.id, info_list });
  });

/** The tasks of a rank count as done. */
const promote: Move = (me) => {
  const career = careerOf(me.player);
  const { need_mis = [] } = me.game.st.getArmyRankItem(career.rank) ?? {};
  Object.assign(career, { place: Math.max(0, need_mis.length - 1), isJoined: true, isPaid: true });
  return !!me.ask(MilitaryMsg.promote, {});
};

const collect: Move = (me) => {
  for (const { id } of me.rows('cfg_title')) giveTitle(me.player, id);
  for (const { id: cf_id } of me.rows('cfg_chatFashion')) me.ask(ChatMsg.activateFrame, { cf_id });
  for (const { id: gene_id } of me.rows('cfg_gene')) me.ask(GeneBookMsg.record, { gene_id });
  for (const { lvl: level } of me.rows('cfg_viplv')) me.ask(VipMsg.CS_GET_VIP_GIFT, { level });
  return false;
};

/** Recruits a hero for each assist slot. */
const recruitAssistants: Move = (me) =>
  bagOf(me.player).all.some(
    ({ id, kind }) =>
      me.game.st.GetItemData(kind)?.get_heroid && me.ask(BagMsg.UseGoodsProto, { id, use_num: 1, select_id: 0 }),
  );

const fillAssistSlots: Move = (me) => {
  for (const [index, { id }] of sparesOf(me.player).entries())
    me.ask(AssistMsg.fillSlot, { index: index + 1, hid: id });
  return false;
};

/** A card that is not needed any more can still be used. */
const activateMounts: Move = (me) => {
  for (const { id, kind } of bagOf(me.player).all)
    if (me.game.st.GetItemData(kind)?.activation_id) me.ask(BagMsg.REQ_ACTIVE_RIDE_CARD, { id, use_num: 1 });
  return false;
};

const upgradeEliteSuit: Move = (me) =>
  (me.ask(SuitMsg.CS_EQUIP_SUIT_MAIN_INFO, {})?.list ?? []).some(({ hero_id, elite_parts }) =>
    elite_parts.some((parts) => me.ask(SuitMsg.CS_EQUIP_ELITE_SUIT_UPGRADE, { hero_id, parts })),
  );

const strengthenStones: Move = forHeroes((me, hero_id) =>
  range(HOLES + 1).some((hole_id) => me.ask(EnergyStoneMsg.strengthen, { hero_id, hole_id })),
);

/** The hall comes first, as the others need its level. */
const upgradeGuild: Move = (me) =>
  [
    me.ask(GuildHallMsg.upgrade, {}),
    me.ask(GuildSkillMsg.upgradeCentre, {}),
    me.ask(GuildShopMsg.upgrade, {}),
    me.ask(GuildCampMsg.upgrade, {}),
  ].some((reply) => reply);

const growth: readonly Move[] = [
  upgradeGuild,
  research,
  promote,
  strengthen,
  refineMecha,
  upgradeSuit,
  upgradeEliteSuit,
  installParts,
  openGeneSlot,
  absorbGene,
  strengthenGene,
  raiseAffinity,
  takeReagent,
  learnTalent,
  unlockAssistSlot,
  raiseTeamLevel,
  raiseBloodline,
  strengthenStones,
  activateMounts,
  masterMounts,
  refitMount,
  analyseMachine,
  learnTactic,
  activateDrone,
  refitDrones,
  dress,
  leaveTraces,
  recruitAssistants,
  fillAssistSlots,
  climbLair,
  collect,
];

const claims: readonly Move[] = [claimLevelAward, claimDailyTask, signIn, claimAchievement];
