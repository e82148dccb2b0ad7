/*
 * Builds the result popup that follows a neutral boss fight: a title and text chosen by rank, the
 * dropped goods and genes, and a confirm button that counts down. Rank and drops are read from
 * `m.neutral_m` and its proxy at the moment the panel shows, so they have to be stored before
 * `showDialog` runs. A click on the background, a click on the button and the end of the countdown
 * all go through `onHide`.
 */
import { text } from '#src/Bus/Common/text';
import { ResultPanel, showResult } from '#src/battle/screens/ResultPanel';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { NeutralAccountDialogUI } from '#src/ui/scenes/NeutralCopy/NeutralAccountDialogUI';
import { EffectUtil } from '#src/ui/tween/EffectUtil';
import { showDrops } from './dropLists';
import { NeutralConst, NeutralCopyConst } from './neutralConst';

const { frame, gene, headicon } = ResConfig.engineUIRes.atlas;
/** Row of `cfg_general`: seconds until it closes. */
const AUTO_CLOSE = 67;
/**
 * Used if the config gives 0 or nothing, as `||` replaces both.
 */
const DEFAULT_SECONDS = 10;
/** Y position of the goods list, with and without a row of genes below it. */
const goodsY = { first: 236, alone: 296 };

type Verdict = readonly [title: string, textId: number];

/**
 * Only two ranks have their own entry. For any other value of `myRank` the lookup gives undefined
 * and `afterShow` falls back to `tookPart`.
 */
const verdicts: Readonly<Record<number, Verdict>> = {
  [NeutralCopyConst.HURT_RANK_FIRST]: [NeutralConst.HURT_RANK_FIRST, NeutralCopyConst.FIRST_HURT_TEXT_ID],
  [NeutralCopyConst.HURT_RANK_SECOND]: [NeutralConst.HURT_RANK_SECOND, NeutralCopyConst.SCEOND_HURT_TEXT_ID],
};
const tookPart: Verdict = [NeutralConst.HURT_RANK_JOIN_AWARD, NeutralCopyConst.OTHER_HURT_TEXT_ID];

/** Shows the player's rank and drops after a neutral boss has died. Closing it leaves the fight. */
export class NeutralAccountDialog extends ResultPanel<NeutralAccountDialogUI> {
  static readonly _name = 'NeutralAccountDialog';
  static readonly ress = [...NeutralAccountDialogUI.ress, frame, gene, headicon];
  override layerType = LayerType.PopUpUILayer;

  static showDialog(): Promise<void> {
    return showResult(NeutralAccountDialog, m.neutral_m.exitCopyBattleView);
  }

  override afterInit(): void {
    this.ui = new NeutralAccountDialogUI();
    for (const node of [this.ui.bg, this.ui.btn_ok]) EngineUtil.bindClickEvent(node, this.onHide, this);
  }

  override afterShow(): void {
    const { box_result, img_title, txt_head, txt_content, list_goods, list_gene, btn_ok } = this.ui;
    const { DropGoodData, DropGeneData } = m.neutral_m.control.proxy;
    const [title, textId] = verdicts[m.neutral_m.myRank] ?? tookPart;
    txt_head.text = title;
    txt_content.text = m.st.getTxt(textId) ?? '';
    showDrops(list_goods, { goodsList: DropGoodData }, 5);
    showDrops(list_gene, { geneList: DropGeneData }, 4);
    list_goods.y = DropGeneData.length > 0 ? goodsY.first : goodsY.alone;
    EffectUtil.tweenScale(box_result, img_title);
    this.countDownWhileShown(m.st.generalCfg(AUTO_CLOSE) || DEFAULT_SECONDS, (left) => {
      // The label is written before the check, so the last tick still shows 0 seconds as the panel
      // closes itself.
      btn_ok.label = `${text(LanguageId.COM_CONFIRM)}(${left}秒)`;
      if (left === 0) this.onHide();
    });
  }

  override afterHide(): void {
    EffectUtil.remoreEff(this.ui.box_result);
    super.afterHide();
  }
}
