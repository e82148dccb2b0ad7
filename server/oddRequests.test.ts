/*
 * Runs thousands of generated requests against the handlers of one player and checks the player's
 * goods after each. Field values come from odd constants, from numbers that the server sent
 * earlier, and from the ids of owned heroes and items, so that many requests get past the first
 * checks. Replies and pushes feed that pool as the run goes on. The random sequence is fixed, and
 * the requests run one after the other without a socket.
 */
import { expect, test } from 'vitest';
import { assetsOf } from '#server/features/assets';
import { storesOf } from '#server/features/bag/stores';
import { runCommand } from '#server/features/gm/commands';
import { experienceOf } from '#server/features/heroes/experience';
import { ownedHeroes } from '#server/features/heroes/lineUp';
import { readContent } from '#server/game/content';
import { handlerOf } from '#server/game/handlers';
import { login } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, Refusal } from '#server/game/Refusal';
import { startTestServer } from '#server/testServer';
import { gmOrderOf } from '#src/config/gmLine';
import { isRequestId, replyClass, requestClass, skarnvel_pt } from '#src/proto';
import { messageType } from '#src/proto/package';

const REQUESTS = 10_000;
/** The first digits of the GM commands, which may change anything. */
const GM = 1000;
/** A failed attempt uses up its materials. */
const ATTEMPTS: readonly number[] = [Code.composeFailed, Code.droneUpgradeFailed];
/**
 * Repeated entries are picked more often: 1 has three chances in fifteen.
 */
const ODD = [0, 1, 1, 1, 2, 2, 3, 4, 5, 10, 999, 1.5, -1, 2 ** 31, 2 ** 32 - 1];

/** Returns the same sequence of numbers from 0 to 1 in every run. */
function makeRandom(): () => number {
  let state = 1;
  return () => {
    // The product stays below 2 ** 53, so the arithmetic is exact. The first state is 48,271.
    state = (state * 48_271) % 2_147_483_647;
    return state / 2_147_483_647;
  };
}

/** Everything that the player owns, by kind. */
function goodsOf(player: Player): Map<string, number> {
  const goods = new Map([['exp', experienceOf(player)]]);
  for (const { asset_type, asset_num } of assetsOf(player)) goods.set(`asset ${asset_type}`, Number(asset_num));
  for (const { all } of Object.values(storesOf(player))) {
    // The same kind can lie in several places, so the counts are added up.
    for (const { kind, count } of all) goods.set(`item ${kind}`, (goods.get(`item ${kind}`) ?? 0) + count);
  }
  return goods;
}

test('requests with odd values never fail, take something for a refusal, or leave an impossible amount', async () => {
  const { enter, game, log } = await startTestServer({}, { ...readContent('public'), allowsGm: true });
  // Entering once creates the player. The connection is not needed after that, since a stub client
  // takes its place.
  (await enter('ann')).socket.close();
  const player = game.worlds.get(1)!.playerOfAccount('ann')!;
  const random = makeRandom();
  const pick = <Entry>(list: readonly Entry[]): Entry => list[Math.floor(random() * list.length)]!;

  /** The numbers that the server has sent, by the first digits of the message and by the name of the field. */
  const known = new Map<number | string, number[]>();
  // Walks through nested values. Entries of an array keep the array's field name, since their
  // indexes would say nothing.
  const learn = (group: number, value: unknown, name = ''): void => {
    if (typeof value === 'object' && value) {
      for (const [key, inner] of Object.entries(value)) learn(group, inner, Array.isArray(value) ? name : key);
    } else if (typeof value === 'number') {
      // Each number is stored under both keys, and only the latest 100 per key are kept.
      for (const key of [group, name]) known.set(key, [...(known.get(key) ?? []), value].slice(-100));
    }
  };
  // Stands in for a connection, so that whatever is pushed to the player is learned from. It must
  // be in place before the login below sends anything.
  player.client = {
    isTester: true,
    send(frame) {
      // The id is in the first four bytes, and the body starts after the 8 bytes of the header.
      const id = Buffer.from(frame).readUInt32LE(0);
      learn(Math.floor(id / 10_000), replyClass(id as never).decode(frame.subarray(8)));
    },
  };
  runCommand(player, gmOrderOf('develop'));
  login.happen(player);

  function bodyOf(name: string, group: number): object {
    // Read anew for each body, since earlier requests may have changed what the player owns.
    const heroes = ownedHeroes(player).map(({ id }) => id);
    const items = storesOf(player).bag.all.map(({ id }) => id);
    const fields = messageType(name).fieldsArray.map((field) => {
      const { rule, resolvedType, type } = field.resolve();
      const value = (): unknown => {
        if (resolvedType) return bodyOf(resolvedType.name, group);
        if (type === 'string') return pick(['', '安安', '[x]'.repeat(50)]);
        if (type === 'bool') return random() < 0.5;
        // Until a number is known for the group or the field, the odd values take its place.
        const sent = [known.get(group) ?? ODD, known.get(field.name) ?? ODD];
        // Picks a list first and then an entry, so a short list counts as much as a long one. With
        // five lists, the odd values get one chance in five.
        return pick(pick([ODD, ...sent, ...(type === 'uint64' ? [heroes, items] : [])]));
      };
      return [field.name, rule === 'repeated' ? Array.from({ length: pick([0, 1, 2, 5]) }, value) : value()] as const;
    });
    return Object.fromEntries(fields);
  }

  // `Cs_` names belong to requests. Other names give an empty array, which `flatMap` drops.
  const ids = Object.keys(skarnvel_pt).flatMap((name) => (name.startsWith('Cs_') ? Number(name.slice(3)) : []));
  const asked = ids
    .filter(isRequestId)
    .filter((id) => handlerOf(id)?.forAll === false && Math.floor(id / 10_000) !== GM);
  for (let count = 0; count < REQUESTS; count++) {
    const id = pick(asked);
    const group = Math.floor(id / 10_000);
    // Encoding and decoding gives the handler a body as it would arrive in a frame, not the raw
    // generated values.
    const body = requestClass(id).decode(requestClass(id).encode(bodyOf(`Cs_${id}`, group) as never));
    const about = `${id} ${JSON.stringify(body)}`;
    const before = goodsOf(player);
    try {
      // The handler runs directly, so its reply does not pass through the client and is learned
      // from here.
      learn(group, handlerOf(id)!.run(player, body));
    } catch (error) {
      // A refusal is a regular outcome. Any other error ends the test and names the request that
      // caused it.
      if (!(error instanceof Refusal)) throw new Error(`failed at ${about}`, { cause: error });
      // A refusal must come before anything is taken or given, except for the attempts that cost
      // materials.
      if (!ATTEMPTS.includes(error.code)) expect(goodsOf(player), `refused ${about}`).toEqual(before);
    }
    // Amounts must be whole, not negative and exactly representable, so 1.5, -1 and NaN all count
    // as impossible.
    const impossible = [...goodsOf(player)].filter(([, amount]) => amount < 0 || !Number.isSafeInteger(amount));
    expect(impossible, about).toEqual([]);
  }
  expect(log).not.toHaveBeenCalled();
});
