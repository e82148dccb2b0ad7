/*
 * Lets the player pick a hero and raise that hero's technologies, paying guild coins and gold. The
 * role list picks the hero through `selectRole`, `refreshView` then builds one slot per table row,
 * and `refreshSelect` draws the details of the selected slot. The slots hold copies of the levels,
 * which `upSkill` changes in place; a rebuild reads them from `m.guild_m.state.skills` again. The
 * static checks decide the red dots and need no open view.
 */
import type { Label } from '#engine';
import { ButtonLongPress } from '#src/Bus/Common/ButtonLongPress';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { TopCoinType } from '#src/config/currency';
import { LanguageId } from '#src/config/LanguageId';
import type { Pair } from '#src/config/rows/Row';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { GuildSkillMsg, type Id } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GuildSkillViewUI } from '#src/ui/scenes/Guild/GuildSkillViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { ColorConst } from '#src/ui/text/textColors';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { GuildConst, GuildPost, guildAtlas, guildFunctions } from './guildConst';
import { hasRight, holds, showGuildRules } from './guildTips';

type SkillCell = CellOf<GuildSkillViewUI['skill_list']>;

/** A technology in the list. Those that need a higher research centre level are locked. */
interface Slot {
  readonly skill_id: number;
  /**
   * Writable because `upSkill` puts the new level here without rebuilding the slots.
   */
  skill_lv: number;
  readonly isOpen: boolean;
  /** The research centre level that unlocks it. */
  readonly build_lv: number;
}

const HIGHEST = '已满级';
/**
 * A price is a list of pairs whose second number is the amount: `[[5, 200]]` gives 200. Only the
 * first pair counts, and a missing or empty price gives 0.
 */
const firstAmount = (price?: readonly Pair[]): number => price?.[0]?.[1] ?? 0;
const coins = (): number => m.YMain.getMoney(TopCoinType.guildCoin);
const gold = (): number => m.YMain.getMoney(TopCoinType.gold_coin);

const rowOf = (technology: number, level: number) =>
  m.st.getGuildTechnologyAttr(GuildSkillView.idConcat(technology, level));

/** The research centre, where the player's heroes learn technologies. */
export class GuildSkillView extends UIPanel<GuildSkillViewUI> {
  static readonly _name = 'GuildSkillView';
  static readonly ress = [...GuildSkillViewUI.ress, guildAtlas];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  private heroId: Id | undefined;
  private slots: Slot[] = [];

  /** Key of a technology's level in its table. */
  static idConcat(technology: number, level: number): string {
    // Pads the level to two digits: technology 3 at level 7 gives `307`, at level 12 `312`.
    return `${technology}${String(level).padStart(2, '0')}`;
  }

  static checkSkillOpen(technology: number): boolean {
    const rows = [...m.st.table.cfg_sectTechnology.rows.values()];
    // A row can cover several technologies. Its `id` is also the centre level that unlocks it, so
    // at centre level 3 row 3 passes and row 4 does not. Without skill data the level counts as 0.
    const row = rows.find(({ techlogy_id }) => techlogy_id.includes(technology));
    return row !== undefined && row.id <= (m.guild_m.state.skills?.build_lv ?? 0);
  }

  /** Returns whether the centre can be upgraded and the player has the right to do so. */
  static checkUpDot(): boolean {
    const { funds, faction_lv } = m.guild_m.guildSystemInfo ?? {};
    // Zero funds or a zero guild level are treated like a missing summary: no dot.
    if (!funds || !faction_lv) return false;
    const row = m.st.getGuildTechnology(m.guild_m.state.skills?.build_lv ?? 0);
    if (!row?.sect_money_cost) return false;
    return funds >= row.sect_money_cost && faction_lv >= (row.need_sect_lv ?? 0) && holds(GuildPost.deputy);
  }

  static checkDot(): boolean {
    const { guild_m, YMain } = m;
    if (!YMain.isOpen(guildFunctions.technology)) return false;
    const data = m.guild_m.state.skills;
    if (!data) {
      // Without data the answer is false for now. The reply is stored before `showSkillDot` runs,
      // because that calls `checkDot` again, which must find the data or it would fetch once more.
      guild_m.fetchForDot(GuildSkillMsg.list, {}, (reply) => {
        m.guild_m.state.skills = reply;
        guild_m.systemPage?.showSkillDot();
      });
      return false;
    }
    return GuildSkillView.checkUpDot() || data.hero_skill_list.some(({ hero_id }) => hasRedDot(hero_id));
  }

