import { type Image, timer } from '#engine';
import { askFor } from '#src/framework/network/replies';
import { StageMsg } from '#src/proto';
import { UEConst } from '#src/ui/effects/UEConst';
import { onPress } from './cells';

interface Stage {
  readonly skin: string;
  readonly effect?: number;
}

const { UE_MAINVIEW_BOX2, UE_MAINVIEW_BOX3, UE_MAINVIEW_BOX4, UE_MAINVIEW_BOX5 } = UEConst;

const box = (number: string): string => `uiRes/battle/img_box_${number}.png`;
const stages: readonly Stage[] = [
  { skin: box('01') },
  { skin: box('05'), effect: UE_MAINVIEW_BOX2 },
  { skin: box('04'), effect: UE_MAINVIEW_BOX3 },
  { skin: box('02'), effect: UE_MAINVIEW_BOX4 },
  { skin: box('03'), effect: UE_MAINVIEW_BOX5 },
];

/** Rows of `cfg_general`. */
const COOL_DOWN = 43;
const THRESHOLDS = 46;

const coolDown = (): number => m.st.generalCfg(COOL_DOWN) ?? 0;

/** Returns the chest's fill level: the number of thresholds that `seconds` has passed. */
export const stageOf = (seconds: number, thresholds: readonly number[]): number =>
  thresholds.filter((threshold) => seconds > threshold).length;

/** The chest that collects the idle rewards. */
export class HandAwardBox {
  /** Seconds since the reward was last claimed. */
  static time = 0;
  /** Seconds until the chest can be opened. */
  static cd = 10;

  /** Fill levels drawn since the last claim. Each is drawn only once. */
  private readonly drawn = new Set<number>();
  /** Engine time of the last tick. A hidden page misses ticks. */
  private tickedAt = timer.currTimer;

  constructor(private readonly image: Image) {
    onPress(image, () => m.battle_m.showFieldAward());
  }

  readonly requestTime = async (): Promise<void> => {
    const reply = await askFor(StageMsg.hangUpTime, { id: 0 });
    if (!reply) return;
    HandAwardBox.time = reply.on_hook_time;
    HandAwardBox.cd = Math.max(0, coolDown() - reply.on_hook_time);
    this.refresh();
  };

  tick(): void {
    this.refresh();
    const seconds = Math.round((timer.currTimer - this.tickedAt) / 1000);
    this.tickedAt = timer.currTimer;
    HandAwardBox.time += seconds;
    HandAwardBox.cd -= seconds;
  }

  refresh(): void {
    HandAwardBox.cd = Math.max(0, HandAwardBox.cd);
    const pairs = m.st.generalCfgItem(THRESHOLDS)?.value2 ?? [];
    const thresholds = pairs.map((pair) => Number(Array.isArray(pair) ? pair[0] : pair));
    this.show(stageOf(HandAwardBox.time, thresholds));
  }

  /** Resets the chest after its reward was claimed. */
  restart(): void {
    HandAwardBox.cd = coolDown();
    this.drawn.clear();
  }

  showEmpty(): void {
    this.show(0);
  }

  private show(stage: number): void {
    if (this.drawn.has(stage)) return;
    this.drawn.add(stage);
    const { skin, effect } = stages[stage]!;
    this.image.skin = skin;
    for (const other of stages) if (other.effect) m.ueMgr.hide(other.effect, this.image);
    if (effect) m.ueMgr.show(effect, this.image);
  }
}
