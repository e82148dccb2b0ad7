/*
 * Shows the out-of-combat buffs of the selected hero with times that count down. The buffs are
 * fetched into a cache, from which onUpdateUI draws one hero's, so a change of hero needs no new
 * fetch of the buffs. Received times stay unchanged; the seconds passed since the reply are
 * subtracted when a cell is drawn. An entry with buff id 0 stands for the world level, which has a
 * request of its own.
 */
import { set, timer } from '#engine';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { MiscUtil } from '#src/framework/util/MiscUtil';
import type { Id, Pt_Buff_NoFight, Sc_10030012 } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { BuffMenuViewUI } from '#src/ui/scenes/equip/BuffMenuViewUI';
import { TabViewType } from '#src/ui/tab/tabTypes';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

declare global {
  interface Views {
    BuffMenuUIView: BuffMenuView;
  }
}

type BuffCell = CellOf<BuffMenuViewUI['buffList']>;

const { common2 } = ResConfig.engineUIRes.atlas;
const SECOND = 1000;
/**
 * Ten minutes, in milliseconds.
 */
const WORLD_LEVEL_EVERY = 600_000;
const WORLD_ICON = 'uiRes/common2/attr_exp.png';
const STRIP = { centerX: 0, top: 130 };

/** Text styles of a cell's two lines. */
const looks = {
  name: { fontSize: 24, color: '#ffffff', bold: true },
  desc: { fontSize: 20, color: '#7897c2' },
};
/** Y positions of the two lines. */
const places = { buff: { name: 20, desc: 60 }, worldLevel: { name: 36, desc: 78 } };

/** Lists a hero's out-of-combat buffs and their remaining time. */
export class BuffMenuView extends UIPanel<BuffMenuViewUI> {
  static readonly _name = 'BuffMenuUIView';
  static readonly ress = [...BuffMenuViewUI.ress, common2];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  private hid: Id | undefined;
  private buffs: readonly Pt_Buff_NoFight[] = [];
  /** Seconds since the server sent the buffs. */
  private passed = 0;
  /**
   * Undefined until the first reply; until then the texts of its cell stay empty.
   */
  private worldLevel: Sc_10030012 | undefined;

  override afterInit(): void {
    this.ui = new BuffMenuViewUI();
    cellsOf(this.ui.buffList, { draw: (cell, buff: Pt_Buff_NoFight) => this.drawBuff(cell, buff) });
  }

  override afterShow(): void {
    // The window has the way out, so it can't wait for the server.
    void m.common_tab.showETabViewByType(TabViewType.Buff, BuffMenuView._name);
    this.hid = undefined;
    void this.open();
    this.loopWhileShown(WORLD_LEVEL_EVERY, this.askWorldLevel);
    // The buffs may have changed while the connection was down.
    this.whileShown(RECONNECTED_EVENT, this.refetch);
  }

  /** Draws the cached buffs of the selected hero. */
  override onUpdateUI(): void {
    const hid = this.hid ?? m.role_m.getRoleByIndex(0)?.h_id;
    this.buffs = (hid && m.equip_m.model.mBuffActiveMap.get(hid)) || [];
    this.ui.buffList.array = [...this.buffs];
    // Also true for an empty list, so the hint shows when the hero has no buffs or just the world
    // level entry.
    this.ui.no_buff.visible = this.buffs.every(({ buff_id }) => buff_id === 0);
    this.askWorldLevel();
  }

  private async open(): Promise<void> {
    // The row of heroes comes after the buffs, because selecting a hero draws from the cache.
    if (await this.refetch()) await this.addBottomTab();
  }

  /** Resolves with whether the page shows the new buffs. */
  private async refetch(): Promise<boolean> {
    // The window may have been closed during the wait; then no timer may start.
    if (!(await m.equip_m.model.getBuffsList()) || !this.isShow()) return false;
    // The new times count from this reply, so the seconds are reset before anything is drawn. The
    // timer is started again because tick stops it when a buff runs out.
    this.passed = 0;
    this.loopWhileShown(SECOND, this.tick);
    this.onUpdateUI();
    return true;
  }