  override afterInit(): void {
    this.ui = new GuildSkillViewUI();
    const { popView, skill_list, btn_skill_up, btn_hall_up, help, dedication_num } = this.ui;
    popUpOf(popView, () => this.onHide());
    RichTextUtil.setStyle(dedication_num, { width: 187, height: 30, fontSize: 26, family: 'Microsoft YaHei' });
    cellsOf(skill_list, { draw: (cell, item: Slot, index) => this.drawSlot(cell, item, index) });
    // The cells are redrawn too, because `drawSlot` derives the selection frame from
    // `selectedIndex`.
    skill_list.selectHandler = () => {
      skill_list.refresh();
      this.refreshSelect();
    };
    // The second function names the target of the press, the hero and the technology, as they are
    // at the moment it is called.
    btn_skill_up.getComponent(ButtonLongPress)?.holdTo(
      () => this.learn(),
      () => [this.heroId, this.chosen?.skill_id],
    );
    EngineUtil.bindClickEvent(btn_hall_up, () => {
      if (m.guild_m.state.skills && hasRight(GuildPost.deputy)) {
        void m.guild_m.control.showGuildTip(GuildConst.TIP_SKILL_UP);
      }
    });
    EngineUtil.bindClickEvent(help, () => showGuildRules(LanguageId.GUILD_SKILL_TIP1));
  }

  override afterShow(): void {
    // Coins decide the price colours and the dots, so a change redraws both the cells and the
    // details. The slots themselves stay.
    this.whileShown(m.YMain.coinItemChange, this.redraw);
    void this.showHeroes();
  }

  override afterHide(): void {
    // Clears the selection, so the next showing starts at the first slot: `refreshView` turns -1
    // into 0.
    this.ui.skill_list.selectedIndex = -1;
  }

  private async showHeroes(): Promise<void> {
    const choose = (heroId: Id): void => this.selectRole(heroId);
    // Fills the view for the first hero at once instead of waiting for the role list. That hero is
    // selected in the list again after the wait.
    this.selectLeader();
    await m.common_tab.showRoleListIn(this.ui.role_parent, choose, hasRedDot, null, null, { x: 0, y: 0 });
    m.common_tab.selectRoleByHid(m.role_m.getRoleByIndex(0)?.h_id);
    m.common_tab.refreshRoleList();
  }

  private selectLeader(): void {
    const leader = m.role_m.getRoleByIndex(0)?.h_id;
    if (leader === undefined) return;
    this.selectRole(leader);
    m.common_tab.selectRoleByHid(leader);
  }

  selectRole(heroId: Id): void {
    // Another hero starts at the first technology, while selecting the same hero again keeps the
    // chosen one.
    if (heroId !== this.heroId) this.ui.skill_list.selectedIndex = -1;
    this.heroId = heroId;
    this.refreshView();
  }

  refreshView(): void {
    const learned =
      m.guild_m.state.skills?.hero_skill_list.find(({ hero_id }) => hero_id === this.heroId)?.skill_list ?? [];
    const rows = [...m.st.table.cfg_sectTechnology.rows.values()];
    this.slots = rows.map(({ techlogy_id }, index): Slot => {
      // Learned skills are paired with table rows by position, so both must be in the same order.
      // With 3 learned skills and 5 rows, the first three slots are open and the last two are
      // locked, with `build_lv` 4 and 5.
      const skill = learned[index];
      const build_lv = index + 1;
      if (skill) return { skill_id: skill.skill_id, skill_lv: skill.skill_lv, isOpen: true, build_lv };
      // Where a row lists several technologies, a locked slot stands for the last of them.
      return { skill_id: techlogy_id.at(-1) ?? 0, skill_lv: 0, isOpen: false, build_lv };
    });
    const { skill_list, up_dot } = this.ui;
    // Read before the array is replaced and written back afterwards, so the selection survives a
    // rebuild.
    const chosen = Math.max(0, skill_list.selectedIndex);
    skill_list.array = this.slots;
    skill_list.selectedIndex = chosen;
    // Called directly, so that the details are redrawn even when the selected index has not
    // changed.
    this.refreshSelect();
    up_dot.visible = GuildSkillView.checkUpDot();
  }

  /** The reply may arrive after another hero has been selected. */
  upSkill(level: number, heroId = this.heroId, technology = this.chosen?.skill_id): void {
    if (heroId !== this.heroId) return;
    // Looks for the technology by id, since the selection may have moved on after the request was
    // sent.
    for (const slot of this.slots) if (slot.skill_id === technology) slot.skill_lv = level;
    this.redraw();
  }

