/** Shared maps: players' positions, and the pushes that keep the others up to date. */

import { isEqual, sortBy } from 'es-toolkit';
import { handle, listen } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { login, logout, teamChanged } from '#server/game/moments';
import { type Player, pushTo } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { World } from '#server/game/World';
import { walkGridOf } from '#server/game/walkGrids';
import type { Point } from '#src/battle/rules/facing';
import { RoleAttrMap } from '#src/battle/rules/RoleAttrMap';
import { hasFreeLine } from '#src/map/freeLine';
import type { MapFile } from '#src/map/MapFile';
import { BORN_P_ID } from '#src/map/mapPoints';
import { type Draft, type Pt_SenceRole, type Pt_SenRoleMsg, SceneMsg } from '#src/proto';
import { attributesOf } from './heroes/attributes';
import { fightingHeroes, positionOf } from './heroes/lineUp';
import { roomyCells } from './roomyCells';

/** A player's cell on a shared map. */
export interface Place {
  readonly map: number;
  /** Only players with the same group see each other. Undefined on a map that everybody shares. */
  readonly group?: number | undefined;
  readonly x: number;
  readonly y: number;
  /** Missing until a newcomer walks. */
  readonly hasWalked?: boolean;
}

interface Trace {
  /** Where the player last stood. */
  last?: Place;
  /** The connection was lost on the map. A client that reconnects continues without entering again. */
  isCutOff?: boolean;
  /** The looks that were last sent to the map. */
  shown?: Looks;
}

/** The players who are on a shared map now. */
const placesOf = keptState('scene.places', (_: World) => new Map<Player, Place>());
const traceOf = keptState('scene.trace', (_: Player): Trace => ({}));

export const placeOf = (player: Player): Place | undefined => placesOf(player.world).get(player);

export const playersOn = (world: World, map: number): Player[] =>
  Array.from(placesOf(world)).flatMap(([player, place]) => (place.map === map ? player : []));

const peopleAt = (world: World, { map, group }: Pick<Place, 'map' | 'group'>): Player[] =>
  playersOn(world, map).filter((player) => placeOf(player)?.group === group);

const othersAround = (player: Player, place: Place): Player[] =>
  peopleAt(player.world, place).filter((other) => other !== player);

type GroupOf = (player: Player, map: number) => number | undefined;

const groupings: GroupOf[] = [];

/** Gives each group, such as a guild, a map of its own. `groupOf` returns the group's id, or undefined for other maps. */
export const splitMaps = (groupOf: GroupOf): void => void groupings.push(groupOf);

function groupOn(player: Player, map: number): number | undefined {
  for (const groupOf of groupings) {
    const group = groupOf(player, map);
    if (group !== undefined) return group;
  }
  return undefined;
}

type Looks = Partial<Omit<Pt_SenRoleMsg, 'nickname'>>;

const lookSources: ((player: Player) => Looks)[] = [];

/** Registers a source of a player's looks, such as mounts, clothes or titles. Call `looksChanged` when they change. */
export const addLooks = (source: (player: Player) => Looks): void => void lookSources.push(source);

export const looksOf = (player: Player): Looks => Object.assign({}, ...lookSources.map((source) => source(player)));

function record(player: Player, { x, y }: Place): Draft<Pt_SenceRole> {
  const [leader] = fightingHeroes(player);
  const looks = {
    nickname: player.nickname,
    hero_id: leader.classId,
    hero_lv: positionOf(player, leader).level,
    move_speed: Math.floor(attributesOf(player, leader).get(RoleAttrMap.move_speed) ?? 0),
    ...looksOf(player),
  };
  return { uid: player.id, x, y, role_info: looks };
}

/** Returns the map's spawn point. */
export const startOf = ({ itemData }: MapFile): Point => itemData[BORN_P_ID]?.[0] ?? { x: 0, y: 0 };

/** In cells: how far from the spawn point newcomers may stand, and the distance that they keep from each other. */
const ARRIVAL = { reach: 6, distance: 2 };

/**
 * Returns a newcomer's place beside the spawn point, clear of everybody else. Each client shows its own player at the
 * spawn point itself, and would otherwise show all others who have just arrived inside that figure.
 */
function arrivalPlace({ world, game }: Player, map: number, group: number | undefined, start: Point): Point {
  const players = peopleAt(world, { map, group }).map((other) => placesOf(world).get(other)!);
  const cells = roomyCells(world, map, start, ARRIVAL.reach, ARRIVAL.distance, players);
  const nearestFirst = sortBy(cells, [({ x, y }) => Math.hypot(x - start.x, y - start.y)]);
  return nearestFirst.find((cell) => hasFreeLine(walkGridOf(game, map), start, cell)) ?? start;
}

