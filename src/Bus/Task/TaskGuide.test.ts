/*
 * Checks where following a task leads the player and when dialogues play, by running `TaskGuide`
 * and `TalkGate` against a test client. `useTask` opens that client with a given mission row and
 * replaces walks, fights, stories and the opening of views with stubs that write into `steps`, so
 * a test can compare the steps in order. A stubbed walk or story lasts until the test calls
 * `arrive`. The later tests mostly use the real dialogue views instead, some of them moving time
 * with `pass`.
 */
import { expect, test, vi } from 'vitest';
import { NodeEvent } from '#engine';
import { currentTask } from '#server/features/tasks/mainLine';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { type Client, openClient, override, pass } from '#src/game/testClient';
import { StoryNoNPCUI } from '#src/story/StoryNoNPCUI';
import { TalkGate } from './TalkGate';
import { TaskDialogUIView } from './TaskDialogUIView';
import { TaskGuide } from './TaskGuide';
import { type MissionRow, type Talk, TaskGuideType } from './taskTypes';

const { OPEN_UI, GOTO_NPC, GET_METHOD, GUIDE, STORY, POSITION } = TaskGuideType;
const TASK = 310001;
const NPC = 44101;
const MISSING_STORY = 99;

/**
 * Shared by the tests together with its `loadingTalk`: a test that left the talk for TASK loading
 * would make later `openDialog` calls for TASK return at once.
 */
const guide = new TaskGuide();

/** The recorded steps, in order. */
let steps: string[];
/**
 * Functions among the arguments are left out and arrays come out joined by commas, so
 * `note('ways')([11, 13])` records `ways 11,13` and a fight's callback leaves no trace.
 */
const note =
  (text: string) =>
  (...args: unknown[]) =>
    void steps.push([text, ...args.filter((arg) => typeof arg !== 'function')].join(' '));
/** Ends a walk, a story or a fight. */
let arrive = (): void => {};

let client: Client;

/**
 * Opens a client whose mission TASK has the given fields, and stubs the places a guide can lead
 * to. The first two dialogue rows share type, term and moment; the gate takes the last match, so
 * '走;[P]好' plays and '旧' does not.
 */
async function useTask(row: Partial<MissionRow>): Promise<void> {
  client = await openClient({
    cfg_mission: [{ mis_id: TASK, mis_line: 1, progress_detection: [1], ...row }],
    cfg_monster: [{ id: NPC, monstername: '林岚' }],
    cfg_no_npc_talk: [
      { id: 1, type: 1, term: TASK, time_type: 1, talk: '旧' },
      { id: 2, type: 1, term: TASK, time_type: 1, npc_id: NPC, talk: '走;[P]好', time: 5, stop_type: 1 },
      { id: 3, type: 1, term: TASK + 1, time_type: 1, talk: '快', time: 5 },
    ],
  });
  steps = [];
  // Records the goal, an object by its values as in `to -30,50`, and keeps the arrival callback in
  // `arrive`, so the walk lasts until the test ends it.
  const walk = (text: string) => (goal: unknown, onArrive?: (() => void) | null) => {
    note(text)(typeof goal === 'object' ? Object.values(goal ?? {}) : goal);
    arrive = () => onArrive?.();
  };
  // Taken before the spy replaces the method, since the stub passes the call on and would
  // otherwise call itself.
  const request = m.netMgr.getNet().request.bind(m.netMgr.getNet());
  vi.spyOn(m.netMgr.getNet(), 'request').mockImplementation((id, body, done) => {
    if ('task_id' in body) note('send')(id, body.task_id);
    return request(id, body, done);
  });
  client.line.hold();
  await client.unlock(11, 13);
  override({
    main_m: {
      curViewState: MainViewState.NONE,
      openViewById: async (id) => {
        note('open')(id);
        return true;
      },
      showMainScene: async () => note('back')(),
    },
    ecsCtrl: { gotoNPC: walk('to'), gotoTarPos: walk('to'), pauseWorld: note('pause'), resumeWorld: note('resume') },
    battle_m: { startMissionBattle: async (...args: unknown[]) => note('fight')(...args) },
    common_popUp_m: { showGainLinkUI: async (views) => note('ways')(views) },
    story_m: {
      startup: async (id) => {
        note('story')(id);
        return id !== MISSING_STORY;
      },
      finish: () => new Promise<void>((resolve) => (arrive = resolve)),
    },
    nGuide: { runTasksByIds: async (ids, inCity) => note('guide')(ids, inCity) },
  });
}

