/*
 * Sends a newcomer's made-up requests straight to their handlers, with the public content loaded,
 * and compares the refusal codes. Marked requests of locked features must answer that the function
 * is not open, and the buttons that are reachable elsewhere must not. Features that are free from
 * the start or meant for members are left out by subject.
 */
import { expect, test } from 'vitest';
import { readContent } from '#server/game/content';
import { handlerOf, subjectOf } from '#server/game/handlers';
import { Code, Refusal } from '#server/game/Refusal';
import { madeUpBody, playersRequests, seededPick } from '#server/madeUpRequests';
import { startTestServer } from '#server/testServer';
import {
  ArenaMsg,
  AssistMsg,
  BagMsg,
  CardMsg,
  ChatMsg,
  EquipMsg,
  FriendMsg,
  GuildBossMsg,
  GuildBoxMsg,
  GuildCampMsg,
  GuildHallMsg,
  GuildMissionMsg,
  GuildMsg,
  GuildShopMsg,
  GuildSkillMsg,
  HeroMsg,
  MailMsg,
  PaymentMsg,
  ReagentMsg,
  requestGuards,
  StageMsg,
  SuitMsg,
  TaskMsg,
  TeamLevelMsg,
  TeamMsg,
  VipMsg,
} from '#src/proto';

/** Any request of what a newcomer has from the start. Reagents are also used in the bag. */
const fromTheStart = [
  BagMsg.useItem,
  CardMsg.list,
  ChatMsg.frames,
  EquipMsg.WearEquipProto,
  FriendMsg.list,
  HeroMsg.redeemCode,
  MailMsg.CS_GET_MAIL_LIST_INFO,
  PaymentMsg.confirmOrder,
  ReagentMsg.use,
  StageMsg.hangUpTime,
  SuitMsg.CS_EQUIP_SUIT_MAIN_INFO,
  TaskMsg.handIn,
  TeamLevelMsg.info,
  VipMsg.CS_GET_VIPINFO,
];

/** The same for what needs a guild, a team or an assist slot, and these need their function. */
const forMembers = [
  AssistMsg.slots,
  GuildBossMsg.list,
  GuildBoxMsg.list,
  GuildCampMsg.info,
  GuildHallMsg.info,
  GuildMissionMsg.list,
  GuildMsg.CS_GUILD_INFO,
  GuildShopMsg.info,
  GuildSkillMsg.list,
  TeamMsg.list,
];

/** Buttons that a player reaches on other pages before the function opens. */
const elsewhere: readonly number[] = [ArenaMsg.fightFriend, EquipMsg.CS_MECHA_REFINE];

test('a newcomer can press no button of a function that is not open yet', async () => {
  const { enter, game } = await startTestServer({}, readContent('public'));
  await enter('ann');
  const player = game.worlds.get(1)!.playerOfAccount('ann')!;
  const free = new Set([...fromTheStart, ...forMembers].map(subjectOf));
  // The `??` matters: with `||`, false would turn into 1.
  const valueFor = (_: string, type: string) => ({ string: '', bool: false })[type] ?? 1;
  // A refusal is an expected answer and becomes its code. Other errors are thrown on, so a handler
  // that breaks on the made-up body fails the test.
  const codeOf = (id: number): number => {
    try {
      handlerOf(id)!.run(player, madeUpBody(`Cs_${id}`, seededPick(1), valueFor));
      return Code.success;
    } catch (error) {
      if (error instanceof Refusal) return error.code;
      throw error;
    }
  };
  const marked = playersRequests().filter((id) => requestGuards[id]);
  // One request stands for its whole subject in `free`, whereas `elsewhere` excepts single
  // requests only.
  const locked = marked.filter((id) => !free.has(subjectOf(id)) && !elsewhere.includes(id));
  // Without this, a filter that left nothing over would let the next check pass on an empty list.
  expect(locked.length).toBeGreaterThan(80);
  // Success or another refusal counts as a failure too, so the lock has to answer before a
  // handler's own checks do.
  expect(locked.filter((id) => codeOf(id) !== Code.notOpen)).toEqual([]);
  expect(elsewhere.filter((id) => codeOf(id) === Code.notOpen)).toEqual([]);
});
