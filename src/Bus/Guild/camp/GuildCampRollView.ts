import { popUpOf } from '#src/Bus/Common/popUpOf';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Sc_10410016 } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GuildCampRollViewUI } from '#src/ui/scenes/Guild/GuildCampRollViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';

export const NoticeKind = { roll: 1, settlement: 2 } as const;

type Notice =
  | { readonly type: typeof NoticeKind.roll }
  | { readonly type: typeof NoticeKind.settlement; readonly info: Sc_10410016 };

/** Offers the roll after the quiz, or shows the feast's rewards. */
export class GuildCampRollView extends UIPanel<GuildCampRollViewUI> {
  static readonly _name = 'GuildCampRollView';
  static readonly ress = GuildCampRollViewUI.ress;
  override layerType = LayerType.PopUpUILayer;

  private isRoll = true;

  override afterInit(): void {
    this.ui = new GuildCampRollViewUI();
    EngineUtil.bindClickEvent(this.ui.btn_yes, this.confirm, this);
  }

  override onUpdateUI(notice: Notice): void {
    const { popView, des, dice, feast } = this.ui;
    this.isRoll = notice.type === NoticeKind.roll;
    popUpOf(popView, () => this.onHide()).updateTitle(this.isRoll ? '摇点抽奖' : '营地结算');
    dice.visible = this.isRoll;
    feast.visible = !this.isRoll;
    des.text =
      notice.type === NoticeKind.roll
        ? '你答对了3题以上，满足摇点活动要求，点击确认参加摇点。'
        : `挂机时间${notice.info.time}秒, 获得经验${FormatUtil.numTranfer(notice.info.exp)}`;
  }

  private confirm(): void {
    if (this.isRoll) void m.guild_m.model.reqCampRoll();
    this.onHide();
  }
}