const report = `send 10150008 ${TASK}`;

// Each row gives the mission's fields and the exact steps expected. A GOTO_NPC guide whose NPC is
// 0 finishes the task at once: target type 1 is reported and `ui_id` 13 opens, type 25 starts the
// fight with 900 from its parameter, and type 23 does neither.
test.each([
  ['opens its view', { guide_type: [OPEN_UI], guide_parameter: [[11]] }, ['open 11']],
  [
    'offers the unlocked ways to get an item',
    { guide_type: [GET_METHOD], guide_parameter: [[11, 12, 13]] },
    ['ways 11,13'],
  ],
  [
    'reports its action and opens the next view',
    { guide_type: [GOTO_NPC], guide_parameter: [[11, 0]], target1_type: 1, ui_id: 13 },
    ['open 11', report, 'open 13'],
  ],
  [
    'starts its fight',
    { guide_type: [GOTO_NPC], guide_parameter: [[0, 0]], target1_type: 25, target1_type_parameter: [[1, 900]] },
    [`fight ${TASK} 900`],
  ],
  [
    'reports nothing for another kind of goal',
    { guide_type: [GOTO_NPC], guide_parameter: [[0, 0]], target1_type: 23 },
    [],
  ],
  ['does nothing without a guide', {}, []],
  ['does nothing with an empty guide', { guide_type: [OPEN_UI] }, []],
] satisfies [string, Partial<MissionRow>, string[]][])('following a task %s', async (_, row, expected) => {
  await useTask(row);
  await guide.execTask(TASK);
  expect(steps).toEqual(expected);
});

test('a story that cannot be loaded leaves its task open', async () => {
  await useTask({ guide_type: [STORY], guide_parameter: [[MISSING_STORY]] });
  const tried = guide.execTask(TASK);
  await vi.waitFor(() => expect(steps).toEqual([`story ${MISSING_STORY}`]));
  // Gives `openStory` a turn to go on from `startup` to `finish`. Before that, `arrive` is not yet
  // the story's resolver, and `tried` would never settle.
  await Promise.resolve();
  arrive();
  await tried;
  expect(steps).toEqual([`story ${MISSING_STORY}`]);
});

test('a place is reported on arrival, and a story after the return to the main scene', async () => {
  await useTask({ guide_type: [POSITION], guide_parameter: [[-30, 50]] });
  await guide.execTask(TASK);
  expect(steps).toEqual(['to -30,50']);
  arrive();
  expect(steps.splice(0)).toEqual(['to -30,50', report]);

  await useTask({ guide_type: [STORY], guide_parameter: [[4]] });
  const played = guide.execTask(TASK);
  await vi.waitFor(() => expect(steps).toEqual(['story 4']));
  await Promise.resolve();
  arrive();
  await played;
  expect(steps).toEqual(['story 4', 'back', report]);
});

