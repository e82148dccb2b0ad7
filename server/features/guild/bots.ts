/** What bots do in guilds: they join and lead them, and help their mates. */

import { isRival, rivalsOf } from '#server/features/duels/rivals';
import { keptState } from '#server/game/keptState';
import { login, second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import type { World } from '#server/game/World';
import { takeAsBot } from './boxes';
import { type Guild, guildOf, guildsOf, leave, type Member } from './Guild';
import { admit, apply, returnPost } from './membership';
import { helpAll, setOut } from './missions';
import { makeRoom, settleFirst } from './settlements';
import { upgradeAsBot } from './upgrades';

/** The range of bots that join guilds founded by players. */
const LONERS = [4, 10] as const;

/** Seconds after which a bot applies again to a guild that has refused or expelled it. */
const PATIENCE = 3 * 86_400;

/** Seconds after which bots leave a guild whose players are all away, so that other guilds find members. */
const LONGEST_BREAK = 3 * 86_400;

/** Chance per second that a bot acts, which comes to once every few minutes. */
const RESTLESSNESS = 0.004;
/** Chance per second that a bot without a guild looks for one. */
const SEARCH = 0.05;

/** Founds the bot guilds on first use. Without the guild tables there are none. */
const lonersOf = keptState('guild.loners', (world: World): Loner[] => {
  if (!world.game.st.getGuildLvInfo(1)) return [];
  settleFirst(world);
  return rivalsOf(world)
    .slice(...LONERS)
    .map((player) => ({ player, asked: new Set<Guild>() }));
});

/** Returns the players who still come to their guild. */
const playersIn = ({ members, world }: Guild): Member[] =>
  members.filter(
    ({ player }) => !isRival(player) && (player.isOnline || world.game.seconds - player.leftAt < LONGEST_BREAK),
  );

const isDeserted = (guild: Guild): boolean => playersIn(guild).length === 0;

interface Loner {
  readonly player: Player;
  /** The guilds to which it has applied lately. */
  readonly asked: Set<Guild>;
  /** When it forgets `asked`, in seconds. */
  forgetsAt?: number;
}

function lookForGuild(loner: Loner): void {
  const { player, asked } = loner;
  const own = guildOf(player);
  if (own && own.master.player !== player && isDeserted(own)) {
    leave(own, player);
    asked.delete(own);
  }
  if (own || player.game.random() > SEARCH) return;
  const now = player.game.seconds;
  if (now >= (loner.forgetsAt ?? 0)) {
    asked.clear();
    loner.forgetsAt = now + PATIENCE;
  }
  const guild = guildsOf(player.world).find(
    (one) => !isRival(one.master.player) && !asked.has(one) && one.takes(player) && !isDeserted(one),
  );
  if (!guild) return;
  asked.add(guild);
  apply(player, guild);
}

/** Bot guilds accept every applicant while they have room. */
function decide(guild: Guild): void {
  for (const applicant of guild.applications.keys()) {
    if (guildOf(applicant) || guild.isFull) guild.applications.delete(applicant);
    else admit(guild, applicant);
  }
}

function lead(guild: Guild): void {
  if (!guild.isSettlement) returnPost(guild, playersIn(guild));
  if (isRival(guild.master.player)) upgradeAsBot(guild);
}

function beActive(player: Player): void {
  player.leftAt = player.game.seconds;
  takeAsBot(player);
  helpAll(player);
  setOut(player);
  const guild = guildOf(player);
  if (guild?.master.player === player) lead(guild);
}

login.on(({ world }) => void lonersOf(world));

second.on((world) => {
  const loners = lonersOf(world);
  for (const guild of guildsOf(world)) {
    if (isRival(guild.master.player)) decide(guild);
    for (const { player } of guild.members) {
      if (isRival(player) && world.game.random() < RESTLESSNESS) beActive(player);
    }
  }
  loners.forEach(lookForGuild);
  makeRoom(
    world,
    loners.map(({ player }) => player),
  );
});
