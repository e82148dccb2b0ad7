/*
 * This page of the tabbed window shows one rank, with the current task and the requirements if
 * that rank is still ahead. onUpdateUI stores the page's rank and compares it with the cached one
 * to decide which parts are visible. The task and the requirements are read for the player's own
 * rank, not for the page's. The counts, the dot and the button share the same list of conditions,
 * so a red count is also a reason for refusal.
 */
import type { HtmlText } from '#engine';
import { text } from '#src/Bus/Common/text';
import { formatReward } from '#src/Bus/Task/taskAwards';
import { TaskStatus } from '#src/Bus/Task/taskTypes';
import { rareFrameSrc } from '#src/config/quality';
import { ResConfig } from '#src/config/ResConfig';
import { GameUtil } from '#src/framework/game/GameUtil';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { MilitaryViewUI } from '#src/ui/scenes/military/MilitaryViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { showRefusal } from '#src/ui/tips/refusals';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { MilitaryProgressUIView } from './MilitaryProgressUIView';
import { MilitaryText } from './militaryText';
import { needsOf } from './rankNeeds';
import { showCount, taskStateOf } from './taskState';

declare global {
  interface Views {
    MilitaryTaskUI: MilitaryTaskUI;
  }
}

const { common2 } = ResConfig.engineUIRes.atlas;
const ENOUGH = '#00ff00';
const MISSING = '#E63232';
/** X position of a single card, and of the first of two. */
const [ALONE, LEFT] = [215, 32];

/** Shows a military rank and its remaining requirements. */
export class MilitaryTaskUI extends UIPanel<MilitaryViewUI> {
  static readonly _name = 'MilitaryTaskUI';
  static readonly ress = [...MilitaryViewUI.ress, common2];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /**
   * Rank of the open page, which can differ from the player's rank in the cache.
   */
  private rank = 1;

  override afterInit(): void {
    this.ui = new MilitaryViewUI();
    const { btn_lvUp, btn_go, desc, box_item, img_progress, txt_taskPro, txt_doLv, txt_combat, txt_num } = this.ui;
    // Inside this loop `text` is a rich text node and hides the imported function of that name.
    for (const text of [txt_taskPro, txt_doLv, txt_combat]) RichTextUtil.setStyle(text, { width: 200, fontSize: 22 });
    RichTextUtil.setStyle(txt_num, { width: 130, fontSize: 22, align: 'center' });
    EngineUtil.bindClickEvent(btn_lvUp, this.rise, this);
    for (const node of [btn_go, desc]) EngineUtil.bindClickEvent(node, this.goToTask, this);
    EngineUtil.bindClickEvent(box_item, this.showItem, this);
    EngineUtil.bindClickEvent(img_progress, () => void m.uiMgr.showUI(MilitaryProgressUIView));
  }

  /** Without `rank` the page keeps its current one. */
  override onUpdateUI(rank = this.rank): void {
    this.rank = rank;
    const { cache } = m.military;
    // The tabs end one rank above the player's, so a higher page is the next rank. For a player of
    // rank 3, page 4 shows the requirements and page 3 shows that it is reached.
    const isHigher = rank > cache.rank;
    const hasTask = isHigher && !cache.isTaskComplete;
    const { box_hasTask, box_canDo, txt_noTask, txt_hasDo } = this.ui;
    this.showCards();
    box_hasTask.visible = hasTask;
    txt_noTask.visible = !hasTask;
    box_canDo.visible = isHigher;
    txt_hasDo.visible = !isHigher;
    if (hasTask) this.showTask();
    if (isHigher) this.showConditions();
  }

  private showCards(): void {
    const { item_1, item_2, img_arrow } = this.ui;
    // Rank 1 has no rank before it, so its card stands alone. Page 4 shows the cards of ranks 3
    // and 4 with the arrow.
    const hasBefore = this.rank > 1;
    item_1.x = hasBefore ? LEFT : ALONE;
    item_1.updateRank(hasBefore ? this.rank - 1 : this.rank);
    if (hasBefore) item_2.updateRank(this.rank, true);
    item_2.visible = hasBefore;
    img_arrow.visible = hasBefore;
  }

  // ── The task ──