test('the player walks to the NPC of a task first, and talks at once if already there', async () => {
  await useTask({ guide_type: [GOTO_NPC], guide_parameter: [[0, NPC]], target1_type: 1, mis_dialog: '你醒了？;[P]嗯' });
  const talks: Talk[] = [];
  const onUpdateUI = (talk: Talk) => talks.push(talk);
  vi.spyOn(m.uiMgr, 'showUI').mockImplementation(
    async (view) => (view === TaskDialogUIView ? { onUpdateUI } : undefined) as never,
  );
  override({ npc_m: { gotoNPC: async (npc) => note('visit')(npc) } });
  await guide.execTask(TASK);
  expect([steps.splice(0), talks.length]).toEqual([[`visit ${NPC}`], 0]);
  await guide.execTask(TASK, false);
  expect(talks).toMatchObject([{ npcName: '林岚', playerName: '安安', dialogueStrs: ['你醒了？', '[P]嗯'] }]);
  expect(steps).toEqual([]);
  talks[0]!.endCb?.();
  expect(steps).toEqual([report]);
});

const both = [
  [101, 1],
  [201, 0],
];
const { NONE, MAIN_CITY, FIELD } = MainViewState;

// With two guides the current view state picks one; a single guide runs whatever the state. A
// stored '101' blocks everything when its once flag is 1, even the field guide 201, while `[101,
// 0]` runs again.
test.each([
  ['in the city', both, MAIN_CITY, '', ['guide 101 true']],
  ['in the field', both, FIELD, '', ['guide 201 false']],
  ['outside both', both, NONE, '', []],
  ['in the field, though the one-time guide of the city has run', both, FIELD, '101', []],
  ['with a guide for the city alone', [[101, 0]], NONE, '101', ['guide 101 true']],
  ['with a guide for the field alone', [[], [201, 1]], NONE, '', ['guide 201 false']],
])('the guide for new players, %s', async (_, guide_parameter, curViewState, hasRun, expected) => {
  await useTask({ guide_type: [GUIDE], guide_parameter });
  override({ main_m: { curViewState } });
  client.stored.set('hasShowOnceInMain', hasRun);
  await guide.execTask(TASK);
  expect(steps).toEqual(expected);
});

test('a short dialogue shows once, and never after a later one', async () => {
  await useTask({});
  const { checkno_npc_talk } = new TalkGate();
  const talks: Talk[] = [];
  const showDialog = (_: number, talk: Talk) => talks.push(talk);
  override({ story_m: { noNpcTalk: { show: async () => ({ showDialog }), hide: note('hide') } as never } });

  const first = checkno_npc_talk(1, TASK, 1);
  await vi.waitFor(() => expect(talks).toMatchObject([{ dialogueStrs: ['走', '[P]好'], npcName: '林岚' }]));
  expect(steps).toEqual(['pause']);
  talks[0]!.endCb?.();
  expect(await first).toBe(true);
  expect(steps).toEqual(['pause', 'resume', 'hide']);

  const second = checkno_npc_talk(1, TASK + 1, 1);
  await vi.waitFor(() => expect(talks).toHaveLength(2));
  talks[1]!.endCb?.();
  await second;
  // One number is stored per moment, by now TASK + 1, so TASK and TASK + 1 are refused although
  // their rows exist. TASK + 2 has no row and resolves as well.
  for (const term of [TASK, TASK + 1, TASK + 2]) expect(await checkno_npc_talk(1, term, 1)).toBe(true);
  expect(talks).toHaveLength(2);
});

test('who taps through a dialogue can read its last line as long as any other', async () => {
  await useTask({});
  const ended = vi.fn();
  void new TalkGate().checkno_npc_talk(1, TASK, 1).then(ended);
  const view = await vi.waitFor(() => m.uiMgr.shownUI(StoryNoNPCUI) ?? Promise.reject(new Error('it does not show')));
  pass(4000);
  view.ui.event(NodeEvent.CLICK);
  // The tap at 4 s starts the last line with a full 5 s of its own: 4.9 s later it still shows,
  // and 0.2 s more ends it. What was left of the first line's time would have run out after 1 s.
  pass(4900);
  expect([view.isShow(), view.ui._sayContentLabel.text]).toEqual([true, '好']);
  pass(200);
  await vi.waitFor(() => expect(ended).toHaveBeenCalledOnce());
});

