/*
 * Plays story nodes through the story manager and checks what the player sees, when the story goes
 * on and whether the game is paused. Before each test the mocks are cleared, a client is opened
 * with a few config rows, and only then are collaborators and timers replaced. Most nodes get
 * `next` as their child, so the call count of the shared mock `begins` tells how often the story
 * has continued. The last four tests drive a separate dialogue view directly and count its end
 * callback instead.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { NodeEvent, timer } from '#engine';
import { type Client, openClient, override, pass, press, textsOf } from '#src/game/testClient';
import { PLAYER, type StoryNode, StoryNodeID, type StoryProps } from './graph';
import { StoryNoNPCUI } from './StoryNoNPCUI';
import { StoryUI } from './StoryUI';
import { StoryUI_CreateRole } from './StoryUI_CreateRole';

const { ANIMATOR, DIALOG, END, MOUSE, OPENUI, TRANSITION, VARIABLES, WORD } = StoryNodeID;
const DOCTOR = 500;
/**
 * Opening UI 1 leads through the `cfg_uiview` row with id 1 to `bag_m.showBag`, which is `begins`.
 * A node that continues twice therefore shows up as a second call.
 */
const next: StoryNode = { type: OPENUI, props: { id: 1 } };
const begins = vi.fn();
const world = { pauseWorld: vi.fn(), resumeWorld: vi.fn() };
/**
 * Reports success by default. The role test overrides this for a single call to simulate a name
 * that is taken.
 */
const createPlayer = vi.fn(async (_name: string, _hero: number, done: (isFine: boolean) => void) => done(true));
let showTip: Client['showTip'];

beforeEach(async () => {
  vi.clearAllMocks();
  ({ showTip } = await openClient({
    cfg_monster: [{ id: DOCTOR, monstername: '老莫', monstertype: 4, profession: 7 }],
    cfg_hero: [{ id: 7, type: 7, name: '', model_id: 1, attack_type: '远程', describe_icon: ['a.png', 'b.png'] }],
    cfg_mode: [{ id: 1, url: 'a.lh' }],
    cfg_uiview: [{ id: 1, name: '', module: 'bag_m', openfunc: 'showBag' }],
  }));
  override({ ecsCtrl: world, bag_m: { showBag: begins }, YMain: { createPlayer } });
  vi.spyOn(m.role_m, 'getRoleByIndex').mockReturnValue({ role_id: 7, h_name: '初晨' } as never);
  // Faked only after `openClient` has resolved, so opening the client still runs on real timers.
  // Promises are not faked, and `Date` is not in the list either.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'performance'] });
});
afterEach(() => {
  // The engine timer is shared by all tests here. One that ends with a dialogue line still open
  // would otherwise hand a paused timer to the next.
  timer.resume();
  vi.useRealTimers();
});

/** Plays a node and waits until it is shown. */
async function play<Type extends StoryNodeID>(type: Type, props: StoryProps[Type], child = [next]): Promise<void> {
  m.story_m.parseData({ type, props, child } as StoryNode);
  // `parseData` is not awaited. Advancing by 0 ms asynchronously lets pending promises settle
  // without using up any of the node's duration.
  await vi.advanceTimersByTimeAsync(0);
}
const ui = () => m.uiMgr.getUI(StoryUI)!.ui;

test('a dialogue line is typed while the game is paused, and clicks complete it and then continue', async () => {
  await play(DIALOG, { mon_id: DOCTOR, text: '心跳恢复了。', duration: 60 });
  expect([timer.paused, world.pauseWorld.mock.calls.length, textsOf(ui().dialog)]).toEqual([true, 1, ['老莫', '心']]);
  // One character is there at the start and three after 100 ms, so typing goes on although the
  // engine timer is paused.
  vi.advanceTimersByTime(100);
  expect(ui().txt_content.text).toBe('心跳恢');
  press(ui().dialog);
  expect([ui().txt_content.text, begins.mock.calls.length]).toEqual(['心跳恢复了。', 0]);
  press(ui().dialog);
  expect([begins.mock.calls.length, timer.paused, m.uiMgr.isShowing(StoryUI)]).toEqual([1, false, false]);
  // This is the full duration of the line. Its time limit must not continue the story again after
  // the clicks have done so.
  vi.advanceTimersByTime(60_000);
  expect(begins).toHaveBeenCalledOnce();
});

