/*
 * Measures how long a large cached view takes to show again, and whether repeated openings leave
 * anything behind. `benchUi` opens the view once untimed, counts nodes, timers and listener calls,
 * then hides and shows it `SHOWS` times and counts again. The view is open at both counts, so any
 * difference comes from the repetitions. The module variable `calls` links the view's handlers to
 * `countLeft`.
 */
import '#src/framework/registry';
import { type DisplayNode, type List, NodeEvent, type SceneFile, stage, timer, View } from '#engine';
import { LOG_LEVEL, Log } from '#src/framework/app/Log';
import type { BenchLine } from '#tools/bench/BenchLine';
import { LayerType } from './layers/LayerType';
import { frame, openUi } from './testUi';
import { UIEventKey } from './view/UIEventKey';
import { UIPanel } from './view/UIPanel';

const CELLS = 40;
const SHOWS = 100;
/**
 * The median time must stay below this many milliseconds.
 */
const LIMIT = 5;

const label = (text: string, x: number, y: number): SceneFile => ({ type: 'label', props: { text, x, y } });

/** A full screen: some eighty texts, thirty buttons and a list of cells with pictures. */
const scene: SceneFile = {
  type: 'view',
  props: { width: 750, height: 1334 },
  children: [
    { type: 'image', props: { name: 'bg', width: 750, height: 1334 } },
    { type: 'image', props: { name: 'UImask' } },
    {
      type: 'box',
      props: { name: 'main_box', width: 750, height: 1334 },
      children: [
        ...Array.from({ length: 80 }, (_, i) => label(`属性 ${i}`, (i % 4) * 180, i * 15)),
        ...Array.from(
          { length: 30 },
          (_, i): SceneFile => ({ type: 'button', props: { label: `按钮${i}`, y: i * 40 } }),
        ),
        {
          type: 'list',
          var: 'list',
          props: { width: 700, height: 800, repeatX: 5, vScrollBarSkin: '', itemRender: cell() },
        },
      ],
    },
  ],
};

/**
 * This has to be a function declaration, because `scene` calls it while the module loads, before
 * this point is reached.
 */
function cell(): SceneFile {
  const children: SceneFile[] = [{ type: 'image', props: { width: 130, height: 130 } }, label('道具', 10, 100)];
  return { type: 'box', props: { width: 130, height: 130 }, children };
}

class BenchUI extends View {
  declare readonly list: List<number>;

  protected override createChildren(): void {
    super.createChildren();
    this.loadScene('Scenes/Bench');
  }
}

class BenchView extends UIPanel<BenchUI> {
  static readonly _name = 'BenchView';
  override layerType = LayerType.PageLayer;

  override afterInit(): void {
    this.ui = new BenchUI();
  }
  /**
   * Filling the list on every show makes its cells part of the measured time.
   */
  override afterShow(): void {
    this.ui.list.array = Array.from({ length: CELLS }, (_, i) => i);
  }
  override onClickMask(): void {
    calls++;
  }
  override onChange(): void {
    calls++;
  }
}

let calls = 0;

/** Opens and closes one large screen again and again. */
export async function benchUi(): Promise<BenchLine[]> {
  globalThis.ELog = new Log({ ...console });
  // Logging is off so that writing to the console does not count in the times.
  ELog.logLv = LOG_LEVEL.NOLOG;
  openUi({ 'Scenes/Bench': scene });
  await m.uiMgr.showUI(BenchView);
  const before = countLeft();
  const times: number[] = [];
  for (let i = 0; i < SHOWS; i++) {
    // The hide gets its own frame before the clock starts, so its work is not measured.
    m.uiMgr.hideUI(BenchView);
    frame();
    const start = performance.now();
    // The promise is not awaited, so the measured span holds just the call and one frame.
    void m.uiMgr.showUI(BenchView);
    frame();
    times.push(performance.now() - start);
  }
  const after = countLeft();
  // The middle of the sorted times, index 50 of 100, so a few slow runs do not decide the result.
  const time = times.sort((a, b) => a - b)[Math.floor(SHOWS / 2)]!;
  return [
    {
      name: 'show a cached view, with its first frame',
      value: `${time.toFixed(2)} ms`,
      limit: `${LIMIT} ms`,
      ok: time < LIMIT,
    },
    ...Object.entries(after).map(([kind, count]) => {
      const more = count - before[kind as keyof typeof before];
      return { name: `${kind} after ${SHOWS} openings`, value: `${more} more`, limit: '0 more', ok: more === 0 };
    }),
  ];
}

/**
 * Sends one click and one change event and counts the handler calls they cause. A listener
 * registered again on each opening would make the second count higher than the first.
 */
function countLeft() {
  const { ui } = m.uiMgr.getUI(BenchView)!;
  calls = 0;
  ui.getChildByName('UImask')!.event(NodeEvent.CLICK);
  m.gEventMgr.event(UIEventKey.UI_CHANGED_EVENT_KEY, ['list', ui.list]);
  return { nodes: countNodes(stage), timers: timer.size, listeners: calls };
}

/**
 * The sum starts at 1 for the node itself, so a node with two leaves gives 3.
 */
const countNodes = (node: DisplayNode): number => node.children.reduce((sum, child) => sum + countNodes(child), 1);
