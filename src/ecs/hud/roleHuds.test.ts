/*
 * Runs the HUDs in a real `ECSWorld` with replaced managers and checks what a player would see. A
 * test adds a figure, changes its data, often through `hit`, and lets time go by with `pass` or
 * `frame`. It then reads the view, the number boxes under `root` or the calls that a fake manager
 * received. `world` and `root` are opened anew for each test, while the death and revival signals
 * belong to `FighterComp` itself and have to be emptied by hand.
 */
import { afterAll, beforeEach, expect, test, vi } from 'vitest';
import { type DisplayNode, type Label, stage } from '#engine';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { createSkillState } from '#src/battle/rules/SkillState';
import { frame } from '#src/d3/testD3';
import { setManagers } from '#src/framework/testManagers';
import { restoreAll } from '#src/framework/testRestore';
import {
  EAFCompType,
  type ECSWorld,
  type Entity,
  FighterComp,
  FighterType,
  type FighterUIInfo,
  FighterUIType,
  HUD_TYPE,
  ROLE_TYPE,
  type RoleInfo,
  RoleInfoComp,
  RoleStateComp,
} from '../core';
import { BossInfoHud } from './BossInfoHud';
import { HitLabelBox } from './HitLabelBox';
import { RoleHUDUIView } from './RoleHUDUIView';
import { SkillNameBox } from './SkillNameBox';
import { addFigure, hudOf, openHuds } from './testHuds';

const { NORMAL, UN_UPDATE_HP, UN_FLOAT_HURT, ON_HURT_SHOW, UN_SHOW, UN_SHOW_ALL } = FighterUIType;

let world: ECSWorld;
let root: DisplayNode;
const onDead = vi.fn();
const onRevived = vi.fn();

beforeEach(async () => {
  ({ world, root } = await openHuds());
  onDead.mockClear();
  onRevived.mockClear();
  // Listeners from an earlier test would stay on these shared signals and distort the call counts.
  FighterComp.onFighterShowDead.removeAll();
  FighterComp.onFighterShowLife.removeAll();
  FighterComp.onFighterShowDead.add(onDead);
  FighterComp.onFighterShowLife.add(onRevived);
});
afterAll(() => {
  FighterComp.onFighterShowDead.removeAll();
  FighterComp.onFighterShowLife.removeAll();
  restoreAll();
});

/** A fighter with 100 HP. */
function addFighter(hudType: (typeof HUD_TYPE)['FIGHTER' | 'BossFightHud'], showType = NORMAL, camp = 2) {
  const baseData = { hp: 100, now_hp: 100, power: 10, now_power: 0 };
  const fighter = new FighterComp(FighterType.Monster, camp, -1, baseData, '1', createSkillState());
  const entity = addFigure(world, { hudType, roleType: ROLE_TYPE.MONSTER, more: [fighter] });
  RoleInfoComp.initEntityFighterUIInfo(entity, showType);
  // The entity is hidden and shown again after its fighter display info has been set, so that the
  // HUD opens with that info in place.
  RoleStateComp.unableShowEntity(world, [entity]);
  RoleStateComp.enableShowEntity(world, [entity]);
  return { entity, fighter, info: entity[EAFCompType.RoleInfoComp]!.fighterUIInfo! };
}

/**
 * A box holds the effect word first and the number second. A box without a number is listed by its
 * word.
 */
const numbers = () =>
  root.children
    .filter((child) => child instanceof HitLabelBox)
    .map((box) => (box.children[1] as Label).text || (box.children[0] as Label).text);
/** Changes the fighter's HP by `cost`, which may differ from the number that shows. */
const hit = (entity: Entity, hurt: number, delayTime = 0, cost = hurt): void => {
  // Both values are signed, so a loss is negative. The real HP changes at once, while the
  // displayed HP waits until the queued hit is released.
  entity[EAFCompType.Fighter]!.baseData.now_hp! += cost;
  RoleInfoComp.setHurtInfos(entity, 0, { hurt, delayTime });
};
/**
 * The world takes seconds and the engine's clock milliseconds. The world runs first, so numbers
 * released in this step already move in it.
 */
