/*
 * Lays out sixteen box images and drives their tweens. deal() takes the row ids, puts the boxes on
 * one start point and flies them to their places in turn; once the last has landed, taps reach
 * onTap and the caller is told. A box is known by its index, which links its image, its place and
 * its id. clear() stops the tweens, hides the boxes and blocks taps until the next landing.
 */
import { sampleSize } from 'es-toolkit';
import { type DisplayNode, Ease, Image, NodeEvent, set, Tween } from '#engine';

type Swing = readonly [degrees: number, ms: number];

const columns = [
  [119, 291, 462, 632],
  [109, 286, 465, 643],
  [95, 281, 469, 656],
  [84, 278, 474, 669],
];
/**
 * Runs row by row from the top, so index 15 is the last box of the fourth row: x 669, y 451 + 170
 * * 3 = 961.
 */
const places = columns.flatMap((row, index) => row.map((x) => ({ x, y: 451 + 170 * index })));
const START = { x: 374, y: 704 };
const SIDE = 128;
const FLIGHT_MS = 300;
const RISE = 26;

const skinOf = (suffix = ''): string => `uiRes/appraise/icon_appraisal_box${suffix}.png`;
const hintSkins: Readonly<Record<string, string>> = { yellow: skinOf('3'), white: skinOf('2') };

const swings = (ms: number, wide: number): Swing[] => [
  [5, ms / 2],
  [-5, ms],
  ...Array.from({ length: wide }, (_, index): Swing => [index % 2 ? -10 : 10, ms]),
  [0, ms / 2],
];
/**
 * A light shake lasts 100 + 200 + 3 * 200 + 100 = 1000 ms, a strong one 50 + 100 + 7 * 100 + 50 =
 * 900 ms.
 */
const [LIGHT_SHAKE, STRONG_SHAKE] = [swings(200, 3), swings(100, 7)];

/** Animates the sixteen boxes of a deal: they fly into place, then hint at their contents. */
export class BoxShelf {
  private readonly boxes: readonly Image[];
  /** The cfg_identifyTreasures row id of each box. */
  private ids: readonly number[] = [];
  private unhinted: number[] = [];
  private haveLanded = false;

  constructor(area: DisplayNode, onTap: (id: number) => void) {
    this.boxes = places.map((_, index) => {
      const box = set(new Image(), { name: `box${index}`, width: SIDE, height: SIDE, anchorX: 0.5, anchorY: 0.5 });
      box.on(NodeEvent.CLICK, this, () => this.haveLanded && onTap(this.ids[index] ?? 0));
      area.addChild(box);
      return box;
    });
  }

  /**
   * Call clear() before a new deal: it resets haveLanded, which deal() leaves as it is, so that no
   * box can be tapped in flight.
   */
  deal(ids: readonly number[], onLanded: () => void): void {
    this.ids = ids;
    this.unhinted = [...places.keys()];
    for (const box of this.boxes) set(box, { ...START, skin: skinOf(), rotation: 0, visible: true });
    this.fly(0, onLanded);
  }

  /** Shakes one or two boxes. No box shakes twice until all have had a turn. */
  hint(): void {
    const choices = this.unhinted.length > 0 ? this.unhinted : [...places.keys()];
    // With one choice left only that box shakes, even when the draw asks for two.
    const taken = sampleSize(choices, Math.min(choices.length, Math.random() < 0.5 ? 1 : 2));
    this.unhinted = this.unhinted.filter((index) => !taken.includes(index));
    for (const index of taken) {
      const { effect = '', shake } = m.st.table.cfg_identifyTreasures.row(this.ids[index] ?? 0) ?? {};
      const [box, { y }] = [this.boxes[index]!, places[index]!];
      Tween.clearAll(box);
      set(box, { skin: hintSkins[effect] ?? skinOf(), y: y - RISE });
      rock(box, String(shake) === '1' ? STRONG_SHAKE : LIGHT_SHAKE, () => set(box, { skin: skinOf(), y }));
    }
  }

  clear(): void {
    this.haveLanded = false;
    for (const box of this.boxes) {
      Tween.clearAll(box);
      box.visible = false;
    }
  }

  private fly(index: number, onLanded: () => void): void {
    const [box, place] = [this.boxes[index], places[index]];
    if (box && place) {
      // Each landing starts the next flight, so the sixteen boxes need 16 * 300 = 4800 ms.
      Tween.to(box, place, FLIGHT_MS, Ease.quartInOut, () => this.fly(index + 1, onLanded));
      return;
    }
    this.haveLanded = true;
    onLanded();
  }
}

/**
 * Plays the first swing and calls itself with the rest; an empty list ends the chain with done().
 */
function rock(box: Image, [swing, ...rest]: readonly Swing[], done: () => void): void {
  if (swing) Tween.to(box, { rotation: swing[0] }, swing[1], null, () => rock(box, rest, done));
  else done();
}