test.each([
  ['an NPC', TaskDialogUIView, () => guide.openDialog(TASK, NPC)],
  ['a caller on the radio', StoryNoNPCUI, () => new TalkGate().checkno_npc_talk(1, TASK, 1)],
] as const)('%s speaks only when the picture can be drawn', async (_, view, talk) => {
  await useTask({ mis_dialog: '走' });
  let bringPictures = (): void => {};
  const preparePictures = () => new Promise<void>((done) => (bringPictures = done));
  override({ resMgr: { preparePictures } });
  void talk();
  await client.idle();
  expect(m.uiMgr.isShowing(view)).toBe(false);
  bringPictures();
  await vi.waitFor(() => expect(m.uiMgr.isShowing(view)).toBe(true));
});

test('a call that the next dialogue replaces has ended, and the next one stays until its end', async () => {
  await useTask({});
  const [call, stage] = [vi.fn(), vi.fn()];
  void new TalkGate().checkno_npc_talk(1, TASK, 1).then(call);
  void new TalkGate('stage').checkno_npc_talk(1, TASK + 1, 1).then(stage);
  await vi.waitFor(() => expect(call).toHaveBeenCalledOnce());
  // The first gate has resolved, but the second dialogue keeps `isTalking` set, so the first
  // leaves the shared view open.
  const view = m.uiMgr.getUI(StoryNoNPCUI)!;
  expect([view.isShow(), stage.mock.calls.length]).toEqual([true, 0]);
  pass(11_000);
  await vi.waitFor(() => expect(stage).toHaveBeenCalledOnce());
  expect(view.isShow()).toBe(false);
});

test('taps on an NPC whose talk is still loading skip none of its lines', async () => {
  await useTask({ mis_dialog: '你好，旅人;再见' });
  // Only the first call gets past `loadingTalk`. If all four did, the second would finish typing
  // the first line and the third would already start '再见'.
  await Promise.all([1, 2, 3, 4].map(() => guide.openDialog(TASK, NPC)));
  const { ui } = m.uiMgr.getUI(TaskDialogUIView)!;
  ui.event(NodeEvent.CLICK);
  expect(ui.sayContentLabel.text).toBe('你好，旅人');
});

test('a dialogue that something else has hidden does not begin the one with the next NPC', async () => {
  await openClient();
  const [first, next] = [...m.st.table.cfg_mission.rows.values()].filter(({ mis_dialog }) => mis_dialog?.includes(';'));
  await guide.openDialog(first!.mis_id, NPC);
  const { ui } = m.uiMgr.getUI(TaskDialogUIView)!;
  ui.event(NodeEvent.CLICK);
  m.uiMgr.hideUI(TaskDialogUIView);
  // `openDialog` calls `forgetOther` before it shows the view. Otherwise showing it would start
  // the first task's second line, and the update with the new talk would merely finish typing that
  // line.
  await guide.openDialog(next!.mis_id, NPC);
  expect(next!.mis_dialog).toContain(ui.sayContentLabel.text);
});

test('whoever taps on while a caller speaks goes on from the last task that he has handed in', async () => {
  const { player, gm, idle } = await openClient({}, {}, ['pass_stage 42', 'set_level 100']);
  const calls = [...m.st.table.cfg_mission.rows.values()].filter(({ auto_complete }) => auto_complete);
  const stuck: number[] = [];
  for (const { mis_id } of calls) {
    await gm(`finish_task ${mis_id - 1}`);
    for (let taps = 0; taps < 2; taps++) {
      void m.task_m.completeMainTask();
      await idle();
    }
    pass(30_000);
    await idle();
    // Collects the missions after which the client's main task differs from the server's. The
    // length check below keeps an empty `calls` from passing.
    if (m.task_m.mainTask?.t_tabid !== currentTask(player)) stuck.push(mis_id);
  }
  expect([calls.length > 0, stuck]).toEqual([true, []]);
});
