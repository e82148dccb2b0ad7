/*
 * Draws the popup that sells cheers from `m.guild_m.state.cheers` and the configured prices. A
 * press on the button sends a request; the accepted reply replaces that state, and `refreshView`
 * draws it again.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { showRewards } from '#src/Bus/Common/rewardCells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GuildBossCheerViewUI } from '#src/ui/scenes/Guild/GuildBossCheerViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { highlight, showLine } from '../htmlLine';
import { CheerKind } from './bossRecords';

/** Row of `cfg_inspire`. */
const CHEERS = 6;
const style = { fontSize: 22, color: '#FFFFFF', align: 'center' } as const;

/** Sells cheers, which strengthen the whole guild against a boss. */
export class GuildBossCheerView extends UIPanel<GuildBossCheerViewUI> {
  static readonly _name = 'GuildBossCheerView';
  static readonly ress = GuildBossCheerViewUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new GuildBossCheerViewUI();
    const { popView, btn_close, btn_cheer } = this.ui;
    popUpOf(popView, () => this.onHide());
    EngineUtil.bindClickEvent(btn_close, this.onHide, this);
    // The boss id comes from the last reply about cheers, which is also what opens the popup.
    // Without one it is 0.
    EngineUtil.bindClickEvent(
      btn_cheer,
      () => void m.guild_m.reqCheer(CheerKind.buy, m.guild_m.state.cheers?.boss_id ?? 0),
    );
  }

  override afterShow(): void {
    this.refreshView();
  }

  refreshView(): void {
    const { ui } = this;
    const { times = 0, all_times = 0 } = m.guild_m.state.cheers ?? {};
    const { inspire1: prices = [], property = [], limit = 0, award = [] } = m.st.getInspireData(CHEERS) ?? {};
    const [attribute = 0, bonus = 0] = property[0] ?? [];
    const name = m.st.getAttrDataById(attribute)?.display_name ?? '';
    // The bonus is in hundredths of a percent: 3 cheers at 200 give 600 / 100, so 6%.
    const percent = (cheers: number): string => highlight(`${(cheers * bonus) / 100}%`, style.fontSize);
    // `times` is the index of the next price. Once all cheers are bought there is none, so the
    // first is shown.
    ui.price_num.text = String((prices[times] ?? prices[0])?.[1] ?? 0);
    showRewards(ui.icon, award.slice(0, 1));
    showLine(ui.effect, `每次助威，增加兵团所有角色${percent(1)}${name}(上限${percent(limit)})`, style);
    showLine(ui.total, `兵团累计${name}：${percent(all_times)}`, style);
    ui.limit.text = `个人可鼓舞次数(${times}/${prices.length})`;
    // With 10 prices, the button is disabled at 10 cheers.
    ui.btn_cheer.enabled = times < prices.length;
  }
}
