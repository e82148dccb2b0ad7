/*
 * Drives the hero screens through a test client: creating, renaming, attribute details and the
 * unlock popup. Before each test `start` opens a new client with a small configuration and an
 * empty team; a test then changes the team with `fill`, the open classes with `useClasses` and
 * single module methods with `override`. Presses and replies are asynchronous, so a test calls
 * `settle` before it looks at their outcome, and `pass` to move time on. The 3D display is
 * replaced for the whole file, as no model is needed.
 */
import { beforeEach, describe, expect, it, test, vi } from 'vitest';
import { stage } from '#engine';
import { heroesOf, heroMessage } from '#server/features/heroes/Hero';
import { UID3ModelShowComp } from '#src/Bus/Common/UID3ModelShowComp';
import { type FixtureRows, tablesOf } from '#src/config/fixture';
import { UIModelShowScene } from '#src/d3/display/UIModelShowScene';
import type { AnimModelCtrl } from '#src/d3/models/AnimModelCtrl';
import { type Client, openClient, override, pass, press, textsOf } from '#src/game/testClient';
import { GrowthMsg, type Pt_AttList } from '#src/proto';
import type { AttributeGroup } from './AttributeGroup';
import type { ChangeNameUIView } from './ChangeNameUIView';
import { CreateRoleShowView } from './CreateRoleShowView';
import { CreateRoleUIView } from './CreateRoleUIView';
import { isOpenClass } from './classChoice';
import type { RoleDetailsUIView } from './RoleDetailsUIView';
import type { RoleUnlockTip } from './RoleUnlockTip';

vi.spyOn(UIModelShowScene.prototype, 'init').mockReturnValue();
/**
 * Reports the model as loaded at once, with no animations, so that code waiting for `done` goes
 * on.
 */
const showModel = vi
  .spyOn(UID3ModelShowComp.prototype, 'showModel')
  .mockImplementation((_url, _animations, done) => done?.([] as AnimModelCtrl[]));

type Done = (isFine: boolean) => void;
/**
 * Both calls succeed by default. A test that needs a refusal replaces the implementation for one
 * call or overrides the method.
 */
const createPlayer = vi.fn(async (_name: string, _classId: number, done: Done) => done(true));
const loginSvr = vi.fn(async (_isNew: boolean, done: Done) => done(true));

const classes = [1, 2, 3, 4, 5, 6, 7, 8];
/**
 * Row 1 is for the first hero. Its type 1 opens the listed classes whatever the team is.
 */
const open = (...ids: number[]) => [{ id: 1, type: 1, create_id: ids.map((id) => [id]) }];

let client: Client;

/** Changes which classes are open, on the client only. */
function useClasses(cfg_heroCreate: FixtureRows['cfg_heroCreate']): void {
  // Swaps a single table and keeps the others as they were.
  m.st.table = { ...m.st.table, cfg_heroCreate: tablesOf({ cfg_heroCreate }).cfg_heroCreate };
}

async function start(): Promise<void> {
  // Clears the recorded calls but keeps the implementations given above.
  vi.clearAllMocks();
  // Classes 101 and 1001 lie above the last playable id, 100, so lists must show only eight. The
  // unlock table has a row for the third hero alone. The attributes are sorted 3, 2, 1, the
  // reverse of their ids, so a list in id order would be noticed.
  client = await openClient({
    cfg_hero: [...classes, 101, 1001].map((id) => ({ id, name: `class ${id}`, model_id: 1 })),
    cfg_mode: [{ id: 1, url: 'a.lh', body_icon: 'a.png' }],
    cfg_heroCreate: open(...classes),
    cfg_roleunlock: [{ id: 3, lvl_num: 45 }],
    cfg_maskword: [{ id: 1, remark: '管理' }],
    cfg_attribute: [
      { id: 1, display_name: 'hp', display_rule: 1 },
      { id: 2, display_name: 'luck', display_rule: 3 },
      { id: 3, display_name: 'odd', dec: 'how odd' },
    ],
    cfg_attributedisplay: [3, 2, 1].map((id, sort) => ({ id, group: 2, sort })),
  });

  override({ YMain: { createPlayer, loginSvr } });
  fill();
}
beforeEach(() => start());