  private async addBottomTab(): Promise<void> {
    const choose = (hid: Id): void => {
      this.hid = hid;
      this.onUpdateUI();
    };
    await m.common_tab.showRoleListIn(this.ui.main_box, choose, () => false, null, STRIP);
    // Keeps a hero who was already chosen, or else takes the first one.
    const first = this.hid ?? m.role_m.getRoleByIndex(0)?.h_id;
    if (first) m.common_tab.selectRoleByHid(first);
  }

  /** One timer serves all heroes and buffs, because cells are recycled as the list scrolls. */
  private tick(): void {
    // Counts before the return below, since the seconds also apply to the other heroes' buffs. One
    // call may cover several periods, so it adds their number and not 1.
    this.passed += timer.periods;
    const running = this.buffs.filter(isRunning);
    if (running.length === 0) return;
    // A buff with 30 seconds left ends when `passed` reaches 30. The timer stops first, so that
    // the following seconds don't each send another request.
    if (running.some(({ left_time }) => left_time <= this.passed)) {
      timer.clear(this, this.tick);
      void this.refetch();
    }
    this.ui.buffList.refresh();
  }

  private drawBuff(cell: BuffCell, buff: Pt_Buff_NoFight): void {
    const { buff_id, left_time } = buff;
    cell.timeLab.visible = left_time > 0;
    cell.time.visible = left_time > 0;
    const place = buff_id === 0 ? places.worldLevel : places.buff;
    cell.name.y = place.name;
    cell.desc.y = place.desc;
    if (buff_id === 0) {
      this.drawWorldLevel(cell);
      return;
    }
    const item = m.st.GetItemData(buff_id);
    // The state named second in the item's `state_id` supplies the texts and the icon; without it,
    // the item's own name and picture are used.
    const state = m.st.getStateFight(item?.state_id?.[1] ?? 0);
    cell.icon.skin = state?.icon || item?.src || '';
    showMarkup(cell, 'name', state?.state_name ?? item?.name ?? '');
    showMarkup(cell, 'desc', state?.describe ?? '');
    // With 90 seconds left on arrival and 30 passed, a running buff shows 60. One whose flag is
    // off keeps the time it came with.
    const left = isRunning(buff) ? Math.max(0, left_time - this.passed) : left_time;
    cell.time.text = MiscUtil.formatSecondsToTime(left) ?? '';
  }

  private drawWorldLevel(cell: BuffCell): void {
    const { world_level = 0, max_level = 0, ratio = 0 } = this.worldLevel ?? {};
    const textOf = (id: number, ...values: readonly (number | string)[]): string =>
      this.worldLevel ? text(id, ...values) : '';
    cell.icon.skin = WORLD_ICON;
    showMarkup(cell, 'name', textOf(LanguageId.COM_WORLD_LV_TITLE, world_level));
    // Must follow showMarkup, which sets the size to 24.
    cell.name.style.fontSize = 22;
    showMarkup(cell, 'desc', textOf(LanguageId.COM_WORLD_LV_DESC, max_level, m.equip_m.getKillExpPerCent(ratio)));
  }

  private async askWorldLevel(): Promise<void> {
    // Sends nothing if the hero has no world level entry. A failed request keeps the last known
    // level.
    if (!this.buffs.some(({ buff_id }) => buff_id === 0)) return;
    const reply = await m.equip_m.model.getWorldLv();
    if (!reply) return;
    this.worldLevel = reply;
    this.ui.buffList.refresh();
  }
}

const isRunning = ({ flag, left_time }: Pt_Buff_NoFight): boolean => flag && left_time > 0;

function showMarkup(cell: BuffCell, name: keyof typeof looks, text: string): void {
  const line = cell[name];

  // Set at each draw, because drawWorldLevel changes the font size of a cell that may later show a
  // buff.
  set(line.style, looks[name]);
  line.innerHTML = RichTextUtil.convertAll(text);
}