const pass = (seconds = 0.016): void => {
  world.frame(seconds);
  frame(1000 * seconds);
};
/**
 * The share of the displayed HP, which can differ from `now_hp` while hits wait in the queue.
 */
const fill = (info: FighterUIInfo) => info.now_ui_hp / info.maxHp;

test('delayed hits show when they are due, the newest first, and the HP bar follows them', () => {
  const { entity, info } = addFighter(HUD_TYPE.FIGHTER);
  hit(entity, -10, 300);
  hit(entity, 5);
  hit(entity, -20);
  // The queue is read from its end: -20 gives 80, then +5 gives 85. The first hit still has 100 ms
  // to wait.
  pass(0.2);
  expect([fill(info), numbers()]).toEqual([0.85, ['-20', '+5']]);
  // This brings the delay to exactly 0, but a hit is released in the frame after that, so the bar
  // stays at 0.85 for one more step.
  pass(0.1);
  expect(fill(info)).toBe(0.85);
  pass();
  expect([fill(info), numbers().at(-1)]).toEqual([0.75, '-10']);
  expect(hudOf(entity, RoleHUDUIView).nowHpPer).toBe(0.75);
});

test('a fighter falls when its HP bar is empty, and the last number is the HP that was left', () => {
  const { entity, info } = addFighter(HUD_TYPE.FIGHTER);
  // The number says 70, but the hit costs all 100 HP. The displayed HP stops at 30, since
  // `releaseHurts` catches up only while the real HP is above 0. The missing 30 floats as a second
  // number.
  hit(entity, -70, 100, -100);
  pass(0.1);
  expect(onDead).not.toHaveBeenCalled();
  pass();
  expect([fill(info), numbers(), onDead.mock.calls]).toEqual([0, ['-70', '-30'], [[entity.id]]]);
  expect(hudOf(entity, RoleHUDUIView).ui.visible).toBe(false);
});

// In each row the number and the real cost disagree. Once the queue is empty the displayed HP
// jumps to the real one: -50 shows 50 at first, then 65. A hurt of -200 passes through 0 within
// one call, which must not count as a death.
test.each([
  { name: 'a hit that a summon shares', hurt: -50, cost: -35 },
  { name: 'the blow that a revival follows', hurt: -200, cost: 0 },
  { name: 'a hit that leaves the last HP', hurt: -200, cost: -99 },
  { name: 'a heal of a healthy fighter', hurt: 30, cost: 0 },
  { name: 'a loss without a number', hurt: 0, cost: -20 },
])('the HP bar shows what is left after $name', ({ hurt, cost }) => {
  for (const hudType of [HUD_TYPE.FIGHTER, HUD_TYPE.BossFightHud] as const) {
    const bar = vi.fn();
    setManagers({ bossCommon_m: { showBossHpUI: vi.fn(), hideBossHpUI: vi.fn(), updateBossHpBar: bar } });
    const { entity } = addFighter(hudType);
    hit(entity, hurt, 0, cost);
    pass();
    const view = entity[EAFCompType.RoleHUDComp]!.uiCtrl;
    // A common fighter keeps the share in its view, while a boss hands its HP, out of 100, to the
    // manager.
    const share = view instanceof RoleHUDUIView ? view.nowHpPer : bar.mock.lastCall![0].curHp / 100;
    expect([share, onDead.mock.calls.length]).toEqual([(100 + cost) / 100, 0]);
  }
  setManagers({ bossCommon_m: undefined });
});