/**
 * Replaces the team with heroes of these classes, in this order. Ids and `index_id` count from 1,
 * so the first hero becomes the leader with index 0. Without arguments the team is empty and the
 * player has yet to create a first role.
 */
function fill(...classIds: number[]): void {
  const hero_list = classIds.map((hero_id, i) => ({
    id: i + 1,
    hero_id,
    index_id: i + 1,
    grade: 1,
    hero_name: '安安',
  }));
  m.role_m.rolesMapInit({ hero_list, military_lv: 1 });
}

/** Waits for all replies. */
const settle = () => client.idle();

describe('the creation screen', () => {
  const openView = async (isCreate = true, done?: Done) => {
    await m.role_m.showCreateRole(isCreate, done);
    pass(20);
    return m.uiMgr.getUI(CreateRoleUIView)!;
  };

  it('creates one role with a valid name, then logs it in', async () => {
    const done = vi.fn();
    const view = await openView(true, done);
    const { name_input, create_sure, role_list } = view.ui;
    // All eight classes are open and keep their order, so index 3 is class 4, the number expected
    // in the call below.
    role_list.selectedIndex = 3;
    // One name for each way to fail: nothing left after trimming, six characters where five are
    // allowed, and a word from `cfg_maskword`.
    for (const [name, refusal] of [
      ['  ', '昵称不能为空！'],
      ['一二三四五六', '长度不得长于5！'],
      ['管理', '输入的文本有不和谐内容'],
    ]) {
      name_input.text = name!;
      press(create_sure);
      // The check of masked words answers through a promise, so the refusal may not be there right
      // after the press.
      await settle();
      expect(client.showTip.mock.lastCall?.[0]).toBe(refusal);
    }
    expect(createPlayer).not.toHaveBeenCalled();
    // Five characters once the spaces are trimmed, which is exactly the longest name allowed.
    name_input.text = ' 一二三四五 ';
    press(create_sure);
    // The second press comes before any reply and must not create a second role.
    press(create_sure);
    await settle();
    expect(done).toHaveBeenCalledExactlyOnceWith(true);
    expect(createPlayer.mock.calls).toEqual([['一二三四五', 4, expect.anything()]]);
    expect([loginSvr.mock.lastCall?.[0], view.isShow()]).toEqual([true, false]);
  });

  it('stays open when the server refuses', async () => {
    // Only the first call is refused. The second press reaches the default implementation, so
    // creations count 1, 2 while logins count 0, 1.
    createPlayer.mockImplementationOnce(async (_name, _classId, done) => done(false));
    const view = await openView();
    for (const count of [1, 2]) {
      view.ui.name_input.text = '安安';
      press(view.ui.create_sure);
      await settle();
      expect([createPlayer.mock.calls.length, loginSvr.mock.calls.length]).toEqual([count, count - 1]);
    }
  });

  it('selects an open class and lists the open ones first', async () => {
    // Class 8 is the only open one, yet all eight are listed. It moves to index 0 and is selected,
    // and its model is the only one shown so far.
    useClasses(open(8));
    const { role_list, create_sure, goback, ifCanSel } = (await openView()).ui;
    expect([role_list.array.length, role_list.selectedIndex, showModel.mock.calls.length]).toEqual([8, 0, 1]);
    // Index 1 now holds a closed class: the button to create gives way to the one that leads back
    // to the open class.
    role_list.selectedIndex = 1;
    expect([create_sure.visible, goback.visible, ifCanSel.text]).toEqual([false, true, '当前不可选']);
    press(goback);
    expect([role_list.selectedIndex, create_sure.visible]).toEqual([0, true]);
  });

  it('requests a further hero once, and closes even if it is refused', async () => {
    // With one hero in the team, row 2 decides about the next one and opens class 3 alone.
    useClasses([{ id: 2, type: 1, create_id: [[3]] }]);
    fill(1);
    const createRole = vi.fn(async () => false);
    override({ role_m: { createRole } });
    const view = await openView();
    expect([view.ui.create_sure.label, view.ui.group_name.visible]).toEqual(['创 建', false]);
    press(view.ui.create_sure);
    press(view.ui.create_sure);
    await settle();
    // Two presses make one request, for class 3. `createPlayer` is left out because the player
    // already exists, and the view closes although `createRole` returned false.
    expect([createRole.mock.calls, createPlayer.mock.calls, view.isShow()]).toEqual([[[3]], [], false]);
  });

  it('does not create a class that was selected when it was last open', async () => {
    const view = await openView();
    view.onHide();
    // Without a row no class is open, so nothing may stay selected from the previous opening.
    m.st.getHeroCreateItem = () => undefined;
    await openView();
    view.ui.name_input.text = '安安';
    press(view.ui.create_sure);
    await settle();
    expect([createPlayer.mock.calls.length, view.ui.role_list.selectedIndex]).toEqual([0, -1]);
  });

  it('only shows the classes while the next hero is locked', async () => {
    useClasses([{ id: 2, type: 1, create_id: [[3]] }]);
    fill(1);
    // Passing false opens the screen for viewing only: there is no button to create, even for
    // class 3, which the next hero could have.
    const { create_sure, goback, group_name, ifCanSel, role_list } = (await openView(false)).ui;
    expect([create_sure.visible, goback.visible, group_name.visible]).toEqual([false, true, false]);
    expect(ifCanSel.text).toBe('下个角色可选');
    role_list.selectedIndex = 1;
    expect(ifCanSel.text).toBe('下个角色不可选');
  });

  it('goes on by a whole row with each turn of the wheel, however short', async () => {
    // A random value of 0 makes the screen select the first class, so the list starts at the top.
    vi.spyOn(Math, 'random').mockReturnValue(0);
    const { role_list } = (await openView()).ui;
    vi.mocked(Math.random).mockRestore();
    const { x, y } = role_list.localToGlobal({ x: 70, y: 300 });
    // A row is 148 high. Turns of only 48 move the list to 148, then 296, and the turn back
    // returns it to 148. The ten passes after each turn let the movement finish before the
    // position is read.
    const places = [48, 48, -48].map((delta) => {
      stage.pointer.wheel(x, y, delta);
      for (let frame = 0; frame < 10; frame++) pass(50);
      return role_list.scrollBar!.value;
    });
    expect(places).toEqual([148, 296, 148]);
  });

  it('scrolls to a selected class further down', async () => {
    // 0.8 of eight classes is 6.4, so index 6 is selected. The list then stands at its furthest
    // position: the height of all eight rows less the visible height.
    vi.spyOn(Math, 'random').mockReturnValue(0.8);
    const { role_list } = (await openView()).ui;
    expect([role_list.selectedIndex, role_list.scrollBar!.value]).toEqual([6, 8 * 148 - role_list.height]);
    vi.mocked(Math.random).mockRestore();
  });
});

