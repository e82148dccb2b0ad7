/*
 * Puts the result frame, three popups and the row of heroes on the test stage and drives them by
 * presses and direct calls. A new client is opened before each test, so the modules that a test
 * overrides or replaces don't reach the next one. The frames report through callbacks that the
 * tests replace with mocks, while the row is judged by which children its cells show and by the
 * hero it has selected.
 */
import { beforeEach, describe, expect, it, test, vi } from 'vitest';
import { Box, buildNode, type Image, type List, type SceneFile, stage } from '#engine';
import { RoleModule } from '#src/Bus/Role/RoleModule';
import { SoundPlayer } from '#src/framework/audio/SoundPlayer';
import { type Client, openClient, override, pass, press, textsOf } from '#src/game/testClient';
import type { Id } from '#src/proto';
import { PopUpFrame } from './PopUpFrame';
import { RoleHeadListComp } from './RoleHeadListComp';
import { VictoryPopWinComp } from './VictoryPopWinComp';

let showTip: Client['showTip'];

beforeEach(async () => {
  // Rank 1 is the `military_lv` that the heroes' row passes to `rolesMapInit` below.
  ({ showTip } = await openClient({ cfg_heroMilitaryrank: [{ military_rank: 1, icon: 'rank.png' }] }));
});

describe('the result frame', () => {
  // The component sits on a child of the prefab's root, so the children are searched and the root
  // is `frame.owner.parent`.
  const open = (): VictoryPopWinComp => {
    const node = stage.addChild(buildNode(m.resMgr.getRes<SceneFile>('prefab/victoryPopWin.prefab')!));
    return node.children.flatMap((child) => child.getComponent(VictoryPopWinComp) ?? [])[0]!;
  };

  it('calls back once for a press, also when it is shown again', () => {
    const frame = open();
    const submit = vi.fn();
    frame.submitCb = submit;
    const node = frame.owner.parent!;
    // Taking the root off the stage and adding it again shows the frame a second time. A press
    // handler that piled up with each showing would call `submit` twice.
    stage.addChild(node.removeSelf());
    press(frame.submitBtn!);
    expect(submit).toHaveBeenCalledOnce();
  });

  it('shows a draw, and keeps a button text that was set before it showed', () => {
    // Built by hand instead of with `open`, which adds the node to the stage at once: the text has
    // to be set before the frame shows for the first time.
    const node = buildNode(m.resMgr.getRes<SceneFile>('prefab/victoryPopWin.prefab')!);
    const frame = node.children.flatMap((child) => child.getComponent(VictoryPopWinComp) ?? [])[0]!;
    frame.setSubmitText('再来');
    stage.addChild(node);
    const playEffect = vi.spyOn(SoundPlayer.ins(), 'playEffect').mockReturnValue();
    frame.updateByType(3);
    expect(playEffect).toHaveBeenCalledExactlyOnceWith(202);
    expect(textsOf(frame.submitBtn!)).toEqual(['再来']);
    expect((frame.bg!.getChildByName('_title') as Image).skin).toBe('uiRes/battleWin/img_draw_01.png');
  });

  it('centres a single button, and closes after a tap outside only while that is enabled', () => {
    const frame = open();
    const close = vi.fn();
    frame.closeCb = close;
    frame.cancelBtn!.visible = false;
    frame.autoFixXPosition();
    expect(frame.submitBtn!.x).toBe((frame.contentBg!.width - frame.submitBtn!.width) / 2);
    // The first press must do nothing and the second must close, so the single call expected at
    // the end covers both states.
    frame.enableClickMaskClose(false);
    press(frame.closeMask!);
    frame.enableClickMaskClose(true);
    press(frame.closeMask!);
    expect(close).toHaveBeenCalledOnce();
  });
});

test.each(['longPopWindow', 'scalePopWindow', 'getEquipPopWin'])(
  '%s closes after a tap on its button or outside',
  (name) => {
    const node = stage.addChild(buildNode(m.resMgr.getRes<SceneFile>(`prefab/${name}.prefab`)!));
    // Here the component is on the prefab's root itself, unlike that of the result frame.
    const frame = node.components.find((script) => script instanceof PopUpFrame)!;
    const close = vi.fn();
    frame.closeCb = close;
    pass(400);
    press(frame.closeBtn!);
    press(frame.closeMask!);
    // The mock only counts, so the popup is still there for the second press, and each way of
    // closing adds one call.
    expect(close).toHaveBeenCalledTimes(2);
  },
);

