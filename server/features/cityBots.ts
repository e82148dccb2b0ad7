/** Bots that walk around the city and the boss maps, so that a lone player has company. */
import { keptState } from '#server/game/keptState';
import { login, second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { stateOf } from '#server/game/stateOf';
import { reserveName, type World } from '#server/game/World';
import { walkGridOf } from '#server/game/walkGrids';
import { hasFreeLine } from '#src/map/freeLine';
import { Announcement, announce, say } from './chat';
import { addHero } from './heroes/team';
import { roomyCells } from './roomyCells';
import { enterMap, moveTo, placeOf, playersOn } from './scene';
import { acceptAll, apply, hasBlocked, isFriend, sendMessage, unreadOf } from './social';

const CITY = 401001;
const people = [
  { nickname: '小满', classId: 2, map: CITY },
  { nickname: '石头', classId: 4, map: CITY },
  { nickname: '荒原之狼', classId: 7, map: 406201 },
  { nickname: '北极星', classId: 3, map: 406201 },
  { nickname: '盖革先生', classId: 6, map: 406301 },
];
for (const { nickname } of people) reserveName(nickname);

const answers = [
  '收到！城外见。',
  '刚巡逻回来，歇一会儿再聊。',
  '有空一起去清剿野外的怪物吧！#02#',
  '你的装备看起来不错嘛。',
];
/** In cells. */
const LONGEST_WALK = 8;
/** Distance in cells that bots keep from map points (spawn, NPCs) and other players, so that names don't overlap. */
const KEEP_AWAY = 4;
/** Chance per second that a bot starts to walk. */
const RESTLESSNESS = 0.25;

const hostsOf = stateOf((_: World) => ({ greetedAt: Number.NEGATIVE_INFINITY }));
const cityBotsOf = stateOf((world: World) =>
  people.flatMap(({ nickname, classId, map }) => {
    if (!world.game.maps(map)) return [];
    const loaded = world.players.find((one) => one.bot === 'wanderer' && one.nickname === nickname);
    const player = loaded ?? world.add({ bot: 'wanderer', nickname, headIcon: classId });
    if (!loaded) addHero(player, classId, nickname);
    enterMap(player, map);
    walk(player);
    return player;
  }),
);

/** Between two greetings, so that many newcomers don't drown what others say. */
const GREETING_SECONDS = 10;

const greetingOf = keptState('wanderers.greeting', (_: Player) => ({ isOver: false }));

/** Walks in a straight line to a random nearby cell. */
function walk(player: Player): void {
  const { world, game } = player;
  const from = placeOf(player);
  if (!from) return;
  const grid = walkGridOf(game, from.map);
  const others = playersOn(world, from.map).flatMap((other) => (other !== player && placeOf(other)) || []);
  const cells = roomyCells(world, from.map, from, LONGEST_WALK, KEEP_AWAY, others);
  // Checking the line is the costly part, so the search ends at the first free one from a random cell on.
  const first = Math.floor(game.random() * cells.length);
  const to = [...cells.slice(first), ...cells.slice(0, first)].find((cell) => hasFreeLine(grid, from, cell));
  if (to) moveTo(player, to.x, to.y);
}

function greet(newcomer: Player, host: Player): void {
  greetingOf(newcomer).isOver = true;
  announce(newcomer.world, Announcement.newPlayer, [newcomer.nickname]);
  say(host, `${newcomer.nickname}，欢迎来到曙光城！`);
  // The newcomer may have found or blocked the host before.
  if (!isFriend(host, newcomer) && !hasBlocked(newcomer, host)) apply(host, newcomer);
}

/** All bots, including those in guilds and teams, accept every friend request and reply to private messages. */
function beSociable(player: Player): void {
  player.leftAt = player.game.seconds;
  acceptAll(player);
  for (const other of unreadOf(player)) {
    if (!hasBlocked(other, player))
      sendMessage(player, other, answers[Math.floor(player.game.random() * answers.length)]!);
  }
}

// Creates the bots before the first player sees a map.
login.on(({ world }) => void cityBotsOf(world));

second.on((world) => {
  const cityBots = cityBotsOf(world);
  for (const player of cityBots) if (world.game.random() < RESTLESSNESS) walk(player);
  for (const player of world.players) if (player.isBot) beSociable(player);
  const [host] = cityBots;
  const hosts = hostsOf(world);
  if (world.game.seconds - hosts.greetedAt < GREETING_SECONDS) return;
  const newcomer = playersOn(world, CITY).find((player) => player.isOnline && !greetingOf(player).isOver);
  if (!host || !newcomer) return;
  greet(newcomer, host);
  hosts.greetedAt = world.game.seconds;
});
