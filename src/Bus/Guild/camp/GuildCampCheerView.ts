import { set } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { showRewards } from '#src/Bus/Common/rewardCells';
import { campCheer } from '#src/config/guildCamp';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GuildCampCheerViewUI } from '#src/ui/scenes/Guild/GuildCampCheerViewUI';
import { showDone } from '#src/ui/tips/showDone';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { showLine } from '../htmlLine';
import { noticeStyle, stressed } from './campTexts';

const percent = (rate: number): string => stressed(`${Math.round(rate / 100)}%`);

/** Sells the daily cheer, which raises the whole guild's experience at the feast. */
export class GuildCampCheerView extends UIPanel<GuildCampCheerViewUI> {
  static readonly _name = 'GuildCampCheerView';
  static readonly ress = GuildCampCheerViewUI.ress;
  override layerType = LayerType.TipsUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new GuildCampCheerViewUI();
    const { popView, price_num, item_list, on_cheer } = this.ui;
    const award = m.guild_m.getGuildCamp(1)?.help_award ?? [];
    popUpOf(popView, () => this.onHide());
    price_num.text = String(campCheer(m.st.table.cfg_general).price);
    showRewards(item_list, award);
    EngineUtil.resetListWidth(award.length, item_list);
    EngineUtil.bindClickEvent(on_cheer, () => void this.cheer());
  }

  override afterShow(): void {
    void this.fetchState();
  }

  private async fetchState(): Promise<void> {
    const state = await m.guild_m.model.reqCampCheerView();
    if (!state) return;
    const { des, on_cheer, price } = this.ui;
    const { bonus, cap } = campCheer(m.st.table.cfg_general);
    const hasCheered = state.exp_times >= 1;
    const words = `每次助力提升全体兵团成员泡点经验加成${percent(bonus)}，当前助力经验${percent(state.exp_addition)}(上限${percent(cap)})`;
    showLine(des, words, noticeStyle);
    set(on_cheer, { label: hasCheered ? '已助力' : '助 力', enabled: !hasCheered });
    price.visible = !hasCheered;
  }

  private async cheer(): Promise<void> {
    const close = this.closer();
    if (!(await m.guild_m.model.reqCampCheer())) return;
    void m.uiMgr.shownUI('GuildCampView')?.reqInfo();
    showDone('助力成功');
    close();
  }
}