test('a tap outside a popup that puts the keyboard away leaves the popup open', () => {
  const node = stage.addChild(buildNode(m.resMgr.getRes<SceneFile>('prefab/scalePopWindow.prefab')!));
  const frame = node.components.find((script) => script instanceof PopUpFrame)!;
  const close = vi.fn();
  frame.closeCb = close;
  pass(400);
  // Set by hand, as no text field is in use here. The same press counts once the flag is false
  // again, which shows that the flag alone held it back.
  stage.pointer.endsTyping = true;
  press(frame.closeMask!);
  expect(close).not.toHaveBeenCalled();
  stage.pointer.endsTyping = false;
  press(frame.closeMask!);
  expect(close).toHaveBeenCalledOnce();
});

describe('the row of heroes', () => {
  const onClickHead = vi.fn();

  // Creates heroes with the ids 1 to `count`, all of the same `hero_id`. The hero with the id
  // `dotted` gets the red dot, and leaving out `create` means that no hero can be created.
  const open = (count: number, create?: () => void, dotted?: Id) => {
    // The mock is shared by the tests of this group, so calls from an earlier one must not count.
    onClickHead.mockClear();
    m.role_m = new RoleModule();
    const hero_list = Array.from({ length: count }, (_, i) => ({
      id: i + 1,
      hero_id: 1,
      index_id: i + 1,
      grade: 9,
      hero_name: '',
    }));
    m.role_m.rolesMapInit({ hero_list, military_lv: 1 });
    const strip = new RoleHeadListComp();
    strip.loadRes(() => {});
    const parent = stage.addChild(new Box());
    strip.init(parent, onClickHead, (id) => id === dotted, create);
    // A function, so that the cells are read anew at each check and not kept from before a redraw.
    const cells = () => (parent.findDeep('role_list') as List).cells;
    return { strip, cells };
  };

  // Three heroes leave two of the five places free. With `create` the first free one offers the
  // new hero and the other is locked; without it both are locked.
  test.each([
    ['a new hero can be created', 3, () => {}, 'hero hero hero add lock'],
    ['no hero can be created', 3, undefined, 'hero hero hero lock lock'],
    ['the team is complete', 5, () => {}, 'hero hero hero hero hero'],
  ])('the row has a cell for each of five heroes when %s', (_, count, create, expected) => {
    const { cells } = open(count, create);
    const names = ['lock', 'add', 'heroBox'];
    // Names each cell by the first of the three children that is visible, with "heroBox" shortened
    // to "hero".
    const shown = cells().map((cell) => names.find((name) => cell.getChildByName(name)?.visible)?.replace('Box', ''));
    expect(shown.join(' ')).toBe(expected);
  });

  it('selects a hero with a red dot once', () => {
    const { strip } = open(3, undefined, 2);
    strip.selectRoleByDot();
    strip.selectRoleByHid(2);
    strip.selectRoleByHid(9);
    // The dot selects hero 2. Selecting 2 again changes nothing and 9 belongs to no hero, so
    // neither calls back.
    expect(onClickHead.mock.calls).toEqual([[2, 1]]);
  });

  it('selects the hero whose place an assistant takes, so that no page opens without one', () => {
    const { strip } = open(3);
    // Assistant 9 stands second in the list, where the player's own second hero has the id 2, so
    // asking for 9 selects 2.
    override({ assister_m: { fighterList: [1, 9, 3] } });
    strip.selectRoleByHid(9);
    expect(strip.curHid).toBe(2);
  });

  it('switches to the assistants only when one of them replaces a hero', () => {
    // Six heroes are one more than the row has places, which leaves hero 6 free to serve as an
    // assistant.
    const { strip, cells } = open(6);
    const heads = () => cells().map((cell) => cell.getChildByName('lock')?.visible);
    // These are the player's own first five heroes, so no place differs: the switch is refused
    // with a tip and the row stays on the main camp.
    override({ assister_m: { fighterList: [1, 2, 3, 4, 5] } });
    strip.showAssisterView();
    strip.onClickCamp();
    expect([strip.isMainCamp, showTip.mock.lastCall?.[0]]).toEqual([true, '当前未上阵助战英雄']);
    // Hero 6 now replaces hero 2, so only the second cell is open among the assistants and the
    // other four show the lock.
    override({ assister_m: { fighterList: [1, 6, 3, 4, 5] } });
    strip.onClickCamp();
    pass(20);
    expect(heads()).toEqual([true, false, true, true, true]);
    strip.onRoleHeadSelect(1);
    // A level-up that arrives while the assistants are shown must neither bring back the main team
    // nor lose the selected hero 6.
    m.role_m.onRoleUpGrade.dispatch(1);
    pass(20);
    expect([strip.curHid, heads()], 'also after a level-up').toEqual([6, [true, false, true, true, true]]);
    strip.hideAssisterView();
    pass(20);
    expect(heads()).toEqual([false, false, false, false, false]);
  });
});