// `share` is the displayed HP, even where no bar is visible. With `UN_UPDATE_HP` it stays at 1
// although the real HP is 90, because `releaseHurts` skips both the hit and the catching up.
test.each([
  { showType: NORMAL, shown: true, share: 0.9, floats: 1 },
  { showType: UN_UPDATE_HP, shown: true, share: 1, floats: 1 },
  { showType: UN_FLOAT_HURT, shown: true, share: 0.9, floats: 0 },
  { showType: ON_HURT_SHOW, shown: true, share: 0.9, floats: 1 },
  { showType: UN_SHOW, shown: false, share: 0.9, floats: 1 },
  { showType: UN_SHOW_ALL, shown: false, share: 1, floats: 0 },
])('HUD mode $showType: visible $shown, bar at $share, $floats numbers', ({ showType, shown, share, floats }) => {
  const { entity, info } = addFighter(HUD_TYPE.FIGHTER, showType);
  const { ui } = hudOf(entity, RoleHUDUIView);
  pass();
  hit(entity, -10);
  pass();
  expect([ui.visible && ui.fightStatBox.visible, fill(info), numbers().length]).toEqual([shown, share, floats]);
  // After 1.8 seconds `ON_HURT_SHOW` has hidden the view again, while the other visible modes
  // still show it.
  frame(1800);
  expect(ui.visible).toBe(shown && showType !== ON_HURT_SHOW);
});

// Positions are relative to the fighter. A loss of camp 1 sinks from 60 to 110, while the other
// rows, the heal of camp 1 included, rise from -20 to -70.
test.each([
  { value: -123.6, camp: 1, effect: undefined, font: 'red_bmf', text: '-124', start: [40, 60], end: [70, 110] },
  { value: -7, camp: 2, effect: undefined, font: 'w_bmf', text: '-7', start: [0, -20], end: [30, -70] },
  { value: -7, camp: 2, effect: 'B', font: 'ori_bmf', text: '-7', start: [0, -20], end: [30, -70] },
  { value: 50, camp: 1, effect: undefined, font: 'green_bmf', text: '+50', start: [0, -20], end: [30, -70] },
  { value: 0, camp: 1, effect: 'B', font: '', text: '', start: [0, -20], end: [30, -70] },
])('$value of camp $camp floats as $text in $font', ({ value, camp, effect, font, text, start, end }) => {
  const { entity } = addFighter(HUD_TYPE.FIGHTER);
  const view = hudOf(entity, RoleHUDUIView);
  // A value of 0 without an effect has nothing to show and must not add a box.
  view.floatText(undefined, camp, 0);
  expect(numbers()).toEqual([]);
  view.floatText(effect, camp, value);
  const box = root.children.at(-1) as HitLabelBox;
  const [char, number] = box.children as [Label, Label];
  expect([number.font, number.text, char.visible, char.text]).toEqual([font, text, !!effect, effect ?? '']);
  const { x, y } = view.getPos();
  const place = () => [box.x - x, box.y - y].map(Math.round);
  expect([place(), box.scaleX]).toEqual([start, 0]);
  frame(350);
  expect([place(), box.scaleX, view.floatTextNum]).toEqual([end, 1, 0]);
});

test.each([
  { x: 5, camp: 2 },
  { x: 745, camp: 2 },
  { x: 745, camp: 1 },
])('the numbers of a fighter of camp $camp at x = $x stay on the screen until they have faded', ({ x, camp }) => {
  const view = hudOf(addFighter(HUD_TYPE.FIGHTER).entity, RoleHUDUIView);
  view.updatePos({ x, y: 600 });
  // Three equal labels at one spot push each other into other columns, which would lead off the
  // screen without the limit in `insideScreen`.
  for (let i = 0; i < 3; i++) view.floatText('B', camp, -123456);
  const labels = root.children.filter((child) => child instanceof HitLabelBox);
  // Covered labels may be gone by now. Without this check the loops below could pass with nothing
  // to compare.
  expect(labels.length).toBeGreaterThan(1);
  // The first step ends the flight. The second reaches into the fade, when a label drifts further
  // right by up to `DRIFT`.
  for (const milliseconds of [350, 290]) {
    frame(milliseconds);
    for (const { area } of labels) {
      expect(area.left).toBeGreaterThanOrEqual(0);
      expect(area.right).toBeLessThanOrEqual(stage.width);
    }
  }
});

