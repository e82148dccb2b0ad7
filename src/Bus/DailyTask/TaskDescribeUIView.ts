/*
 * Fills a pop-up from one daily task's table row, handed over by the module's `showDialog`.
 * `afterInit` binds the taps and the text style once, while `onUpdateUI` runs with each row and
 * replaces the text and rewards. The two share `award`: the tap handlers look up their item there
 * by position, so it has to match the grids drawn last.
 */
import { itemLook } from '#src/Bus/Common/itemLook';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import type { Pair } from '#src/config/rows/Row';
import { GameUtil } from '#src/framework/game/GameUtil';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { TaskDescribeUI } from '#src/ui/scenes/DailyTask/TaskDescribeUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

const WHITE = '#FFFFFF';

/** Shows a daily task's hours, instructions and rewards. */
export class TaskDescribeUIView extends UIPanel<TaskDescribeUI> {
  static readonly _name = 'TaskDescribeUIView';
  static readonly ress = [
    ...TaskDescribeUI.ress,
    ResConfig.engineUIRes.atlas.common2,
    ResConfig.engineUIRes.atlas.headicon,
  ];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  /**
   * Rewards of the row on display. The tap handlers are bound before any row is known, so they
   * read this field when tapped.
   */
  private award: readonly Pair[] = [];

  override afterInit(): void {
    this.ui = new TaskDescribeUI();
    const { popView, txt_content } = this.ui;
    for (const [index, grid] of this.grids.entries()) {
      EngineUtil.bindClickEvent(grid, () => {
        const item = this.award[index];
        // A grid beyond the last reward has no item, and a tap on it does nothing.
        if (item) void GameUtil.openItemsTip(item[0]);
      });
    }
    popUpOf(popView, () => m.uiMgr.hideUI(TaskDescribeUIView));
    RichTextUtil.setStyle(txt_content, { fontSize: 26, color: WHITE, width: 610, height: 243, leading: 30 });
  }

  override onUpdateUI({ title, time, form, complete1, describe, award = [] }: Tables['cfg_missionDaily']): void {
    const { ui } = this;
    ui.txt_title.text = title;
    const lines = [
      [LanguageId.TASK_DAILY_ACTIVE_TITLE_1, time],
      [LanguageId.TASK_DAILY_ACTIVE_TITLE_2, form],
      [LanguageId.TASK_DAILY_ACTIVE_TITLE_3, conditionOf(complete1)],
      [LanguageId.TASK_DAILY_ACTIVE_TITLE_4, describe],
    ] as const;
    // A missing text becomes empty, so its heading still appears. The function condition never is:
    // `conditionOf` puts a word for "none" in its place.
    ui.txt_content.innerHTML = lines
      .map(([id, text = '']) => `${m.st.getLanguage(id)}:&nbsp;${RichTextUtil.HtmlDivFont(text, WHITE, true)}`)
      .join('');
    this.award = award;
    // Goes through the grids and not the rewards, so that grids used by the previous row are
    // hidden again. With two rewards the first two grids show and the others do not; rewards after
    // the fourth are left out.
    for (const [index, grid] of this.grids.entries()) {
      const item = award[index];
      grid.visible = item !== undefined;
      if (!item) continue;
      const { frame, icon } = itemLook(...item);
      childrenOf(grid).img_bg.skin = frame;
      childrenOf(grid).img_item.skin = icon;
      // A reward pair starts with the item id, which the tap handler uses, followed by the amount
      // shown here.
      childrenOf(grid).label_num.text = String(item[1]);
      childrenOf(grid).label_num.visible = true;
    }
  }

  /**
   * The order matters: a grid's position here is its index into `award`, both for drawing and for
   * taps.
   */
  private get grids() {
    const { grid1, grid2, grid3, grid4 } = this.ui;
    return [grid1, grid2, grid3, grid4];
  }
}

/** Returns the text of a function's unlock condition, whether or not the player meets it. */
export const conditionOf = (functionId = 0): string => m.funcOpen.cache.notFuncOpen(functionId, false, false) || '无';
