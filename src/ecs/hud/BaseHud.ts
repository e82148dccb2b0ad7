import { type DisplayNode, Ease, type Point, Tween } from '#engine';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { CampType, type Entity, type FighterComp, type HudView } from '../core';
import { FLOAT_LABEL, type HitLabelBox } from './HitLabelBox';

/** Smaller moves of the head don't move the view. */
const DEAD_BAND = 2;

/** Where a number starts beside its figure, and how far it goes: up, but what the own side loses goes down. */
const flights = {
  up: { x: 0, y: -20, rise: -50 },
  down: { x: 40, y: 60, rise: 50 },
};

/**
 * A view over a figure's head. It comes from a pool, belongs to one figure at a time and lies on the root of all HUDs,
 * not on a layer of its own.
 */
export abstract class BaseHud<UI extends DisplayNode = DisplayNode> extends UIPanel<UI> implements HudView {
  override labelType = LabelType.Dynamic;
  /** It belongs to a figure. */
  isInited = false;
  /** Numbers that are still popping out. */
  floatTextNum = 0;
  private root: DisplayNode | null = null;

  // ── Pool ──

  override onGet(): void {
    this.ui.visible = true;
  }

  override onFree(): void {
    this.ui.removeSelf();
    this.ui.visible = false;
    this.isInited = false;
  }

  // ── Of the HUD system ──

  initHud(root: DisplayNode, entity: Entity): void {
    this.root = root;
    root.addChild(this.ui);
    this.ui.name = `hud_${entity.id}`;
  }

  updatePos({ x, y }: Point): void {
    const { ui } = this;
    if (Math.abs(ui.x - x) > DEAD_BAND || Math.abs(ui.y - y) > DEAD_BAND) ui.pos(x, y);
  }

  getPos(): Point {
    return { x: this.ui.x, y: this.ui.y };
  }

  /** Each frame, while the figure shows and lives. */
  abstract updateView(entity: Entity, seconds: number): void;
  /** A tap on the figure's model. */
  abstract onClick(entity: Entity): void;

  // ── Of the fights ──

  showHud(): void {
    if (!this.isShow()) this.root?.addChild(this.ui);
  }

  hideHud(): void {
    this.ui.removeSelf();
  }

  /** Shows HP and power of a fighter at once, past the queued hits. */
  refreshPowerBar(_fighter: FighterComp): void {}

  /** Lets a number float away: a gain above 0, a loss below. `effect` is the letter of a special hit. */
  floatText(effect: string | undefined, camp: number, value: number): void {
    const amount = Math.round(value) || 0;
    if (amount === 0 && !effect) return;
    const label = m.gPoolMgr.get<HitLabelBox>(FLOAT_LABEL, ...textOf(amount, camp, effect), effect ?? '');
    if (!label) return;
    const flight = amount < 0 && camp === CampType.Own ? flights.down : flights.up;
    const start = { x: this.ui.x + flight.x, y: this.ui.y + flight.y };
    this.root?.addChild(label);
    label.scale(0).pos(start.x, start.y);
    this.floatTextNum++;
    const out = { x: start.x + 30, y: start.y + flight.rise, scaleX: 1, scaleY: 1 };
    label.findRoom(out, flight.rise);
    Tween.to(label, out, 350, Ease.backOut, () => {
      this.floatTextNum--;
      this.floatText2(label, { x: start.x + 90, y: start.y + 2 * flight.rise });
    });
  }

  /** The number fades away. It waits for a moment, unless others press after it. */
  private floatText2(label: HitLabelBox, end: Point): void {
    const delay = this.floatTextNum > 0 ? 0 : 200;
    Tween.to(label, { ...end, alpha: 0 }, 300, Ease.linearNone, () => m.gPoolMgr.free(label), delay);
  }
}

function textOf(amount: number, camp: number, effect: string | undefined): [text: string, font: string] {
  if (amount === 0) return ['', ''];
  if (amount > 0) return [`+${amount}`, 'green_bmf'];
  if (camp === CampType.Own) return [`${amount}`, 'red_bmf'];
  return [`${amount}`, effect ? 'ori_bmf' : 'w_bmf'];
}