test('the bars of two fighters at the same place are separated', () => {
  const huds = [0, 1].map(() => hudOf(addFighter(HUD_TYPE.FIGHTER).entity, RoleHUDUIView));
  // The bars move apart over several frames, so about one second is allowed for it.
  for (let i = 0; i < 60; i++) pass();
  const [upper, lower] = huds.map(({ barArea }) => barArea!).sort((a, b) => a.top - b.top);
  expect(upper!.bottom).toBeLessThanOrEqual(lower!.top);
});

test('a full power bar glows until power is used', () => {
  const { entity } = addFighter(HUD_TYPE.FIGHTER);
  const glow = hudOf(entity, RoleHUDUIView).ui.apBox.getChildByName('fullEf')!;
  // Full power is 10, so the glow belongs to the second value alone.
  const seen = [0, 10, 3].map((power) => {
    RoleInfoComp.updateMp(entity, power);
    pass();
    return glow.visible;
  });
  expect(seen).toEqual([false, true, false]);
});

test('skill names float up from their caster, but not in the idle fight', () => {
  const { entity } = addFighter(HUD_TYPE.FIGHTER);
  const view = hudOf(entity, RoleHUDUIView);
  const plates = () => view.ui.children.filter((child) => child instanceof SkillNameBox).length;
  setManagers({ main_m: { curViewState: MainViewState.FIELD } });
  view.floatSkillName('烈焰');
  expect(plates()).toBe(0);
  setManagers({ main_m: {} });
  view.floatSkillName('烈焰', 0, 60, 1);
  expect([plates(), view.tweenH]).toEqual([1, 60]);
  frame(1100);
  // The rise starts at 39 and covers the 60 passed above, so it ends at -21.
  expect(view.ui.children.at(-1)!.y).toBe(39 - 60);
  // A dead fighter is handed straight to the view without the world running. Its plate goes within
  // 400 ms, whereas hiding the entity, as done below, removes it at once.
  const dead = new FighterComp(FighterType.Monster, 2, -1, { hp: 100, now_hp: 0 }, '1', createSkillState());
  view.refreshPowerBar(dead);
  frame(400);
  expect(plates(), 'after its death in a replay').toBe(0);
  view.floatSkillName('烈焰', 0, 60, 1);
  RoleStateComp.unableShowEntity(world, [entity]);
  expect(plates()).toBe(0);
});

const names = { nickName: '猎鹰', orgName: '曙光', rank: 3, title: 'title/a.png' };

test.each([
  { who: 'a player on a map', roleType: ROLE_TYPE.PLAYER, info: { ...names, inSafeArea: true }, shown: true },
  { who: 'an NPC', roleType: ROLE_TYPE.NPC, info: { ...names, isNPC: true }, shown: true },
  { who: 'a fighter', roleType: ROLE_TYPE.HERO, info: names, shown: false },
])('$who shows name, guild, title and rank: $shown', ({ roleType, info, shown }) => {
  const entity = addFigure(world, { hudType: HUD_TYPE.PLAYER, roleType, info });
  const { fName, orgName, title, militaryRankImg } = hudOf(entity, RoleHUDUIView).ui;
  // The rank icon of a fighter is taken out of its parent and may still be marked visible, so both
  // are checked.
  const rows = [fName, orgName, title, militaryRankImg].map((row) => row.visible && !!row.parent);
  expect([fName.text, ...rows]).toEqual(['猎鹰', shown, shown, shown, shown]);
});