test('a dialogue line closes by itself only if it is complete by then', async () => {
  await play(DIALOG, { mon_id: PLAYER, text: '在。', duration: 1 });
  vi.advanceTimersByTime(1000);
  expect(begins).toHaveBeenCalledTimes(1);
  // No duration is given here. After 9 s all five characters are shown, yet the count stays at 1,
  // so the line has not continued by itself.
  await play(DIALOG, { mon_id: PLAYER, text: '我在这里。' });
  vi.advanceTimersByTime(9000);
  expect([ui().txt_content.text, begins.mock.calls.length]).toEqual(['我在这里。', 1]);
});

test('only one of several story buttons can be pressed, and that ends the pause of a dialogue line', async () => {
  for (const w of [1, 2]) await play(MOUSE, { position: [10 * w, 0], w: 20, h: 20 });
  await play(DIALOG, { mon_id: DOCTOR, text: '?', duration: 9 });
  // Both buttons are fetched before the first press, because that press empties the container. The
  // second press then hits a button that is already removed.
  const [first, second] = ui().mouse.children;
  press(first!);
  press(second!);
  expect([begins.mock.calls.length, ui().mouse.numChildren, timer.paused]).toEqual([1, 0, false]);
  // The line's own 9 s run out here, which must not continue the story a second time.
  vi.advanceTimersByTime(9000);
  expect(begins).toHaveBeenCalledOnce();
});

test('a dialogue line that starts as the story ends does not pause the game', async () => {
  await play(DIALOG, { mon_id: DOCTOR, text: '?' });
  // These calls bypass `play`, which would wait in between. The second END thus arrives while the
  // new line is still starting, and only the 0 ms advance below lets that start finish.
  m.story_m.parseData({ type: END, props: {} });
  m.story_m.parseData({ type: DIALOG, props: { mon_id: DOCTOR, text: '等等！' } });
  m.story_m.parseData({ type: END, props: {} });
  await vi.advanceTimersByTimeAsync(0);
  expect([timer.paused, ui().dialog.visible]).toEqual([false, false]);
});

test.each([
  ['fades in and out', 1, [0.5, 1, 1, 0.5]],
  ['shows at once without a fade', 0, [1, 1, 1, 0]],
])('a caption %s', async (_, fadeOutTime, alphas) => {
  const looks = { fontSize: 20, fontColor: 'FFFFFF', offset: [0, 0] } as const;
  await play(WORD, { text: '第十一年', duration: 4, fadeInTime: 1, fadeOutTime, ...looks });
  // The samples lie at 0.5, 1.5, 2.5 and 3.5 s. With both fades at 1 s, the caption is half
  // visible at 0.5 s and again at 3.5 s, as the fade-out takes the last of the 4 seconds. With a
  // fade-out of 0, the fade-in is skipped too.
  const seen = [500, 1000, 1000, 1000].map((ms) => {
    pass(ms);
    // A caption that has been removed counts as alpha 0, and rounding to one decimal absorbs small
    // timing differences.
    return Math.round((ui().words.children[0]?.alpha ?? 0) * 10) / 10;
  });
  expect(seen).toEqual(alphas);
  pass(1000);
  await vi.advanceTimersByTimeAsync(0);
  expect(begins).toHaveBeenCalledOnce();
});

test('the story continues during a fade to black, or after it if told to wait', async () => {
  const fade = { fadeInTime: 1, waitTime: 1, fadeOutTime: 1 };
  await play(TRANSITION, fade);
  expect(begins).toHaveBeenCalledTimes(1);
  await play(TRANSITION, { ...fade, stopUntilFadeOut: true });
  // 1.5 s falls into the waiting second between the fades, so the screen is fully black and the
  // count is still 1. The next 1.7 s reach 3.2 s, past the total of 3 s.
  pass(1500);
  expect([ui().black.alpha, begins.mock.calls.length]).toEqual([1, 1]);
  pass(1700);
  await vi.advanceTimersByTimeAsync(0);
  expect([ui().black.alpha, begins.mock.calls.length]).toEqual([0, 2]);
});

