/*
 * Checks what a player who is held in a fight or camp may still do. `hold` sets the `noField` flag
 * of `main_m` directly, so no real fight is needed, and the tests then look at tips, sent messages
 * and open windows.
 */
import { expect, test, vi } from 'vitest';
import { stage } from '#engine';
import type { DetailsView } from '#src/Bus/Tip/DetailsView';
import { FIELD_VIEW_ID } from '#src/config/viewIds';
import { openDevelopedClient, override, pass, press } from '#src/game/testClient';

const HELD = '在副本中';
const ORE = 200102;
const hold = (noField: boolean) => override({ main_m: { noField } });

/** The start button of each fight mode, by the row of `cfg_uiview` of its page. */
const starts: Readonly<Record<string, readonly [viewId: number, button: string]>> = {
  personalBoss: [391102, 'btn_start'],
  worldBoss: [391101, 'startBtn'],
  jungle: [391103, 'startBtn'],
  neutralBoss: [391801, 'btn_challenge'],
  tower: [391802, 'btn_challenge'],
  experience: [391804, 'btn_challenge'],
  cave: [392014, 'btn_challenge'],
  lair: [392010, 'btn_challenge'],
  groupPvp: [393001, 'btn_challenge'],
  exploration: [401001, 'btn_challenge'],
  teamTrial: [391803, 'singleBtn'],
  rating: [393103, 'btn_PK'],
  arena: [392601, 'btn_challenge'],
};

test('a player who is in a fight or camp cannot start another fight', async () => {
  const { line, idle, tips } = await openDevelopedClient();
  for (const [mode, [viewId, button]] of Object.entries(starts)) {
    // The page has to be opened while the player is free, because `openViewById` refuses links for
    // a held player. The flag left by the previous mode is cleared here.
    hold(false);
    await m.main_m.openViewById(viewId);
    await idle();
    pass(100);
    hold(true);
    // Drops the messages and tips from opening the page, so that the check below sees only what
    // the press caused.
    line.forget();
    tips();
    press(stage.findDeep(button)!);
    await idle();
    // `mode` is part of both objects so that a failure names the fight mode.
    expect({ mode, tips: tips(), sent: line.sent }).toEqual({ mode, tips: [HELD], sent: [] });
  }
});

test('links do not lead out of a fight, but the main screen still opens its windows there', async () => {
  const { idle, tips } = await openDevelopedClient();
  const showMatchUI = vi.fn(async () => true);
  override({ battle_m: { showMatchUI } });
  hold(true);
  expect(await m.main_m.openViewById(FIELD_VIEW_ID)).toBe(false);
  expect(showMatchUI).not.toHaveBeenCalled();
  expect(tips()).toEqual([HELD]);

  // The promise is kept and awaited only after `idle` and `pass`, which drive the client on while
  // the details are being built.
  const built = (await m.tip_m.showDetail()).items(ORE);
  await idle();
  pass(100);
  const details = (await built) as DetailsView;
  details.comp_Access([FIELD_VIEW_ID]);
  pass(100);
  press(details.ui.list_access.getCell(0)!);
  // The refused link shows the tip and leaves the details open, so the player loses nothing by
  // tapping it.
  expect([tips(), details.isShow()]).toEqual([[HELD], true]);

  // The button goes through `onVipBtnClick` and not through a link, so the player's being held
  // does not stop it.
  await m.main_m.onVipBtnClick();
  expect(m.uiMgr.isShowing('VipUIView')).toBe(true);
});
