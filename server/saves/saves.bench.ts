import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { range } from 'es-toolkit';
import { develop } from '#server/features/gm/developed';
import { addHero } from '#server/features/heroes/team';
import { sendMail } from '#server/features/mails';
import { sendMessage } from '#server/features/social/privateChats';
import { readContent } from '#server/game/content';
import { Game } from '#server/game/Game';
import { login, passSecond } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import type { BenchLine } from '#tools/bench/BenchLine';
import { median } from '#tools/bench/scriptTime';
import { SaveFolder } from './SaveFolder';

const PLAYERS = 50;
const LIMIT_MS = 50;
const SECONDS = 300;
/** A server has run for long, so its code is compiled and its bots exist. */
const WARM_UP = 30;
/** What a player has after a year: a full mailbox, and chats that are as long as they get. */
const [MAILS, CONTACTS, LINES] = [100, 12, 50];

function playForAYear(game: Game): Player[] {
  const world = game.worlds.get(1)!;
  const players = range(PLAYERS).map((index) => {
    const player = world.add({ account: `a${index}`, nickname: `玩家${index}`, headIcon: 1 });
    addHero(player, 1, player.nickname);
    develop(player);
    return player;
  });
  for (const [index, player] of players.entries()) {
    for (const mail of range(MAILS))
      sendMail(player, { title: [`第${mail}天`], content: ['奖励'], items: [[200102, 5]] });
    for (const next of range(1, CONTACTS / 2 + 1)) {
      const other = players[(index + next) % PLAYERS]!;
      for (const line of range(LINES)) sendMessage(player, other, `今天一起打首领吗？我${line}点以后有空`);
    }
  }
  return players;
}

/** Replies wait until what they tell is saved. */
export async function benchSaves(): Promise<BenchLine[]> {
  const clock = { now: Date.now() };
  const game = new Game({ ...readContent('public'), log: console.warn, now: () => clock.now });
  const players = playForAYear(game);
  const folder = mkdtempSync(join(tmpdir(), 'saves-'));
  // New copies are made all the time.
  const saves = await SaveFolder.open(folder, game, 0);
  const waits: number[] = [];
  for (const second of range(WARM_UP + SECONDS)) {
    clock.now += 1000;
    const player = players[second % PLAYERS]!;
    player.client = { send: () => {} };
    login.happen(player);
    passSecond(game);
    // CPU time, since the others on a busy machine add less to it.
    const start = process.cpuUsage();
    await new Promise<void>((done) => game.tell(done));
    const { user } = process.cpuUsage(start);
    if (second >= WARM_UP) waits.push(user / 1000);
    void saves.save();
  }
  saves.close();
  rmSync(folder, { recursive: true });
  const longest = Math.max(...waits);
  return [
    {
      name: `Replies of a server with a year of ${PLAYERS} accounts wait for its save`,
      value: `${median(waits).toFixed(1)} ms, once ${longest.toFixed(1)} ms`,
      limit: `${LIMIT_MS} ms`,
      ok: longest <= LIMIT_MS,
    },
  ];
}
