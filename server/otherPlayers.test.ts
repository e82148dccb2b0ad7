/*
 * Lets one player send made-up requests straight to the handlers, and checks that she neither
 * learns nor changes what belongs to two others. First bob and cid get a guild, a team, chat
 * messages, a mail and an order, some of which hold a secret text. Then their saved states are
 * noted as texts, and ann's requests run with ids and names that belong to those two. What is sent
 * to her is searched for the secret as it comes, while the states are compared once, after the
 * last request.
 */
import { expect, test } from 'vitest';
import { bagOf } from '#server/features/bag/index';
import { genesOf } from '#server/features/genes/Genes';
import { develop } from '#server/features/gm/developed';
import { guildOf } from '#server/features/guild/index';
import { heroesOf } from '#server/features/heroes/Hero';
import { sendMail } from '#server/features/mails';
import { placeOrder } from '#server/features/payments/orders';
import { joinedTeam } from '#server/features/teams/index';
import { readContent } from '#server/game/content';
import { handlerOf } from '#server/game/handlers';
import { keptStates } from '#server/game/keptState';
import { Player } from '#server/game/Player';
import { Refusal } from '#server/game/Refusal';
import { World } from '#server/game/World';
import { madeUpBody, playersRequests, seededPick } from '#server/madeUpRequests';
import { writeFrame } from '#server/net/frame';
import { startTestServer } from '#server/testServer';
import { ChatMsg, FriendMsg, GuildMsg, requestClass, TeamMsg } from '#src/proto';

const ROUNDS = 20;
const TEAM_TRIAL = 11;
const Channel = { guild: 2, team: 3 };
/**
 * The values made up for requests never contain this text, so a frame that holds it cannot be an
 * echo of what ann sent herself.
 */
const SECRET = '暗号是山楂';
const [PRODUCT, SMALL] = [101, [0, 1, 1, 2, 3, 4]];
/** What others may change: requests, invitations, messages and friendships. */
const PUBLIC = ['social.relations', 'social.contacts', 'net.replies'];

/** Returns the player's saved states as texts, by name. Other players appear as their ids. */
function statesOf(player: Player): Map<string, string> {
  // JSON would write a Map or Set as {} and throw on a bigint. Stopping at players and worlds
  // keeps one player's text from changing because another player did.
  const plain = (_: string, value: unknown): unknown => {
    if (value instanceof Player) return `player ${value.id}`;
    if (value instanceof World) return `world ${value.info.id}`;
    if (value instanceof Map) return [...value];
    if (value instanceof Set) return [...value];
    return typeof value === 'bigint' ? `${value}` : value;
  };
  const owners = [player, ...heroesOf(player)];
  return new Map(
    owners.flatMap((owner, index) =>
      Array.from(keptStates.get(owner) ?? [], ([name, state]) => [
        index === 0 ? name : `${name} of hero ${index}`,
        JSON.stringify(state, plain),
      ]),
    ),
  );
}

test('no request shows or changes what belongs to other players', async () => {
  const { enter, game, clock } = await startTestServer({}, readContent('public'));
  const [bob, cid] = [await enter('bob'), await enter('cid')];
  // Ann must have entered once to be found in the world. Her requests don't use the socket, and
  // her client is replaced below.
  (await enter('ann')).socket.close();
  const [ann, ...others] = ['ann', 'bob', 'cid'].map((name) => game.worlds.get(1)!.playerByName(name)!);
  const [owner, friend] = others;
  for (const player of [ann!, ...others]) develop(player);

  expect(await bob.try(GuildMsg.CS_GUILD_CREATE, { faction_name: '山楂会' })).toBe(1);
  expect(await bob.try(TeamMsg.create, { instance_id: TEAM_TRIAL })).toBe(1);
  for (const chat_type of [Channel.guild, Channel.team]) {
    expect(await bob.try(ChatMsg.ChatProto, { chat_type, type: 1, msg: SECRET })).toBe(1);
    clock.now += 2000;
  }
  expect(await cid.try(FriendMsg.sendMessage, { role_id: owner!.id, msg: SECRET })).toBe(1);
  sendMail(owner!, { title: [SECRET], content: [SECRET], items: [[1, 1000]] });
  const { id: order } = placeOrder(owner!, PRODUCT);

  const ids = [
    ...others.flatMap((player) => [player.id, ...heroesOf(player).map(({ id }) => id)]),
    ...bagOf(owner!).all.map(({ id }) => id),
    ...genesOf(owner!).bag.map(({ id }) => id),
    guildOf(owner!)!.id,
    joinedTeam(owner!)!.id,
  ];
  const pick = seededPick(3);
  const people = [owner!.id, friend!.id, guildOf(owner!)!.id, joinedTeam(owner!)!.id];
  const valueFor = (_: string, type: string): unknown => {
    if (type === 'string') return pick([order, 'bob', '山楂会']);
    // Picking a list before a number keeps the few ids in people from drowning among those of all
    // items.
    return type === 'bool' ? pick([true, false]) : pick(pick([SMALL, people, ids]));
  };

  // Taken after the last step of the setup, or the setup itself would count as a change.
  const before = others.map(statesOf);
  const told: string[] = [];
  let request = '';
  const listen = (frame: Uint8Array): void => {
    if (Buffer.from(frame).includes(SECRET)) told.push(request);
  };
  ann!.client = { send: listen };
  for (const id of Array.from({ length: ROUNDS }, playersRequests).flat()) {
    // Encoding and decoding gives the handler a body as it comes off the wire, not the raw made-up
    // object.
    const body = requestClass(id).decode(requestClass(id).encode(madeUpBody(`Cs_${id}`, pick, valueFor) as never));
    request = `${id} ${JSON.stringify(body)}`;
    try {
      const reply = handlerOf(id)!.run(ann!, body);
      if (handlerOf(id)!.sendsReply) listen(writeFrame({ id, body: reply ?? {} } as never));
    } catch (error) {
      // A refusal is a proper answer. Any other error ends the test and names the request with its
      // body.
      if (!(error instanceof Refusal)) throw new Error(`failed at ${request}`, { cause: error });
    }
  }
  expect(told).toEqual([]);
  const changed = others.flatMap((player, index) => {
    const states = statesOf(player);
    // A state that has vanished counts as changed too, because get then returns undefined.
    return [...before[index]!].flatMap(([name, state]) => (states.get(name) === state ? [] : name));
  });
  // Names of hero states end in "of hero 1" or the like, so PUBLIC excuses states of the players
  // themselves and not those of their heroes.
  expect(changed.filter((name) => !PUBLIC.includes(name))).toEqual([]);
});