  private redraw(): void {
    this.ui.skill_list.refresh();
    this.refreshSelect();
  }

  private get chosen(): Slot | undefined {
    return this.slots[this.ui.skill_list.selectedIndex];
  }

  private learn(): void {
    const { chosen, heroId } = this;
    if (chosen && heroId !== undefined) void m.guild_m.model.requestGuildSkillUp(heroId, chosen.skill_id);
  }

  private drawSlot(cell: SkillCell, { skill_id, skill_lv, isOpen }: Slot, index: number): void {
    cell.skill_icon.skin = isOpen ? (rowOf(skill_id, skill_lv)?.icon ?? '') : '';
    cell.skill_lv.text = isOpen ? `Lv.${skill_lv}` : '';
    cell.lock.visible = !isOpen;
    cell.img_select.visible = index === this.ui.skill_list.selectedIndex;
    cell.skill_dot.visible = isOpen && canLearn(skill_id, skill_lv);
  }

  /** Draws the details of the selected technology. */
  refreshSelect(): void {
    const { chosen, ui } = this;
    // There is no slot at index -1, which the selection passes through when the hero changes or
    // the view hides.
    if (!chosen) return;
    const { skill_id, skill_lv, isOpen, build_lv } = chosen;
    // A missing `next` means that the highest level is reached: the cost disappears, the button
    // turns grey and the next gain reads `HIGHEST`.
    const [row, next] = [skill_lv, skill_lv + 1].map((level) => rowOf(skill_id, level));
    ui.icon_skill.skin = row?.icon ?? '';
    ui.skill_name.text = `${row?.name ?? ''} Lv.${skill_lv}`;
    ui.notice.visible = !isOpen;
    ui.notice.text = `研发中心${build_lv}级解锁该科技`;
    ui.consume.visible = isOpen && next !== undefined;
    ui.btn_skill_up.label = next ? '升 级' : HIGHEST;
    ui.btn_skill_up.gray = !next;

    showGain(ui.label_attr1, row?.attribute?.[0]);
    showGain(ui.label_next_attr1, next?.attribute?.[0], HIGHEST);
    const second = row?.attribute?.[1];
    // Both second labels depend on the current level's row, so they appear and disappear together.
    ui.label_attr2.visible = second !== undefined;
    ui.label_next_attr2.visible = second !== undefined;
    showGain(ui.label_attr2, second);
    showGain(ui.label_next_attr2, next?.attribute?.[1], HIGHEST);

    // The current level's row holds the cost of the step to the next level, and `canLearn` reads
    // it from the same row.
    const contribution = firstAmount(row?.contribution_cost);
    const color = coins() >= contribution ? '#FFFFFF' : ColorConst.COLOR_RED;
    ui.dedication_num.innerHTML =
      RichTextUtil.HtmlDivFont(coins(), color) + RichTextUtil.HtmlDivFont(`/${contribution}`);
    const price = firstAmount(row?.gold_cost);
    ui.gold_num.text = String(price);
    ui.gold_num.color = gold() >= price ? '#FFFFFF' : ColorConst.COLOR_RED;
  }
}

function showGain(label: Label, gain: Pair | undefined, otherwise = ''): void {
  const attribute = gain && m.st.getAttrDataById(gain[0]);
  // `otherwise` covers both a missing gain and an attribute id that has no data.
  label.text = attribute
    ? `${attribute.display_name}: +${FormatUtil.returnValOfType(gain[1], attribute.display_rule) ?? ''}`
    : otherwise;
}

/** Returns whether a next level exists, the guild has unlocked the technology and the player can pay. */
function canLearn(technology: number, level: number): boolean {
  const row = rowOf(technology, level);
  // The current row is needed for the price, the next one to prove that there is a level left to
  // learn.
  if (!row || !rowOf(technology, level + 1) || !GuildSkillView.checkSkillOpen(technology)) return false;
  return firstAmount(row.contribution_cost) <= coins() && firstAmount(row.gold_cost) <= gold();
}

function hasRedDot(heroId: Id): boolean {
  const skills = m.guild_m.state.skills?.hero_skill_list.find(({ hero_id }) => hero_id === heroId)?.skill_list ?? [];
  return skills.some(({ skill_id, skill_lv }) => canLearn(skill_id, skill_lv));
}
