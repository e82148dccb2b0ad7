import { once } from 'es-toolkit';
import { type DisplayNode, Ease, type Point, Tween } from '#engine';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { CampType, type Entity, type FighterComp, type HudView } from '../core';
import { DRIFT, FLOAT_LABEL, type HitLabelBox } from './HitLabelBox';

/** Head movements smaller than this do not move the view. */
const DEAD_BAND = 2;

/** Start offset and travel of a floating number. Numbers rise, except damage to the player's side, which sinks. */
const flights = {
  up: { x: 0, y: -20, rise: -50 },
  down: { x: 40, y: 60, rise: 50 },
};

/**
 * A pooled view over an entity's head. It belongs to one entity at a time, and is a child of the HUD root instead of a
 * UI layer.
 */
export abstract class BaseHud<UI extends DisplayNode = DisplayNode> extends UIPanel<UI> implements HudView {
  override labelType = LabelType.Dynamic;
  /** True while it is assigned to an entity. */
  isInited = false;
  /** Count of numbers that are still popping out. */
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

  // ── Called by the HUD system ──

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

  /** Called every frame while the entity is visible and alive. */
  abstract updateView(entity: Entity, seconds: number): void;
  /** Called when the entity's model is tapped. */
  abstract onClick(entity: Entity): void;

  // ── Called by fights ──

  showHud(): void {
    if (!this.isShow()) this.root?.addChild(this.ui);
  }

  hideHud(): void {
    this.ui.removeSelf();
  }

  /** Shows a fighter's HP and power immediately, skipping the queued hits. */
  refreshPowerBar(_fighter: FighterComp): void {}

  /** Shows a floating number: positive for a gain, negative for a loss. `effect` is the letter of a special hit. */
  floatText(effect: string | undefined, camp: number, value: number): void {
    const amount = Math.round(value) || 0;
    if (amount === 0 && !effect) return;
    const label = m.gPoolMgr.get<HitLabelBox>(FLOAT_LABEL, ...textOf(amount, camp, effect), effect ?? '');
    if (!label) return;
    const flight = amount < 0 && camp === CampType.Own ? flights.down : flights.up;
    const start = { x: this.ui.x + flight.x, y: this.ui.y + flight.y };
    const out = { x: start.x + 30, y: start.y + flight.rise, scaleX: 1, scaleY: 1 };
    label.findRoom(out, flight.rise);
    if (!label.visible) {
      m.gPoolMgr.free(label);
      return;
    }
    this.root?.addChild(label);
    label.scale(0).pos(start.x, start.y);
    this.floatTextNum++;
    const endRise = once(() => this.floatTextNum--);
    // A crowd would otherwise keep dozens of hidden numbers.
    label.onCovered = () => {
      endRise();
      Tween.clearAll(label);
      m.gPoolMgr.free(label);
    };
    Tween.to(label, out, 350, Ease.backOut, () => {
      endRise();
      this.floatText2(label, { x: out.x + DRIFT, y: start.y + 2 * flight.rise });
    });
  }

  /** Fades the number out, after a short pause unless more numbers are coming. */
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