test('a new role needs a valid name that is free, and the player can go back to the classes', async () => {
  const played = vi.spyOn(m.story_m, 'parseData');
  m.story_m
    .getNode(VARIABLES)
    .execute({ type: VARIABLES, props: { id: DOCTOR, node: '@next', cam: 'back', move: 'idle' } });
  await m.story_m.showCreate({ type: OPENUI, props: { id: 2 }, child: [next] });
  const view = m.uiMgr.getUI(StoryUI_CreateRole)!;
  expect([view.ui.role_title.skin, view.ui.role_name.text]).toEqual(['a.png', '远程']);
  // These are a name that is blank once trimmed, one of six characters where five are allowed, and
  // the first masked word. None of them reaches `createPlayer`, as the list of its calls below
  // shows.
  for (const name of ['  ', '一二三四五六', m.st.getMaskWord().split(',')[0]!]) {
    view.ui.name_input.text = name;
    await view.onHandle_Sure();
  }
  expect(showTip.mock.calls.map(([text]) => text)).toEqual([
    '昵称不能为空！',
    '长度不得长于5！',
    '输入的文本有不和谐内容',
  ]);
  createPlayer.mockImplementationOnce(async (_name, _hero, done) => done(false));
  // The first name is refused by the server mock, so the view must stay usable for the second.
  // That one has exactly five characters without its spaces, so the length is checked after
  // trimming, and the trimmed name is sent.
  for (const name of ['被占用', ' 一二三四五 ']) {
    view.ui.name_input.text = name;
    await view.onHandle_Sure();
  }
  expect(createPlayer.mock.calls.map(([name, hero]) => [name, hero])).toEqual([
    ['被占用', 7],
    ['一二三四五', 7],
  ]);
  expect([begins.mock.calls.length, view.isShow()]).toEqual([1, false]);

  // From here on `parseData` only records its calls, so going back does not actually play the
  // node. The doctor's id and the clip `idle` come from the VARIABLES node executed at the start.
  played.mockReturnValue();
  view.onHandle_Back();
  expect(played.mock.lastCall?.[0]).toMatchObject({ type: ANIMATOR, props: { mon_id: DOCTOR, clipname: 'idle' } });
});

test('a short dialogue continues by clicks or by itself, and ends once', async () => {
  const view = (await StoryNoNPCUI.show())!;
  const endCb = vi.fn();
  // The prefix `[p]` gives a line to the player: it is cut from the shown text, and the player's
  // name and picture appear.
  const dialogueStrs = ['听得到吗？', '[p]听得到。'];
  const says = () => [view.ui._sayerName.text, view.ui._sayContentLabel.text, view.ui._sayWaitLabel.text];
  view.showDialog(10, { dialogueStrs, taskId: 1, npcName: '林岚', playerName: '初晨', endCb });
  expect(says()).toEqual(['林岚', '听', '10']);
  view.ui.event(NodeEvent.CLICK);
  expect(says()).toEqual(['林岚', '听得到吗？', '10']);
  pass(9990);
  // 9990 + 20 ms just exceeds the limit of 10 s, so the second line starts. A second later its
  // label shows 9, so each line has its own countdown.
  pass(20);
  expect([says()[0], view.ui._self_pic.visible, view.ui._tar_pic.visible]).toEqual(['初晨', true, false]);
  pass(1000);
  expect(says()).toEqual(['初晨', '听得到。', '9']);
  view.ui.event(NodeEvent.CLICK);
  expect([endCb.mock.calls.length, view.isShow()]).toEqual([1, false]);
  pass(20_000);
  expect(endCb).toHaveBeenCalledOnce();
});

test('a dialogue without a time limit waits for clicks, and an empty one ends at once', async () => {
  const view = (await StoryNoNPCUI.show())!;
  const endCb = vi.fn();
  const talk = { taskId: 1, npcName: '', playerName: '', endCb };
  view.showDialog(0, { ...talk, dialogueStrs: ['a'] });
  pass(5000);
  expect(endCb).not.toHaveBeenCalled();
  const endEmpty = vi.fn();
  // With no lines to show, the end callback runs within `showDialog` itself, without any time
  // passing.
  view.showDialog(5, { ...talk, dialogueStrs: [], endCb: endEmpty });
  expect(endEmpty).toHaveBeenCalledOnce();
});

test('a dialogue that another one replaces has ended, too', async () => {
  const view = (await StoryNoNPCUI.show())!;
  const [endCb, endNext] = [vi.fn(), vi.fn()];
  const talk = { taskId: 1, npcName: '', playerName: '', dialogueStrs: ['a', 'b'] };
  view.showDialog(5, { ...talk, endCb });
  pass(20);
  // The first dialogue still has a line left. Its callback must run exactly once, while the view
  // stays open for the new one.
  view.showDialog(5, { ...talk, dialogueStrs: ['c'], endCb: endNext });
  expect([endCb.mock.calls.length, endNext.mock.calls.length]).toEqual([1, 0]);
  expect([view.isShow(), view.ui._sayContentLabel.text]).toEqual([true, 'c']);
});

test('a dialogue that something else hides has ended, too', async () => {
  const view = (await StoryNoNPCUI.show())!;
  const endCb = vi.fn();
  view.showDialog(5, { taskId: 1, npcName: '', playerName: '', dialogueStrs: ['a', 'b'], endCb });
  m.uiMgr.allUIHide();
  expect(endCb).toHaveBeenCalledOnce();
});