  private showTask(): void {
    const state = taskStateOf(m.military.cache);
    if (!state) return;
    const { row, status } = state;
    const { txt_task, desc, cur_num, txt_reward, task_cond, cond_num, box_cond, btn_go } = this.ui;
    txt_task.text = row.mis_name ?? '';
    desc.text = state.goal;
    showCount(cur_num, state);
    txt_reward.text = formatReward(row)
      .map(({ name, num }) => `${name}*${num}`)
      .join('、');
    // The pair is a number of heroes and a level, so [2, 30] asks for two heroes of at least level
    // 30. Without it both are 0 and the condition counts as met.
    const [count = 0, level = 0] = row.need_level ?? [];
    const strong = m.role_m.getRolesArr().filter(({ grade }) => grade >= level).length;
    task_cond.text = text(MilitaryText.taskCondition, count, level);
    showCount(cond_num, { progress: strong, target: count, isDone: strong >= count });
    // The hero condition matters only before the task is accepted, so its box and the button take
    // turns.
    box_cond.visible = status === TaskStatus.UNACCEPT;
    btn_go.visible = !box_cond.visible;
  }

  private goToTask(): void {
    const { task } = m.military.cache;
    // Only an accepted task can be carried out. A missing, unaccepted or completed one ends in the
    // refusal.
    if (task?.status !== TaskStatus.ACCEPT) {
      showRefusal(m.st.getLanguage(MilitaryText.noTask));
      return;
    }
    m.common_tab.hideETabView();
    void m.task_m.execTask(task.t_id);
  }

  // ── The next rank ──

  /** The requirements, in the order in which they are reported to the player. */
  private get conditions() {
    const { cache } = m.military;
    const row = m.st.getArmyRankItem(cache.rank);
    // The row of the current rank holds the requirements for leaving it. Where a row or an item is
    // missing, the need is 0 and the condition is met.
    const { level = 0, power = 0, item = undefined } = row ? needsOf(row) : {};
    const { txt_taskPro, txt_doLv, txt_combat, txt_num } = this.ui;
    const { taskCompleteNum, taskTotalNum, isTaskComplete } = cache;
    const held = item ? m.bag_m.getNumByTabId(item[0]) : 0;
    return [
      conditionOf(txt_taskPro, taskCompleteNum, taskTotalNum, MilitaryText.tasksOpen, isTaskComplete),
      conditionOf(txt_doLv, m.role_m.tallestLevel, level, MilitaryText.levelTooLow),
      conditionOf(txt_combat, m.YMain.fightPower, power, MilitaryText.powerTooLow),
      conditionOf(txt_num, held, item?.[1] ?? 0, MilitaryText.itemMissing),
    ];
  }

  /**
   * Only the first needed item counts, as in needsOf. Undefined means that the promotion costs no
   * item.
   */
  private get itemId(): number | undefined {
    return m.st.getArmyRankItem(m.military.cache.rank)?.need_item?.[0]?.[0];
  }

  private showConditions(): void {
    // The getter builds a new list at each access, so one copy is kept to make the counts and the
    // dot agree.
    const { conditions } = this;
    for (const { text, have, need, isMet } of conditions) {
      text.innerHTML = RichTextUtil.HtmlDivFont(`${have}/${need}`, isMet ? ENOUGH : MISSING, false, 22);
    }
    const { img_icon, img_frame, img_dot, box_item } = this.ui;
    const item = this.itemId ? m.st.GetItemData(this.itemId) : undefined;
    // Without an item the whole box is hidden, and the fallbacks below clear the icon left from an
    // earlier rank.
    box_item.visible = item !== undefined;
    img_icon.skin = item?.src ?? '';
    img_frame.skin = rareFrameSrc[item?.rare ?? 1] ?? '';
    img_dot.visible = conditions.every(({ isMet }) => isMet);
  }

  private showItem(): void {
    if (this.itemId) void GameUtil.openItemsTip(this.itemId);
  }

  private rise(): void {
    // The list is computed again at the click, so it uses the present values. The first unmet
    // condition decides the message, and a missing item also opens its tip.
    const missing = this.conditions.find(({ isMet }) => !isMet);
    if (!missing) {
      m.military.rise();
      return;
    }
    showRefusal(m.st.getLanguage(missing.refusal));
    if (missing.refusal === MilitaryText.itemMissing) this.showItem();
  }
}

/**
 * Having exactly the needed amount is enough, so 4 of 4 is met and 3 of 4 is not. The tasks pass
 * the cache's own answer instead. This constant may stand below the class because the getter runs
 * only after the module has loaded.
 */
const conditionOf = (text: HtmlText, have: number, need: number, refusal: number, isMet = have >= need) => ({
  text,
  have,
  need,
  refusal,
  isMet,
});
