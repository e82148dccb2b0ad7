import { type DisplayNode, type Image, type Label, timer } from '#engine';
import type { ECopy } from '#src/Bus/Main/playerTypes';
import type { InspireRecord } from '#src/Bus/Vip/vipTypes';
import { SingleRun } from '#src/framework/util/SingleRun';
import { LayerType } from '#src/ui/layers/LayerType';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { FightClock, type FightClockParts } from './FightClock';
import { showClock } from './imageDigits';
import { buyOrdered, type InspireCounts, inspireText } from './inspires';

/** The nodes that every dungeon overlay's scene must have. */
interface OverlayScene extends DisplayNode {
  readonly inspire: Label;
  readonly _ready: DisplayNode;
  readonly _second: Image;
  readonly _countdown: DisplayNode;
  readonly _min: DisplayNode;
  readonly _sec: DisplayNode;
}

interface DungeonManager {
  readonly battle: InspireCounts;
  readonly times: number;
  readonly autoInspire: InspireRecord | undefined;
  readonly send_Inspire: (payment: number) => unknown;
  inspireEvent: (() => void) | undefined;
}

/** Base overlay for a timed dungeon run. Handles the start, the clock, inspires and leaving. */
export abstract class DungeonOverlay<UI extends OverlayScene> extends UIPanel<UI> {
  override layerType = LayerType.OverPageUILayer;
  override labelType = LabelType.Dynamic;

  /** What the overlay plays. Hiding it cancels that. */
  protected readonly course = new SingleRun();
  declare protected clock: FightClock;
  protected abstract readonly copy: ECopy;
  protected abstract get manager(): DungeonManager;

  /** Call this once `ui` exists. */
  protected initOverlay(look: Pick<FightClockParts, 'pulse'> = {}): void {
    const { _ready, _second, _countdown, _min, _sec } = this.ui;
    this.clock = new FightClock(this, {
      ready: _ready,
      digit: _second,
      clock: _countdown,
      showTime: (left) => showClock(_min, _sec, left),
      ...look,
    });
    this.manager.inspireEvent = () => this.refreshInspire();
  }

  protected beginRun(): void {
    this.ui.inspire.visible = false;
    this.clock.hide();
    const { autoInspire, battle, send_Inspire } = this.manager;
    buyOrdered(autoInspire, battle, send_Inspire);
  }

  protected stopRun(): void {
    this.course.cancel();
    timer.clearAll(this);
  }

  protected backToMainScene(): void {
    m.uiMgr.hideUI('InspireUIView');
    m.common_tips.hideTipsDialog();
    m.YMain.resetHp();
    void m.main_m.showMainScene();
  }

  protected showInspire(): void {
    const { diamond_inspire, gold_inspire } = this.manager.battle;
    void m.bossCommon_m.showInspire(diamond_inspire, this.copy, gold_inspire);
  }

  /** Called after each purchase with the number bought in this run and the row that defines the bonus of one. */
  protected abstract onInspired(total: number, row: Tables['cfg_inspire']): void;

  private refreshInspire(): void {
    // The server refunds what was still being bought when the run was given up.
    if (!this.isShow()) return;
    const { diamond_inspire, gold_inspire } = this.manager.battle;
    const total = diamond_inspire + gold_inspire;
    const row = m.st.getInspireData(m.vip.copyIdToInspireIdMap.get(this.copy) ?? 0);
    if (total === 0 || !row) return;
    this.ui.inspire.visible = true;
    this.ui.inspire.text = inspireText(row, total * this.manager.times);
    this.onInspired(total, row);
  }
}