// The first row is of type 1 and ignores the team. In the second, the team 2, 1 equals the second
// entry of `limit_id`, so the second entry of `create_id` applies. In the third, the same classes
// stand in another order, which is no match, so nothing is open.
test.each([
  [{ type: 1, create_id: [[1, 9], [2]] }, [1, 2]],
  [
    {
      type: 2,
      limit_id: [
        [1, 2],
        [2, 1],
      ],
      create_id: [[3], [4, 5]],
    },
    [4, 5],
  ],
  [{ type: 2, limit_id: [[1, 2]], create_id: [[3]] }, []],
])('after classes 2 and 1 the row %o opens %o', (row, expected) => {
  // Two heroes are held, so row 3 is the one consulted.
  useClasses([{ id: 3, ...row }]);
  fill(2, 1);
  expect(classes.filter(isOpenClass)).toEqual(expected);
});

describe('creating a hero', () => {
  // Collects the names of the steps in the order they happen, which is what these tests compare.
  const steps: string[] = [];
  const note = (step: string) => () => void steps.push(step);
  // Runs after the outer `beforeEach`, so it spies on the client just opened. Screens are noted
  // instead of shown.
  beforeEach(() => {
    steps.length = 0;
    vi.spyOn(m.uiMgr, 'showUI').mockImplementation(async () => note('screen')() as undefined);
  });

  it('skips the stories in the review build', async () => {
    override({ env: { isBanshu: true } });
    await m.role_m.createFirstRole(note('done'), note('login'));
    expect(steps).toEqual(['login', 'screen']);
  });

  // A failed login ends the sequence with `done` after the first story: neither the login callback
  // nor story 4 runs.
  it.each([
    [true, ['25', 'login', '4', 'done']],
    [false, ['25', 'done']],
  ])('plays a story before and after the login if that succeeds: %s', async (isFine, expected) => {
    loginSvr.mockImplementationOnce(async (_isNew, done) => done(isFine));
    const startup = async (id: number) => {
      note(`${id}`)();
      return true;
    };
    override({ story_m: { startup, finish: async () => {} } });
    await m.role_m.createFirstRole(note('done'), note('login'));
    expect(steps).toEqual(expected);
  });

  it.each([
    [true, ['25', 'create 初晨 7', 'login', '4', 'done']],
    [false, ['25', 'create 初晨 7', 'done']],
  ])(
    'keeps a name that was confirmed without a connection until the login, which the server takes: %s',
    async (isFree, expected) => {
      // `plyId` 0 stands for a player without a role. The name is confirmed while story 25 runs,
      // and `createPlayer` gets it only after that story. If the server refuses the name, there is
      // no login and no second story.
      override({
        story_m: {
          startup: async (id) => {
            note(`${id}`)();
            if (id === 25) m.role_m.createLater('初晨', 7);
            return true;
          },
          finish: async () => {},
        },
        YMain: {
          plyId: 0,
          createPlayer: async (name, hero, done) => {
            note(`create ${name} ${hero}`)();
            done(isFree);
          },
        },
      });
      await m.role_m.createFirstRole(note('done'), note('login'));
      expect(steps).toEqual(expected);
    },
  );

  it('is not possible inside a copy', () => {
    // `noField` makes `createNextRole` show a refusal and leave the screen closed, so `steps`
    // stays empty.
    override({ main_m: { noField: true } });
    m.role_m.createNextRole();
    expect([client.showTip.mock.lastCall?.[0], steps]).toEqual(['在副本中', []]);
  });
});

