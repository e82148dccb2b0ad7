/*
 * Keeps a fixed set of nodes and puts them on screen or takes them off as the effects come and go.
 * The black mask, the searching sign and the cracked screen hang under `efRoot`, while the boss
 * warning goes straight to a layer of its own. `preload` has to finish first, since until then the
 * methods that show something leave the screen as it is. Whether a node has a parent serves as the
 * record of whether it is shown.
 */
import { DisplayNode, Image, set, stage, timer } from '#engine';
import { ResConfig } from '#src/config/ResConfig';
import { EGFEventType } from '#src/framework/events/GEventMgr';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';

const BLACK = 'uiRes/common/dialog/black.png';
const SEARCHING = 'uiRes/battle/lab_search_01.png';
const BOSS_MASK = 'uiRes/battle/all_ui_mask.png';
const { UE_BRUSH_BALL_BLUE, UE_SCREEN_BLOCK, UE_SCREEN_BLOCK_DROP } = UEConst;

const SEARCHING_Y = 340;
const BOSS_Y = 540;

/** Transition effects shown over the field between two fights. */
export class MainLineEffectUIView {
  readonly efRoot = new DisplayNode();
  private readonly _transMask = new Image();
  private readonly _searchingAnimParent = new Image();
  private readonly _screenBlockAnimParent = new DisplayNode();
  private readonly _bossCominAnimBox = new DisplayNode();
  private readonly _bossComingMaskBg = new Image();
  private readonly _bossComingAnimParent = new DisplayNode();
  /**
   * Both flags are false at first; during the load only `_isLoading` is true, and afterwards only
   * `_isInit`.
   */
  private _isInit = false;
  private _isLoading = false;

  constructor() {
    this.efRoot.mouseEnabled = false;
    this._screenBlockAnimParent.mouseEnabled = true;
    this._bossCominAnimBox.mouseEnabled = true;
    // The mask is added first, so the animation is drawn over it.
    this._bossCominAnimBox.addChild(this._bossComingMaskBg);
    this._bossCominAnimBox.addChild(this._bossComingAnimParent);
  }

  /** True once `preload` has finished. The other methods need that. */
  get isInit(): boolean {
    return this._isInit;
  }

  async preload(): Promise<void> {
    // A second call during the load returns at once and does not wait for the first, so check
    // `isInit` rather than rely on its promise.
    if (this._isInit || this._isLoading) return;
    this._isLoading = true;
    await new Promise<void>((done) => m.resMgr.load([ResConfig.engineUIRes.atlas.battle, BLACK], () => done()));
    this._searchingAnimParent.skin = SEARCHING;
    set(this._transMask, { skin: BLACK, sizeGrid: '2,2,2,2' });
    set(this._bossComingMaskBg, { skin: BOSS_MASK, sizeGrid: '4,4,4,4' });
    m.gEventMgr.on(EGFEventType.RESIZE_STAGE, this.fitStage, this);
    // The event reports only later changes, so the first sizes are set directly.
    this.fitStage();
    this._isLoading = false;
    this._isInit = true;
  }

  showTransMask(): void {
    this.show(this._transMask);
  }
  hideTransMask(): void {
    this._transMask.removeSelf();
  }

  showSearchingEf(): void {
    const sign = this._searchingAnimParent;
    // Without the check for a parent, a repeated call would start a second animation on the sign.
    if (!this._isInit || sign.parent) return;
    // Centred from left to right: a stage 750 wide and a sign 150 wide give x = 300.
    this.show(sign).pos((stage.width - sign.width) / 2, SEARCHING_Y);
    m.ueMgr.show(UE_BRUSH_BALL_BLUE, sign);
  }
  hideSearchingEf(): void {
    const sign = this._searchingAnimParent;
    if (!sign.parent) return;
    m.ueMgr.hide(UE_BRUSH_BALL_BLUE, sign);
    sign.removeSelf();
  }

  /** Shows the cracked screen and keeps it. With `drop`, the pieces fall and reveal the scene. */
  showScreenBlock(done?: () => void, drop = false): void {
    const block = this._screenBlockAnimParent;
    // `done` is still called, so a caller that waits for the effect can go on without it.
    if (!this._isInit) {
      done?.();
      return;
    }
    // A block that is already up keeps its place, as when the drop follows the cracks.
    if (!block.parent) {
      const { width, height } = this.efRoot;
      this.show(block)
        .size(0.1, 0.1)
        .scale(2)
        .pos(width / 2, height / 2);
    }
    if (drop) {
      void this.dropScreenBlock(done);
      return;
    }
    m.ueMgr.show(UE_SCREEN_BLOCK, block, { x: 0, y: 0 }, done, false);
    // Starts loading the pieces while the cracks are showing, so that the drop has less to wait
    // for.
    void m.ueMgr.prepare(UE_SCREEN_BLOCK_DROP);
  }

  /** The cracked screen covers the scene until the falling pieces are drawn. */
  private async dropScreenBlock(done?: () => void): Promise<void> {
    const block = this._screenBlockAnimParent;
    // Copied before the wait, so the list holds the cracks and not the pieces added later.
    const cracks = [...block.children];
    await m.ueMgr.prepare(UE_SCREEN_BLOCK_DROP);
    // The block may have been hidden during the wait. Then no pieces are shown and `done` is not
    // called.
    if (!block.parent) return;
    m.ueMgr.show(UE_SCREEN_BLOCK_DROP, block, { x: 0, y: 0 }, () => {
      this.hideScreenBlock();
      done?.();
    });
    // Waits one frame so that the pieces are drawn before the cracks go; otherwise the scene could
    // show through for a moment.
    timer.frameOnce(1, this, () => {
      // A crack that has left the block in the meantime is skipped.
      for (const crack of cracks) if (crack.parent === block) m.ueMgr.hideOne(UE_SCREEN_BLOCK, crack);
    });
  }
  hideScreenBlock(): void {
    const block = this._screenBlockAnimParent;
    block.removeSelf();
    m.ueMgr.hide(UE_SCREEN_BLOCK, block);
  }

  /**
   * Goes to the mask layer without passing through `show`, so it does not depend on `efRoot` being
   * on screen.
   */
  showBossComingEf(): void {
    if (this._isInit && !this._bossCominAnimBox.parent)
      m.gLayerMgr.addToLayerByType(this._bossCominAnimBox, LayerType.MaskUILayer);
  }
  hideBossComingEf(): void {
    this._bossCominAnimBox.removeSelf();
  }

  private show<Node extends DisplayNode>(node: Node): Node {
    // Returns the node even when it is not added, so that calls chained to the result still work.
    if (!this._isInit) return node;
    m.gLayerMgr.addToLayerByType(this.efRoot, LayerType.PageLayer);
    return this.efRoot.addChild(node);
  }

  /**
   * Called once by `preload` and again at each change of the stage size. The boss animation is
   * centred only from left to right: a width of 750 puts it at x = 375, while its height on the
   * screen stays fixed.
   */
  private fitStage(): void {
    const { width, height } = stage;
    for (const node of [this.efRoot, this._transMask, this._bossCominAnimBox, this._bossComingMaskBg])
      node.size(width, height);
    this._bossComingAnimParent.pos(width / 2, BOSS_Y);
  }
}
