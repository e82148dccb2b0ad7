import { once } from 'es-toolkit';
import { type DisplayNode, type Image, type Panel, set, Tween, timer } from '#engine';
import { UEConst } from '#src/ui/effects/UEConst';
import { TweenUtil } from '#src/ui/tween/TweenUtil';
import { MapRateAwardView } from './MapRateAwardView';
import type { StageLayer } from './StageLayer';
import { dropMarker } from './StageMarker';
import { chestRow, isChapterOver, lineSkinByStatus, point2Skin, StagePointState, type StageRow } from './stages';
import { played, waited } from './steps';

const { UE_MAPFIRE, UE_MAPBOOM, UE_MAP_RATE_FLASH } = UEConst;

const RUN_MS = 1300;
const OPEN_CHEST_MS = 800;
const AWARD_MS = 10_000;
const AFTER_BURST_MS = 500;
/** The panel scrolls to keep the followed point between these x positions. */
const BAND = { left: 275, right: 475 };
const MIDDLE = { x: 50, y: 50 };

interface Stage {
  readonly layer: StageLayer;
  readonly panel: Panel;
  readonly fire: DisplayNode;
}

/** Animates the advance from a won stage to the next. If it is stopped, its pending promises never settle. */
export class StageAdvance {
  private overlay: Image | undefined;

  constructor(private readonly on: Stage) {}

  /** Opens the chest of the won stage and shows its reward. */
  async openChest(row: StageRow, currentId: number): Promise<void> {
    const { stage_chest } = row;
    const point = this.on.layer.pointOf(row);
    if (!stage_chest || !point) return;
    timer.once(OPEN_CHEST_MS, this, () => {
      point.skin = point2Skin(row, StagePointState.PASSED);
    });
    await played(UE_MAP_RATE_FLASH, point, { x: point.width / 2, y: point.height / 2 });
    await new Promise<void>((done) => this.getRateAward(stage_chest, currentId, done));
  }

  /** Calls `goOn` when the player closes the reward popup, or after a timeout. */
  getRateAward(chestId: number, currentId: number, goOn: () => void): void {
    const chest = chestRow(chestId);
    if (!chest || (chest.checkpoint >= currentId && !isChapterOver())) {
      goOn();
      return;
    }
    const cb = once(() => {
      timer.clear(this, close);
      goOn();
    });
    const close = (): void => {
      m.uiMgr.hideUI(MapRateAwardView);
      cb();
    };
    timer.once(AWARD_MS, this, close);
    void m.uiMgr.showAndUpdateUI(MapRateAwardView, { id: chestId, cb });
  }

  /** Fills the line up to the stage, with a flame at its tip, and drops the marker there. */
  async TweenLine(row: StageRow): Promise<void> {
    const { layer } = this.on;
    const [line, point] = [layer.lineTo(row), layer.pointOf(row)];
    const before = layer.points.getChildAt(row.section - 2);
    if (!line || !point || !before) return;
    point.visible = true;
    const marker = dropMarker(layer.marker, row);
    await Promise.all([this.fill(line), this.runFire(before, point), this.mapScroll(before.x, point.x)]);
    await Promise.all([marker, played(UE_MAPBOOM, this.on.fire, MIDDLE)]);
    await waited(AFTER_BURST_MS, this);
    point.visible = Boolean(row.stage_chest);
  }

  /** Scrolls the panel to follow a move from one x position to another. */
  async mapScroll(fromX: number, toX: number): Promise<void> {
    const { panel, layer } = this.on;
    const bar = panel.hScrollBar;
    if (!bar) return;
    const room = (layer.lines.parent?.parent?.width ?? 0) - bar.value - panel.width;
    const delta =
      toX > fromX
        ? Math.max(0, Math.min(toX - bar.value - BAND.right, room))
        : Math.min(0, -Math.min(bar.value + BAND.left - toX, bar.value));
    await TweenUtil.to(bar, { value: bar.value + delta }, RUN_MS);
  }

  stop(): void {
    const { layer, panel, fire } = this.on;
    timer.clearAll(this);
    for (const target of [layer.marker, panel.hScrollBar, fire, this.overlay]) Tween.clearAll(target);
    m.ueMgr.removeAll(fire);
    if (this.overlay) layer.release(this.overlay);
    this.overlay = undefined;
  }

  private async fill(line: Image): Promise<void> {
    const { layer } = this.on;
    line.skin = lineSkinByStatus(StagePointState.LOCKED);
    const overlay = layer.image();
    this.overlay = overlay;
    const { width, rotation, x, y } = line;
    set(overlay, {
      anchorX: 1,
      anchorY: 0.5,
      skin: lineSkinByStatus(StagePointState.CURRENT),
      width,
      rotation,
    });
    layer.lines.addChild(overlay).pos(x, y).scale(0, 1);
    await TweenUtil.to(overlay, { scaleX: 1 }, RUN_MS);
  }

  private async runFire(from: DisplayNode, to: DisplayNode): Promise<void> {
    const { fire } = this.on;
    m.ueMgr.show(UE_MAPFIRE, fire, MIDDLE);
    fire.pos(from.x, from.y);
    await TweenUtil.to(fire, { x: to.x, y: to.y }, RUN_MS);
    m.ueMgr.hide(UE_MAPFIRE, fire);
  }
}