test('the screen for a new hero shows its buttons after a second', async () => {
  const view = (await m.uiMgr.showAndUpdateUI(CreateRoleShowView, 2))!;
  expect(view.ui.anchor_ui.visible).toBe(false);
  // Just over the second after which the buttons appear.
  pass(1100);
  expect(view.ui.anchor_ui.visible).toBe(true);
  press(view.ui.btn_confirm);
  expect(view.isShow()).toBe(false);
});

test('a hero can be renamed only with a valid name', async () => {
  // Takes the heroes from the server's own player, so that the rename request concerns a hero the
  // server knows.
  m.role_m.rolesMapInit({ hero_list: heroesOf(client.player).map(heroMessage), military_lv: 1 });
  m.role_m.setCurShowRoleId(m.role_m.getRoleByIndex(0)!.h_id, 1);
  const view = (await m.role_m.showChangeName())! as ChangeNameUIView;
  const { name_input, name_sure } = view.ui;
  expect(name_input.text).toBe('安安');
  name_input.text = '一二三四五六';
  press(name_sure);
  // Nothing was sent: the name is refused before any request.
  expect([client.showTip.mock.lastCall?.[0], client.line.sent.length]).toEqual(['长度不得长于5！', 0]);
  name_input.text = '贝贝';
  press(name_sure);
  await settle();
  expect([view.isShow(), m.role_m.getCurRoleName()]).toEqual([false, '贝贝']);
});

