/*
 * Begins a fight in every mode as a simulated player, hangs up, lets time pass and then logs in
 * with a real page. The page has to react with `resumeFight` or a dialog; a case with neither is
 * listed in `silent`. The player and the server are shared by the cases, so each one ends by
 * leaving the fight and going offline.
 */
import { expect, test, vi } from 'vitest';
import { develop } from '#server/features/gm/developed';
import { fightModes } from '#server/simulation/fightModes';
import { SimulatedPlayer } from '#server/simulation/SimulatedPlayer';
import { override, startClient } from './testClient';

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;

test('whoever opens the game again is led back to a running fight, or hears how it has ended', async () => {
  const { server, line, openPage } = await startClient();
  const me = new SimulatedPlayer(server.game, 1);
  develop(me.player);
  const silent: string[] = [];
  // Without such a push, the player finds the fight on the mode's own page.
  const modes = Object.entries(fightModes).map((mode) => [...mode, 11 * MINUTE] as const);
  const cases = [...modes, ['tower', fightModes.tower!, DAY] as const];
  for (const [name, { begin, leave }, absence] of cases) {
    server.clock.now += 2 * DAY;
    me.comeBack();
    expect(begin(me), `${name} begins`).toBeTruthy();
    me.hangUp();
    server.clock.now += absence;

    await openPage();
    const [resumeFight, showTipsDialog] = [vi.fn(), vi.fn(async () => {})];
    override({
      login: { account_id: 'simulated' },
      YMain: { resumeFight, isLoginEnd: true },
      common_tips: { showTipsDialog },
    });
    await new Promise(m.YMain.connectSvr);
    await new Promise((done) => m.YMain.loginSvr(false, done));
    await line.idle();
    const reactions = [...resumeFight.mock.calls, ...showTipsDialog.mock.calls];
    // The tower's second case, for example, would read "tower after 1440 minutes".
    if (reactions.length === 0) silent.push(`${name} after ${absence / MINUTE} minutes`);

    line.close();
    // The page's login must have ended before the simulated player takes over again.
    await vi.waitFor(() => expect(me.player.isOnline).toBe(false));
    me.comeBack();
    leave?.(me);
    me.hangUp();
  }
  expect(silent).toEqual([]);
});
