/*
 * Checks the order of announcements and the target of the flying icon. The UI manager is stubbed:
 * showing a view appends its kind and row id to `shown` and makes it the one on screen. Nothing
 * closes a view here, so the tests call `showNextOpen` themselves, as a closing view would.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { SoundPlayer } from '#src/framework/audio/SoundPlayer';
import { openClient } from '#src/game/testClient';
import { Announcements } from './Announcements';
import { flyTarget, OpenWithIconView } from './OpenWithIconView';
import { OpenWithModelView } from './OpenWithModelView';

const sound = vi.spyOn(SoundPlayer.ins(), 'playEffect').mockReturnValue();
const names = new Map<unknown, string>([
  [OpenWithIconView, 'icon'],
  [OpenWithModelView, 'model'],
]);
let shown: string[];
let onScreen: unknown;
let announcements: Announcements;

beforeEach(async () => {
  sound.mockClear();
  shown = [];
  onScreen = undefined;
  // Views 1 and 5 share function 11. Types 2 and 3 announce with an icon and a model, and type 1
  // has no announcement.
  await openClient({
    cfg_uiview: [
      { id: 1, func_id: 11 },
      { id: 2, func_id: 12 },
      { id: 3, func_id: 13 },
      { id: 4, func_id: 14 },
      { id: 5, func_id: 11 },
    ],
    cfg_functionopen: [
      { id: 11, open_type: 2 },
      { id: 12, open_type: 2 },
      { id: 13, open_type: 3 },
      { id: 14, open_type: 1 },
    ],
  });
  vi.spyOn(m.uiMgr, 'isShowing').mockImplementation((view) => view === onScreen);
  vi.spyOn(m.uiMgr, 'showAndUpdateUI').mockImplementation(async (view, ...[data]: unknown[]) => {
    onScreen = view;
    shown.push(`${names.get(view)} ${(data as { id: number }).id}`);
    return {} as never;
  });
  announcements = new Announcements();
});

const open = async (...views: number[]) => {
  for (const view of views) await announcements.onFuncOpen(view);
};

test('announcements show one after the other, and each further one plays a sound', async () => {
  // View 1 stays at the head while it shows, so 2 and 3 wait behind it. The second 2 is dropped
  // because it is already queued.
  await open(1, 2, 3, 2);
  expect(shown).toEqual(['icon 1']);
  expect(sound).not.toHaveBeenCalled();
  await announcements.showNextOpen();
  await announcements.showNextOpen();
  // The first call removed view 1 and showed 2, and the second showed 3. This one finds an empty
  // queue and does nothing.
  await announcements.showNextOpen();
  expect(shown).toEqual(['icon 1', 'icon 2', 'model 3']);
  expect(sound.mock.calls).toEqual([[208], [208]]);
});

test('a function with several screens is announced once, and one without an announcement type never', async () => {
  // View 4 isn't queued, and with an empty queue it doesn't use up the special handling of the
  // first announcement. View 5 is left out because its function was announced with view 1.
  await open(4, 1, 5);
  await announcements.showNextOpen();
  // The first announcement is over, so view 2 shows at once without another call.
  await open(2, 4);
  expect(shown).toEqual(['icon 1', 'icon 2']);
});

// The third button lies two steps of 110 to the right of 170. On the tablet the mail button moves
// by the full spare width, 655 + 250 = 905.
test.each([
  ['the third button of the lower row', { local: 1, sort: 3 }, { x: 390, y: 1230 }],
  ['the mail button', { local: 13, sort: 1 }, { x: 655, y: 1130 }],
  ['the mail button of a tablet', { local: 13, sort: 1 }, { x: 905, y: 1130 }, 250],
  ['the corner if its button has no position', { local: 1 }, { x: 0, y: 0 }],
  ['the corner if there is no button', undefined, { x: 0, y: 0 }],
])('the icon flies to %s', (_, button, place, spareWidth = 0) => {
  expect(flyTarget(button, spareWidth)).toEqual(place);
});