test('a visible NPC says its lines in turn', () => {
  const info: RoleInfo = { isNPC: true, npcId: 4, dialog: ['一', '二'], dialog_interval: 3 };
  const entity = addFigure(world, { hudType: HUD_TYPE.TASK_NPC, roleType: ROLE_TYPE.NPC, info });
  const view = hudOf(entity, RoleHUDUIView);
  const { msgBox, msgLabel } = view.ui;
  // The counter runs on and wraps around, so the third call returns to the first of the two texts.
  const said = [0, 0, 0].map(() => {
    info.showDialog!();
    return msgLabel.text;
  });
  expect([said, msgBox.visible]).toEqual([['一', '二', '一'], true]);
  const [replaced, ended] = [vi.fn(), vi.fn()];
  view.showDialogMsg(replaced);
  view.showDialogMsg(ended);
  expect(replaced).toHaveBeenCalledOnce();
  // An interval of 3 seconds includes the fade of 500 ms. The bubble is still opaque at 2500 ms
  // and gone at 3000 ms, when the callback runs.
  frame(2500);
  expect(msgBox.alpha).toBe(1);
  frame(500);
  expect([msgBox.visible, ended.mock.calls.length]).toEqual([false, 1]);
  // Hiding the NPC frees its view, which must take its callback off the info.
  RoleStateComp.unableShowEntity(world, [entity]);
  expect(info.showDialog).toBeUndefined();
});

// 3725 seconds are 1 hour, 2 minutes and 5 seconds. Without a countdown the clock shows zeros, and
// without a state the boss counts as alive with an empty bar.
test.each([
  { info: { state: 2, countdownTime: 3725 }, beaten: true, time: '01:02:05', share: 0 },
  { info: { state: 2 }, beaten: true, time: '00:00:00', share: 0 },
  { info: { state: 1, now_hp: 500, maxHp: 1000 }, beaten: false, time: '', share: 0.5 },
  { info: {}, beaten: false, time: '', share: 0 },
])('a boss on a map shows its HP or the time until it respawns: $info', ({ info, beaten, time, share }) => {
  const entity = addFigure(world, { hudType: HUD_TYPE.BOSS_INFO, roleType: ROLE_TYPE.NPC });
  Object.assign(entity[EAFCompType.RoleInfoComp]!, { info: { nickName: '蝎王', lvl: 9, ...info } });
  world.frame(0.016);
  const { ui } = hudOf(entity, BossInfoHud);
  expect([ui.countDownBox.visible, ui.liveStateLabel.visible, ui.hpBox.visible]).toEqual([beaten, beaten, !beaten]);
  expect(ui.countdownLabel.text).toBe(time);
  if (!beaten) expect(ui.hp_bar.scaleX).toBe(share);
});

test('a fighting boss updates the large HP bar, and its death and revival are reported once each', () => {
  const bars: unknown[] = [];
  const bossCommon_m = {
    showBossHpUI: ({ bloodNum }: { bloodNum: number }) => bars.push(`show ${bloodNum}`),
    hideBossHpUI: () => bars.push('hide'),
    updateBossHpBar: ({ curHp, initHp }: { curHp: number; initHp: number }) => bars.push(curHp / initHp),
  };
  setManagers({ bossCommon_m });
  const { entity, fighter } = addFighter(HUD_TYPE.BossFightHud);
  pass();
  // 'hide' and 'show 1' come twice because `addFighter` hides the entity and shows it again. The
  // final 1 is the full bar, 100 / 100.
  expect(bars.splice(0)).toEqual(['hide', 'show 1', 'hide', 'show 1', 1]);
  hit(entity, -100, 50);
  pass(0.05);
  // The delay has just run down to 0, so the hit is not released yet and the bar gets no update.
  expect(bars).toEqual([]);
  // Three frames go by, but the empty bar and the death must each be reported once.
  for (let i = 0; i < 3; i++) pass();
  expect([bars.splice(0), onDead.mock.calls, numbers()]).toEqual([[0], [[entity.id]], ['-100']]);
  fighter.baseData.now_hp = 10;
  pass();
  pass();
  expect(onRevived).toHaveBeenCalledOnce();
  // The bar also follows a direct `refreshPowerBar` call, with no frame in between: 20 of 100
  // gives the 0.2 below.
  fighter.baseData.now_hp = 20;
  entity[EAFCompType.RoleHUDComp]!.uiCtrl!.refreshPowerBar(fighter);
  RoleStateComp.unableShowEntity(world, [entity]);
  expect(bars).toEqual([0.1, 0.2, 'hide']);
  setManagers({ bossCommon_m: undefined });
});