function appear(player: Player, place: Place): void {
  placesOf(player.world).set(player, place);
  traceOf(player).shown = looksOf(player);
  pushTo(othersAround(player, place), SceneMsg.move, { sence_role: record(player, place) });
}

export function enterMap(player: Player, map: number, group = groupOn(player, map)): void {
  const file = player.game.maps(map) ?? refuse(Code.noSuchMap);
  leaveMap(player);
  appear(player, { map, group, ...arrivalPlace(player, map, group, startOf(file)) });
}

export function leaveMap(player: Player): void {
  const place = placeOf(player);
  if (!place) return;
  traceOf(player).last = place;
  placesOf(player.world).delete(player);
  pushTo(othersAround(player, place), SceneMsg.playerLeft, { uid: player.id });
}

/** Sends the player's current looks to everybody on the map, including the player. */
export function looksChanged(player: Player): void {
  const place = placeOf(player);
  if (!place) return;
  traceOf(player).shown = looksOf(player);
  pushTo(peopleAt(player.world, place), SceneMsg.move, { sence_role: record(player, place) });
}

// Mechas, pets and genes change both a hero's strength and its looks.
teamChanged.on((player) => {
  if (placeOf(player) && !isEqual(traceOf(player).shown, looksOf(player))) looksChanged(player);
});

/** Sends the player the list of everybody on the map. */
function showMap(player: Player): void {
  const place = placeOf(player);
  if (!place) return;
  const everyone = peopleAt(player.world, place);
  player.push(SceneMsg.players, { sence_roles: everyone.map((other) => record(other, placeOf(other)!)) });
}

export function moveTo(player: Player, x: number, y: number): void {
  const place = placeOf(player);
  const file = place && player.game.maps(place.map);
  if (!file || !isInside(file, x, y) || (place.x === x && place.y === y)) return;
  placesOf(player.world).set(player, { ...place, x, y, hasWalked: true });
  pushTo(othersAround(player, place), SceneMsg.move, { pos: { uid: player.id, x, y } });
}

const isInside = ({ mapWidth, mapHeight }: MapFile, x: number, y: number): boolean => x < mapWidth && y < mapHeight;

type Admit = (player: Player, map: number) => void;

const guards: Admit[] = [];
/** Registers a check for entering a map from elsewhere. It can refuse, or charge an entry fee. */
export const guardMaps = (admit: Admit): void => void guards.push(admit);

handle(SceneMsg.enter, (player, { map_id }) => {
  if (!player.game.maps(map_id)) refuse(Code.noSuchMap);
  if (placeOf(player)?.map !== map_id) for (const admit of guards) admit(player, map_id);
  enterMap(player, map_id);
  showMap(player);
  const { x, y } = placeOf(player)!;
  return { map_id, pos: { uid: player.id, x, y } };
});

/**
 * A client reports its own player's cell at the first touch, even if the player has not walked. For everybody who has
 * just arrived that is the spawn point, so it doesn't count as a move: they would stand inside each other again.
 *
 * A client that puts its player back to where it last stood reports that cell first. The others see it there at once.
 */
listen(SceneMsg.move, (player, { x, y }) => {
  const place = placeOf(player);
  const file = place && player.game.maps(place.map);
  if (!file) return;
  const start = startOf(file);
  const distance = Math.hypot(x - start.x, y - start.y);
  if (place.hasWalked || (distance > 0 && distance <= ARRIVAL.reach)) moveTo(player, x, y);
  else if (distance > 0 && isInside(file, x, y)) {
    leaveMap(player);
    appear(player, { ...place, x, y, hasWalked: true });
  }
});
listen(SceneMsg.leave, leaveMap);

/** The main screen is ready. */
listen(SceneMsg.reportScreen, (player, { map_type }) => {
  if (map_type) showMap(player);
});

logout.on((player) => {
  traceOf(player).isCutOff = placeOf(player) !== undefined;
  leaveMap(player);
});

login.on((player) => {
  const { last, isCutOff } = traceOf(player);
  // The map's group may have changed meanwhile, for example because the player has left the guild.
  if (!last || !isCutOff || groupOn(player, last.map) !== last.group) return;
  appear(player, last);
  showMap(player);
});
