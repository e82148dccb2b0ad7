/*
 * Fills the result screen of a bout from the cache and closes it after ten seconds or on a click.
 * Both ways go through onHide, so the callback registered with undoAtHide runs in either case.
 */
import { text } from '#src/Bus/Common/text';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GroupPVPBattleNextUI } from '#src/ui/scenes/groupPVP/GroupPVPBattleNextUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { GroupPVPText } from '../groupPVPTypes';

const SECONDS = 10;

/** Shows the result of a bout until the next one is due. */
export class GroupPVPBattleNext extends UIPanel<GroupPVPBattleNextUI> {
  static readonly _name = 'GroupPVPBattleNext';
  static readonly ress = GroupPVPBattleNextUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new GroupPVPBattleNextUI();
    EngineUtil.bindClickEvent(this.ui.btn_ok, this.onHide, this);
  }

  /** `onEnd` runs when the view is hidden. */
  override onUpdateUI(onEnd: () => void): void {
    const { ui } = this;
    this.undoAtHide(onEnd);
    const { isDraw, isWin, warSelf, warEnemy } = m.groupPvp.cache;
    // The first fighter of a side gives its name, or an empty text if the side has no fighters.
    const [own, enemy] = [warSelf[0]?.h_name ?? '', warEnemy[0]?.h_name ?? ''];
    const isLost = !isDraw && !isWin;
    ui.img_draw.visible = isDraw;
    ui.img_win.visible = isWin;
    ui.img_lose.visible = isLost;
    // The winner's name goes first: own then enemy after a win, enemy then own after a loss. A
    // draw keeps the own name first.
    const names = isLost ? [enemy, own] : [own, enemy];
    ui.txt_res.text = text(isDraw ? GroupPVPText.boutDrawn : GroupPVPText.boutWon, ...names);
    this.countDownWhileShown(SECONDS, (left) => {
      if (left > 0) ui.btn_ok.label = `${text(GroupPVPText.next)}（${left}）`;
      else this.onHide();
    });
  }
}
