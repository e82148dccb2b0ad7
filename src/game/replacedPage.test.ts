/** A player taps on a dead line and goes on at another device. Later the first page connects again. */
import { expect, test, vi } from 'vitest';
import { assetsOf, Currency } from '#server/features/assets';
import { runCommand } from '#server/features/gm/commands';
import { develop } from '#server/features/gm/developed';
import { fightModes } from '#server/simulation/fightModes';
import { SimulatedPlayer } from '#server/simulation/SimulatedPlayer';
import { belongingsOf } from '#server/simulation/Witness';
import { OpenWithModelView } from '#src/Bus/FuncOpen/OpenWithModelView';
import { gmOrderOf } from '#src/config/gmLine';
import { FIELD_VIEW_ID } from '#src/config/viewIds';
import { askFor } from '#src/framework/network/replies';
import { ExpDungeonMsg, StageMsg, TaskMsg, TowerMsg } from '#src/proto';
import { openClient, openDevelopedClient, override, startClient } from './testClient';
import { withCuts } from './testCuts';

const DAY = 24 * 60 * 60_000;
const OTHER = 'another device';
/** Its fights run on the page, so a login on another one ends them. */
const PAGE_FIGHT = 'experienceDungeon';

const dialogs = () => vi.mocked(m.common_tips.showTipsDialog).mock.calls.map(([{ content }]) => content);

/** Returns the requests with which a player begins and leaves a fight. */
function tapsOf(me: SimulatedPlayer, { begin, leave }: (typeof fightModes)[string]) {
  const taps: [id: number, body: object][] = [];
  // The spy notes each request and still sends it. It goes through the prototype, because
  // `me.send` is now the spy and would call itself without end.
  const send = vi.spyOn(me, 'send').mockImplementation((id, body) => {
    taps.push([id, body]);
    SimulatedPlayer.prototype.send.call(me, id, body);
  });
  begin(me);
  leave?.(me);
  send.mockRestore();
  return taps;
}

test.each(Object.entries(fightModes))(
  '%s: the old taps cost nothing, and the running fight goes on',
  async (name, mode) => {
    const { server, line } = await startClient({}, {}, false, 'simulated');
    const me = new SimulatedPlayer(server.game, 1);
    develop(me.player);
    // The taps are taken from a fight that was really begun, so the page can later repeat exactly
    // these requests on its dead line.
    const taps = tapsOf(me, mode);
    me.hangUp();
    server.clock.now += 2 * DAY;

    const resumeFight = vi.fn();
    override({ YMain: { resumeFight } });
    await new Promise(m.YMain.connectSvr);
    await new Promise((done) => m.YMain.loginSvr(false, done));
    const page = await withCuts({ player: me.player, idle: () => line.idle() });
    // The login may have called this already. Cleared here, the mock counts just what the
    // reconnect causes.
    resumeFight.mockClear();
    await page.cut();
    for (const [id, body] of taps) m.netMgr.request(String(id), body, () => {});

    me.comeBack(OTHER);
    // Without a running fight on the other device, the checks below would have nothing to protect.
    expect(mode.begin(me)).toBeTruthy();
    me.hangUp();
    // Taken after the other device has begun its fight and before the old page returns, so
    // whatever that fight cost is included and any difference comes from the reconnect.
    const belongings = belongingsOf(me.player);
    await page.reconnect();
    expect(belongingsOf(me.player)).toEqual(belongings);
    expect(dialogs()).toContainEqual(expect.stringContaining('其他设备'));
    expect(resumeFight).toHaveBeenCalledTimes(mode.resumed?.length ?? 0);
    if (name === PAGE_FIGHT) return;
    line.close();
    // The server notices the closed line only after a while, and the other device should come back
    // to a player who is offline.
    await vi.waitFor(() => expect(me.player.isOnline).toBe(false));
    me.comeBack(OTHER);
    expect(mode.goOn(me)).toBeTruthy();
  },
);

