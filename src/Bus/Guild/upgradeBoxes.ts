/*
 * Fills the hall, centre, shop and camp sections of the guild upgrade dialog. Each exported
 * function looks up two config rows, one for the current level and one for the level after it. The
 * current row supplies the price and the required hall level, the next row supplies the preview.
 * When there is no next row, the building counts as fully upgraded. The shared helpers then write
 * price and requirement, hide what belongs to a next level, and set the button label and the
 * progress bar.
 */
import type { DisplayNode, Image, Label } from '#engine';
import type { Pt_hall_list, Sc_10230001, Sc_10240001 } from '#src/proto';
import type { GuildTipDialogUI } from '#src/ui/scenes/Guild/GuildTipDialogUI';

const LACKING = '#E63232';
const FINE = '#FFFFFF';
const HIGHEST = '已满级';

/**
 * Keeps the result between 0 and 1: 30 of 120 gives 0.25, and 150 of 120 gives 1. A missing or
 * zero `whole` counts as fully paid, which also avoids dividing by zero.
 */
export const share = (part: number, whole = 0): number => (whole > 0 ? Math.min(1, Math.max(0, part / whole)) : 1);

interface Step {
  /** Nodes that are only visible while there is a next level. */
  readonly next: readonly DisplayNode[];
  readonly hasNext: boolean;
  readonly bar: Image;
  readonly funds: number;
  readonly cost: number | undefined;
}

/**
 * Changes only the label of `btn_ok`. At the highest level the bar is full whatever the funds are.
 */
function showStep({ btn_ok }: GuildTipDialogUI, { next, hasNext, bar, funds, cost }: Step): void {
  for (const node of next) node.visible = hasNext;
  btn_ok.label = hasNext ? '升 级' : HIGHEST;
  bar.fill = hasNext ? share(funds, cost) : 1;
}

/**
 * A missing cost reads as 0, so the text becomes for example `500/0` in the normal colour. Callers
 * pass false for `isColoured` to keep that colour even when funds fall short.
 */
function showCost(label: Label, funds: number, cost = 0, isColoured = true): void {
  label.text = `${funds}/${cost}`;
  label.color = isColoured && funds < cost ? LACKING : FINE;
}

/** Shows the required hall level. */
function showNeed(label: Label, hasNext: boolean, hallLevel: number, needed = 0, gap = '  '): void {
  label.text = hasNext ? `兵团大厅${gap}${needed}级` : HIGHEST;
  // Reaching the needed level exactly is enough: hall level 4 of 5 is red, 5 of 5 is not.
  label.color = hasNext && hallLevel < needed ? LACKING : FINE;
}

export function showHallUpgrade(ui: GuildTipDialogUI, { lv, fund }: Pt_hall_list): void {
  const [row, next] = [lv, lv + 1].map((level) => m.st.getGuildLvInfo(level));
  const { label_Lv, label_percent, next_lv, next_percent, label_hall_exp, arrow_lv, arrow_percent, bar_res } = ui;
  label_Lv.text = `Lv.${lv}`;
  // The table holds hundredths of a percent, so 250 is shown as 2.5%.
  label_percent.text = `挂机经验加成${(row?.hangup_add_exp ?? 0) / 100}%`;
  // Without a next row this text has no level to show, but `showStep` hides the label in that
  // case.
  next_lv.text = `Lv.${next?.id}`;
  next_percent.text = `${(next?.hangup_add_exp ?? 0) / 100}%`;
  showCost(label_hall_exp, fund, row?.sect_money_cost);
  const later = [arrow_lv, arrow_percent, next_lv, next_percent, label_hall_exp];
  showStep(ui, { next: later, hasNext: Boolean(next), bar: bar_res, funds: fund, cost: row?.sect_money_cost });
}

export function showCentreUpgrade(ui: GuildTipDialogUI, { build_lv, hall_lv, funds }: Sc_10230001): void {
  const [row, next] = [build_lv, build_lv + 1].map((level) => m.st.getGuildTechnology(level));
  const { skill_lv, skill_next_lv, skill_next_skill, skill_arrow, label_skill_exp, unlock_next_skill } = ui;
  const hasNext = Boolean(next);
  skill_lv.text = `Lv.${build_lv}`;
  skill_next_lv.text = `Lv.${next?.id}`;
  skill_next_skill.text = next?.techlogy_name ?? '';
  showNeed(ui.skill_need, hasNext, hall_lv, row?.need_sect_lv);
  showCost(label_skill_exp, funds, row?.sect_money_cost);
  const later = [skill_next_lv, skill_next_skill, skill_arrow, label_skill_exp, unlock_next_skill];
  showStep(ui, { next: later, hasNext, bar: ui.skill_exp_bar, funds, cost: row?.sect_money_cost });
}

export function showShopUpgrade(ui: GuildTipDialogUI, data: Sc_10240001): void {
  const { shop_lv, faction_gold, faction_hall_lv } = data;
  const [row, next] = [shop_lv, shop_lv + 1].map((level) => m.st.getGuildShop(level));
  const { store_lv, store_nextLv, store_nextItem, store_res, unlock_next_item } = ui;
  const hasNext = Boolean(next);
  store_lv.text = `Lv.${shop_lv}`;
  store_nextLv.text = `Lv.${shop_lv + 1}`;
  // Previews only the first item that the next level sells.
  store_nextItem.text = m.st.GetItemData(next?.item_sell?.[0] ?? 0)?.name ?? '';
  showNeed(ui.store_need, hasNext, faction_hall_lv, row?.sect_lvl_need);
  showCost(store_res, faction_gold, row?.sect_money_cost, false);
  const later = [store_nextLv, store_nextItem, store_res, unlock_next_item];
  showStep(ui, { next: later, hasNext, bar: ui.store_bar, funds: faction_gold, cost: row?.sect_money_cost });
}

/**
 * The level is renamed because the dialog has a label that is also called `camp_lv`.
 */
export function showCampUpgrade(ui: GuildTipDialogUI, { camp_lv: level }: { readonly camp_lv: number }): void {
  const [row, next] = [level, level + 1].map((id) => m.guild_m.getGuildCamp(id));
  // Funds and hall level come from the stored guild info here, not from the argument. Without that
  // info both count as 0.
  const { funds = 0, faction_lv = 0 } = m.guild_m.guildSystemInfo ?? {};
  const { camp_lv, camp_exp, camp_next_lv, camp_next_exp, camp_arrow, camp_res } = ui;
  const hasNext = Boolean(next);
  camp_lv.text = `Lv.${level}`;
  camp_exp.text = `兵团当前经验加成${(row?.exp_add ?? 0) / 100}%`;
  camp_next_lv.text = `Lv.${next?.id}`;
  camp_next_exp.text = `${(next?.exp_add ?? 0) / 100}%`;
  showNeed(ui.camp_need, hasNext, faction_lv, row?.sect_lvl_need, ' ');
  showCost(camp_res, funds, row?.sect_gold_cost, false);
  const later = [camp_next_lv, camp_next_exp, camp_arrow, camp_res];
  showStep(ui, { next: later, hasNext, bar: ui.camp_bar, funds, cost: row?.sect_gold_cost });
}