test('the details list attributes in their order, with values in their own formats', async () => {
  fill(1, 2);
  // Shows the details of one hero with the given attributes, each worth 1234, and returns the
  // container of the groups. The view is hidden again, but its content can still be read.
  const open = async (hid: number, attributes: readonly number[]) => {
    m.role_m.setCurShowRoleId(hid, hid);
    const values = attributes.map((att_id): [number, Pt_AttList] => [att_id, { att_id, att_value: 1234 }]);
    override({ role_m: { getRoleDetails: async () => new Map(values) } });
    const view = (await m.role_m.setRoleIdShowdetails())! as RoleDetailsUIView;
    pass(20);
    view.onHide();
    return view.ui.detail_panel.contentBox;
  };
  const groups = await open(1, [1, 2, 3]);
  const [box] = groups.children;
  expect([groups.numChildren, box?.name, box?.height]).toEqual([1, 'box_2', 124]);
  // The same 1234 reads as 12.3% under display rule 3 and as a plain number for the other two.
  expect(textsOf(box!)).toEqual(['特殊属性', 'odd', '1234', 'luck', '12.3%', 'hp', '1234']);
  // The server leaves out what a hero has none of.
  const none = ['特殊属性', 'odd', '0', 'luck', '0.0%', 'hp', '1234'];
  await open(2, [1]);
  // `box` comes from the first opening. The screen uses it again for the second hero, so values
  // left over from the first would show here.
  expect(textsOf(box!)).toEqual(none);

  m.role_m.setCurShowRoleId(1, 1);
  let answer: ((values: Map<number, Pt_AttList>) => void) | undefined;
  // A reply the test can hold back: hero 1's screen is opened and closed while it is pending, then
  // hero 2's is filled, and only then does hero 1's answer arrive.
  const reply = new Promise<Map<number, Pt_AttList>>((resolve) => {
    answer = resolve;
  });
  override({ role_m: { getRoleDetails: () => reply } });
  (await m.role_m.setRoleIdShowdetails())!.onHide();
  await open(2, [1]);
  answer!(new Map([[2, { att_id: 2, att_value: 1234 }]]));
  await reply;
  pass(20);
  expect(textsOf(box!), 'the late reply is about another hero').toEqual(none);
});

test('an attribute is explained for as long as a finger rests on it', async () => {
  fill(1);
  m.role_m.setCurShowRoleId(1, 1);
  const { ui } = (await m.role_m.setRoleIdShowdetails())! as RoleDetailsUIView;
  pass(400);
  const [box] = ui.detail_panel.contentBox.children as readonly AttributeGroup[];
  // The first cell is attribute 3, which sorts first and is the only one with a `dec` text.
  const { x, y } = box!.list.cells[0]!.localToGlobal({ x: 20, y: 10 });
  // Ties the press, the moves and the cancel together as one touch.
  const FINGER = 7;
  stage.pointer.press(x, y, FINGER);
  expect([ui.tips.visible, textsOf(ui.tips)]).toEqual([true, ['how odd']]);
  // A shift of 3 still counts as resting, while one of 30 ends the explanation.
  stage.pointer.move(x + 3, y, FINGER);
  expect(ui.tips.visible).toBe(true);
  stage.pointer.move(x + 30, y, FINGER);
  expect(ui.tips.visible).toBe(false);
  // Ends the touch so that it is not still down afterwards.
  stage.pointer.cancel(FINGER);
});

// Below the goal the bar shows the share, and at 45 of 45 the hero can be created. With five
// heroes there is no row 6, so the bar is full and the button hidden, whatever the number is.
test.each([
  { held: 2, number: 40, isReached: false, share: 40 / 45, button: '前往挑战' },
  { held: 2, number: 45, isReached: true, share: 1, button: '创建角色' },
  { held: 5, number: 999, isReached: false, share: 1, button: undefined },
])(
  'with $held heroes and $number territories the page for the next hero has the button $button',
  async ({ held, number, ...expected }) => {
    const role_info = Array.from({ length: held }, (_, i) => ({ roel_id: i + 1 }));

    client.line.stubReply(GrowthMsg.CS_GET_ROLE_UNLOCK, { role_info, number });
    const { ui } = (await m.role_m.openRoleUnlockTip())! as RoleUnlockTip;
    await settle();
    pass(20);
    const seen = {
      isReached: ui.img_dot.visible,
      share: ui.pro_cur.value,
      button: ui.btn_go.visible ? ui.btn_go.label : undefined,
    };
    expect(seen).toEqual(expected);
    // Slots from `held` on are locked: with two heroes these are slots 2, 3 and 4.
    expect(ui.list_job.cells.map((cell) => cell.getChildByName('lock')?.visible)).toEqual(
      [0, 1, 2, 3, 4].map((index) => index >= held),
    );
  },
);
