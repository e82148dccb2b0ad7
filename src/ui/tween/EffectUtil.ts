import { type DisplayNode, Ease, type List, Tween } from '#engine';
import { SoundPlayer } from '#src/framework/audio/SoundPlayer';
import { UEConst } from '../effects/UEConst';

const { UE_ANI_VIC_POPUP, UE_ANI_VIC_FLASH, UE_ANI_DEF_POPUP } = UEConst;
const SOUND_VICTORY = 201;
const SOUND_DEFEAT = 202;
const ANIMATED_ROWS = 5;

const VICTORY = 1;
const DRAW = 3;

/** Effects for battle result windows and for appearing lists. */
export const EffectUtil = {
  /** Plays the victory (kind 1) or defeat banner, which stays visible afterwards. */
  playEff(parent: DisplayNode | null | undefined, kind = VICTORY, done?: () => void): void {
    if (!parent) return;
    const { ueMgr } = m;
    if (kind !== VICTORY) {
      ueMgr.show(UE_ANI_DEF_POPUP, parent, { x: 368, y: 188 }, done, false)?.scale(1);
      return;
    }
    const flash = (): void => {
      ueMgr.hide(UE_ANI_VIC_POPUP, parent);
      ueMgr.show(UE_ANI_VIC_FLASH, parent, { x: 350, y: 185 }, done, false);
    };
    ueMgr.show(UE_ANI_VIC_POPUP, parent, { x: 200, y: 53 }, flash, false);
  },

  /** The sound of a battle's result, for windows that `tweenScale` doesn't fade in. */
  playSound(kind = VICTORY): void {
    SoundPlayer.ins().playEffect(kind === VICTORY ? SOUND_VICTORY : SOUND_DEFEAT);
  },

  /** Removes the banner from the node's parent. */
  remoreEff(node: DisplayNode, kind = VICTORY): void {
    const { parent } = node;
    if (!parent) return;
    const effects = kind === VICTORY ? [UE_ANI_VIC_POPUP, UE_ANI_VIC_FLASH] : [UE_ANI_DEF_POPUP];
    for (const effect of effects) m.ueMgr.hide(effect, parent);
  },

  /** Fades a result window in, with banner and sound. Kinds from 3 up mean a draw, which has no banner. */
  tweenScale(box: DisplayNode | null, background: DisplayNode | null, kind = VICTORY): void {
    if (!box || !background) return;
    box.alpha = 0;
    background.alpha = 0;
    if (kind < DRAW) EffectUtil.playEff(box.parent, kind);
    EffectUtil.playSound(kind);
    Tween.to(background, { alpha: 1 }, 1200, null, null, 250);
    Tween.to(box, { alpha: 1 }, 550, null, null, 650);
  },

  /** Animates the first rows in one after the other, or only the row at `index`. */
  tweenListAppear(list: List, index = -1): void {
    if (list.scrollBar) list.scrollBar.value = 0;
    list.refresh();
    const count = Math.min(ANIMATED_ROWS, list.array.length);
    for (let row = 0; row < count; row++) {
      const cell = index < 0 || index === row ? list.getCell(row) : null;
      if (cell) EffectUtil.tweenListItemAppear(cell, 50 * row);
    }
  },

  tweenListItemAppear(cell: DisplayNode, delay: number): void {
    cell.alpha = 0;
    cell.x = 0.4 * cell.width;
    Tween.to(cell, { x: 0, alpha: 1 }, 400, Ease.circInOut, () => Tween.clearAll(cell), delay);
  },
};
