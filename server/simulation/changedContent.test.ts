/** Checks that players of a saved game can go on after rows have left the pack. */
import { uniqBy } from 'es-toolkit';
import { expect, test } from 'vitest';
import { giveItems } from '#server/features/bag/index';
import { develop } from '#server/features/gm/developed';
import { totalPower } from '#server/features/heroes/attributes';
import { clearedStages, earningsOf } from '#server/features/stageProgress';
import { readContent } from '#server/game/content';
import { Game } from '#server/game/Game';
import { readBeginning, restore, snapshot } from '#server/saves/snapshot';
import { ConfigTable } from '#src/config/ConfigTable';
import type { TableSet } from '#src/config/tableSet';
import { AppraiseMsg, StageMsg } from '#src/proto';
import { strengthen, wear } from './moves/equipment';
import { absorbGene, raiseAffinity, strengthenGene } from './moves/genes';
import { analyseMachine } from './moves/training';
import { SimulatedPlayer } from './SimulatedPlayer';

/**
 * Restores saved games into packs whose tables have lost rows, and checks that the player is still
 * there, can fight, earns and keeps the power he should. The tests share a pattern: build a game
 * with full tables, develop a player, take a snapshot, open a second game with a shortened table,
 * restore into it and only then log in. The shared pack is not altered, because a shortened table
 * goes into a copy of the table set. Clock and random numbers are fixed, so a failure can be
 * repeated.
 */
const pack = readContent('public');
const MONDAY = new Date(2026, 0, 5, 9).getTime();
/**
 * In seconds, unlike MONDAY, which is in milliseconds.
 */
const DAY = 86_400;
/** The share of its rows that a table keeps. The developed player is beyond them in most. */
const KEPT = 0.4;
/**
 * Limits how often each way of growing is repeated, so that one which never runs out still ends.
 */
const STEPS = 100;
/** The share of their power that heroes keep at least, whichever table is cut. */
const LEAST_POWER = 0.5;

/** Returns the pack's tables, one of them without its last rows. */
function cut(name: string, { _item: rows }: ConfigTable<unknown>): TableSet {
  // Rounding up leaves at least one row in a table that had any: 5 rows become 2, and 1 stays 1.
  const kept = Object.entries(rows).slice(0, Math.ceil(KEPT * Object.keys(rows).length));
  return { ...pack.tables, [name]: new ConfigTable(name, Object.fromEntries(kept)) };
}

test('a developed player logs in, fights and earns for a day after any table has lost its last rows', () => {
  // Problems are collected instead of thrown, so one run names each table that causes trouble.
  const problems: string[] = [];
  const open = (tables: TableSet, note: (problem: string) => void) => {
    const log = (...words: unknown[]): void => {
      // Plain texts name what is missing.
      const error = words.find((word) => word instanceof Error);
      // Other messages are ignored, as the game may well mention a missing row as long as it goes
      // on.
      if (error || String(words[0]).startsWith('no reply')) note(`${words.join(' ')} ${error?.stack}`);
    };
    return new Game({ ...pack, tables, log, now: () => MONDAY, random: () => 0.3 });
  };
  const game = open(pack.tables, (problem) => problems.push(problem));
  const { player } = new SimulatedPlayer(game, 1);
  develop(player);
  // Parsed once and restored for each table in turn, so `restore` must leave it unchanged.
  const save = readBeginning(JSON.parse(snapshot(game)));
  const power = totalPower(player);

  for (const [name, table] of Object.entries(pack.tables)) {
    const note = (problem: string) => problems.push(`${name}: ${problem}`);
    const next = open(cut(name, table), note);
    restore(next, save);
    const me = new SimulatedPlayer(next, 1);
    me.wait(2);
    me.stayAway(DAY);
    me.wait(2);
    if (!me.ask(StageMsg.StartFieldFight, {})?.hb) note('there is no idle fight');
    // A login that created a new player instead of finding the saved one would show here.
    if (me.player.id !== player.id) note('the player is lost');
    // With a power of 1000, 500 still passes and 499 is noted.
    if (totalPower(me.player) < LEAST_POWER * power) note(`${power} power became ${totalPower(me.player)}`);
    // Written as a negation so that NaN is caught as well, which `<= 0` would let through.
    if (!(earningsOf(me.player, DAY).exp > 0)) note(`no income after ${clearedStages(me.player)} stages`);
  }
  expect(problems).toEqual([]);
});

test('growth beyond the levels that are left keeps what the highest of them gives', () => {
  const open = (tables: TableSet) => new Game({ ...pack, tables, log: () => {}, now: () => MONDAY, random: () => 0.3 });
  const game = open(pack.tables);
  const me = new SimulatedPlayer(game, 1);
  develop(me.player);
  // One piece for each part is enough to have something to strengthen in that place.
  const pieces = uniqBy([...pack.tables.cfg_itemequip.rows.values()], ({ parts }) => parts);
  giveItems(
    me.player,
    pieces.map(({ id }) => [id, 1]),
  );
  // Wearing and absorbing come first, since the growth below needs pieces and genes in place.
  for (const prepare of [wear, absorbGene]) while (prepare(me));
  for (const grow of [strengthen, analyseMachine, strengthenGene, raiseAffinity])
    for (let step = 0; step < STEPS && grow(me); step++);
  const save = snapshot(game);

  /** Returns the player's power after the table has lost its higher levels: the last two digits of its row ids. */
  const powerUpTo = (level: number, name: keyof TableSet): number => {
    // Row 1203 counts as level 3, so a limit of 2 drops it and keeps 1201 and 1202.
    const rows = Object.entries(pack.tables[name]._item).filter(([id]) => Number(id) % 100 <= level);
    const next = open({ ...pack.tables, [name]: new ConfigTable(name, Object.fromEntries(rows)) });
    restore(next, save);
    return totalPower(new SimulatedPlayer(next, 1).player);
  };
  const tables = ['cfg_itemequipstrengthen', 'cfg_soulmachinestrengthen', 'cfg_genelv', 'cfg_geneaffinity'] as const;
  // The player has to be beyond level 2 in each table. If his growth counts as the highest level
  // left, two levels give more power than one; equal power means that it was dropped altogether.
  const forgotten = tables.filter((name) => powerUpTo(2, name) <= powerUpTo(1, name));
  expect(forgotten).toEqual([]);
});

test('a box that was paid for and has left the pack still holds something', () => {
  const open = (tables: TableSet) =>
    new Game({ ...pack, tables, log: () => {}, now: () => MONDAY, random: () => 0.99 });
  const game = open(pack.tables);
  const before = new SimulatedPlayer(game, 1);
  develop(before.player);
  const box = Number(before.ask(AppraiseMsg.deal, {})!.info_list[0]);
  const next = open(cut('cfg_identifyTreasures', pack.tables.cfg_identifyTreasures));
  // Makes sure that the box really is among the rows cut off, as the test would prove nothing
  // otherwise.
  expect(next.tables.cfg_identifyTreasures.row(box)).toBeUndefined();
  // The snapshot is taken after the deal, so the save contains the box that the second game no
  // longer knows.
  restore(next, snapshot(game));
  const found = new SimulatedPlayer(next, 1).ask(AppraiseMsg.openBox, { stall_id: box })!;
  expect([...found.base_goods_list, ...found.base_gene_list]).not.toEqual([]);
});
