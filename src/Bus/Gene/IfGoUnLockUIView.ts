/*
 * Names the gene slots that have opened, plays an unlock effect and leads the player to them on a
 * click. Each update stores its data and restarts the animation: the content box grows first, then
 * the tips image moves up and is hidden at the end. The button later reads the stored data, and
 * hiding the panel stops the tweens.
 */
import type { Id } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { GoUnLockViewUI } from '#src/ui/scenes/Gene/GoUnLockViewUI';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { TweenUtil } from '#src/ui/tween/TweenUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { geneFiles } from './geneCells';

declare global {
  interface Views {
    IfGoUnLockUIView: IfGoUnLockUIView;
  }
}

const GROW_MS = 350;

interface Opened {
  readonly pos: readonly number[];
  readonly hid: Id;
}

/** Announces newly unlocked slots and offers to go to them. */
export class IfGoUnLockUIView extends UIPanel<GoUnLockViewUI> {
  static readonly _name = 'IfGoUnLockUIView';
  static readonly ress = [...GoUnLockViewUI.ress, ...geneFiles];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  private opened: Opened | undefined;
  /**
   * Resting height of `img_tips`, read before a tween has moved it. Each update puts the image
   * back here, since a tween stopped midway leaves it displaced.
   */
  private tipsY = 0;

  override afterInit(): void {
    this.ui = new GoUnLockViewUI();
    this.tipsY = this.ui.img_tips.y;
    EngineUtil.bindClickEvent(this.ui.btn_go, this.go, this);
  }

  override onClickMask(): void {
    this.onHide();
  }

  override onUpdateUI(opened: Opened): void {
    this.opened = opened;
    const { txt_pos, effect_box, content_box, img_tips } = this.ui;
    // Positions [2, 3] read "第2个,第3个基因孔".
    txt_pos.text = `${opened.pos.map((pos) => `第${pos}个`).join(',')}基因孔`;
    m.ueMgr.show(UEConst.UE_ANI_GENE_UNLOCK, effect_box);
    // Must come before the reset below, or a tween still running from an earlier update could move
    // the image again.
    this.stop();
    img_tips.y = this.tipsY;
    img_tips.visible = false;
    const hideTips = (): void => {
      img_tips.visible = false;
    };
    D2TweenEffectUtil.showBoxTweemScale(content_box, 0, 1, GROW_MS, () =>
      D2TweenEffectUtil.showTipsBoxDownToUp(img_tips, hideTips),
    );
  }

  override afterHide(): void {
    this.stop();
  }

  private stop(): void {
    for (const node of [this.ui.content_box, this.ui.img_tips]) TweenUtil.clearTween(node);
  }

  private go(): void {
    // The call is not awaited, so the panel hides without waiting for it.
    if (this.opened) void m.gene_m.showGeneAndShowUnlockAnim(this.opened.pos, this.opened.hid);
    this.onHide();
  }
}
