import { type DisplayNode, Ease, set, Tween, timer } from '#engine';
import { UEConst } from '#src/ui/effects/UEConst';
import { besideDesign } from '#src/ui/view/ScreenConst';

/** Milliseconds from the start at which the sides meet, start to part, and are gone. */
export const CLASH_MS = { in: 300, out: 1800, end: 2100 };
/** X positions where the sides meet and where they start. */
const middle = 375;
const right = 750;
const SIDE_X = 15;
const { UE_ARENA_VS_LIGHTNING, UE_ARENA_VS_EXPLORE } = UEConst;

type Part = 'mask1' | 'mask2' | 'box_self' | 'box_rival' | 'img_vs' | 'vs_lightning' | 'vs_explore';

/** Two sides rush in, "VS" strikes between them, and they part again. */
export class ClashAnimation {
  constructor(private readonly nodes: Readonly<Record<Part, DisplayNode>>) {}

  play(): void {
    this.stop();
    const { mask1, mask2, box_self, box_rival, img_vs } = this.nodes;
    const beside = besideDesign();
    for (const mask of [mask1, mask2]) mask.width = middle + beside;
    pass(mask1, -mask1.width - beside, -beside);
    pass(mask2, right + beside, middle);
    pass(box_self, -box_self.width, 0);
    pass(box_rival, right, SIDE_X);
    img_vs.visible = false;
    timer.once(CLASH_MS.in, this, this.strike);
  }

  stop(): void {
    const { mask1, mask2, box_self, box_rival, img_vs, vs_lightning, vs_explore } = this.nodes;
    timer.clearAll(this);
    for (const node of [mask1, mask2, box_self, box_rival, img_vs]) Tween.clearAll(node);
    m.ueMgr.hide(UE_ARENA_VS_LIGHTNING, vs_lightning);
    m.ueMgr.hide(UE_ARENA_VS_EXPLORE, vs_explore);
  }

  private strike(): void {
    const { img_vs, vs_lightning, vs_explore } = this.nodes;
    set(img_vs, { visible: true, alpha: 0.3, scaleX: 10, scaleY: 10 });
    Tween.to(img_vs, { alpha: 1, scaleX: 1, scaleY: 1 }, 500, Ease.circIn, () => {
      m.ueMgr.show(UE_ARENA_VS_LIGHTNING, vs_lightning, { x: 0, y: 0 });
      m.ueMgr.show(UE_ARENA_VS_EXPLORE, vs_explore, { x: 0, y: 0 });
      Tween.to(img_vs, { alpha: 0 }, 100, null, null, 200);
    });
  }
}

/** Moves a node in and out again. */
function pass(node: DisplayNode, from: number, to: number): void {
  node.x = from;
  Tween.to(node, { x: to }, CLASH_MS.in, null, () =>
    Tween.to(node, { x: from }, CLASH_MS.end - CLASH_MS.out, null, null, CLASH_MS.out - CLASH_MS.in),
  );
}