test('only what the server has already done is answered, and without another device everything is', async () => {
  const client = await openDevelopedClient();
  const line = await withCuts(client);
  const bought: string[] = [];
  const buy = async (name: string, id: TowerMsg.buyChallenge | ExpDungeonMsg.buyChallenge): Promise<void> => {
    // The name is added once a truthy answer arrives. The calls are not awaited, so a request may
    // stay open across a cut, and a missing name means that it got no such answer.
    if (await askFor(id, { id: 0 })) bought.push(name);
  };
  const diamonds = () => assetsOf(client.player).find(({ asset_type }) => asset_type === Currency.diamond)!.asset_num;
  const before = diamonds();
  await line.cutAfter(0, () => void buy('tower', TowerMsg.buyChallenge));
  // What the tower's challenge cost is already gone from the server's count here, although the
  // line was cut. The dungeon's request follows on the dead line.
  const paid = before - diamonds();
  void buy('dungeon', ExpDungeonMsg.buyChallenge);
  // This short login on another device is what separates the two halves of the test. After it, the
  // tower's purchase is still answered, while the dungeon's is neither answered nor paid.
  (await client.server.enter('ann')).socket.close();
  await vi.waitFor(() => expect(client.player.isOnline).toBe(false));
  await line.reconnect();
  expect([bought, before - diamonds()]).toEqual([['tower'], paid]);

  await line.cut();
  void buy('dungeon', ExpDungeonMsg.buyChallenge);
  await line.reconnect();
  // This time nobody logged in elsewhere, so the dungeon's purchase goes through and costs more
  // diamonds. The single dialog is the one from the first reconnect.
  expect([bought, before - diamonds() > paid, dialogs().length]).toEqual([['tower', 'dungeon'], true, 1]);
});

// Each row holds one list, which arrives whole as `commands`. With one pair of brackets less,
// every command would become an argument of its own.
test.each([[['finish_task 310046', 'pass_stage 11']], [['finish_task 310046', 'pass_stage 11', 'set_level 20']]])(
  'the page knows what the player has reached elsewhere by %j, and announces none of it',
  async (commands) => {
    const client = await openClient({}, {}, ['finish_task 310008']);
    const line = await withCuts(client);
    const progress = () => ({
      functions: [...m.st.table.cfg_uiview.rows.values()].flatMap(({ id }) => (m.YMain.get_is_open(id) ? id : [])),
      stage: m.battle_m.getCurBattleId(),
      task: m.task_m.mainTask?.t_tabid,
    });
    const announce = vi.spyOn(m.uiMgr, 'showUI');
    await line.cut();
    const device = await client.server.enter('ann');
    for (const command of commands) runCommand(client.player, gmOrderOf(command));
    device.socket.close();
    await vi.waitFor(() => expect(client.player.isOnline).toBe(false));
    await line.reconnect();
    expect(announce).not.toHaveBeenCalled();
    // What the page knows after the reconnect is kept and compared with what it knows after a full
    // reload, which serves as the measure.
    const reached = progress();
    await client.reload();
    expect(reached).toEqual(progress());
  },
);

test('a cut line alone opens nothing before its task is handed in, and then it is announced', async () => {
  const client = await openClient({}, {}, ['finish_task 310005']);
  const line = await withCuts(client);
  m.netMgr.request(TaskMsg.reportStep, { task_id: 310006 });
  await client.idle();
  // Forgets what was sent so far, so that the check below sees only the requests of the cut and
  // the reconnect.
  client.line.forget();
  await line.cut();
  await line.reconnect();
  expect(client.line.sent.map(([id]) => id)).not.toContain(StageMsg.GetCurBattleIdProto);
  expect(m.YMain.get_is_open(FIELD_VIEW_ID)).toBe(false);
  // The spy starts after the reconnect, so the announcement it finds must come from handing in the
  // task.
  const announce = vi.spyOn(m.uiMgr, 'showUI');
  await m.task_m.completeMainTask();
  expect(m.YMain.get_is_open(FIELD_VIEW_ID)).toBe(true);
  expect(announce.mock.calls.map(([view]) => view)).toContain(OpenWithModelView);
});
