/*
 * Shows one ladder's parts as cells and turns a tap on a cell into a description of its part. The
 * constructor wires the cells once; onUpdateOnce then redraws them from the ladder's TableData and
 * reports the combined red dot under that ladder's own event. The chosen part is kept in the
 * ladder's shared data, not here, so that the dialogs can read it.
 */
import { rareFrameSrc } from '#src/config/quality';
import { EventName } from '#src/framework/events/EventName';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { SuitPartSubViewUI } from '#src/ui/scenes/equipbuild/SuitPartSubViewUI';
import { EquipBuildConst, HIGHEST_TIER } from './EquipBuildConst';
import { EliteSuitAttarDialog, GeneralSuitAttrDialog } from './SuitAttributes';
import { SuitControl } from './SuitControl';
import { type SuitPart, suitDataOf } from './SuitData';
import { showDescription } from './SuitDescription';
import { SuitType } from './suitSteps';

declare global {
  interface GameEvents {
    [EventName.SUIT_GENERAL_BUTTON_ROD_DOT]: [hasRedDot: boolean];
    [EventName.SUIT_ELITE_BUTTON_ROD_DOT]: [hasRedDot: boolean];
  }
}

const { SUIT_CELL_BG_SKIN, MAIN_EQUIP_PARTID, NEXT_EQUIP_PARTID } = EquipBuildConst;

/** The ten parts of the chosen hero on one ladder. */
export class SuitSubView {
  readonly ui = new SuitPartSubViewUI();

  constructor(private readonly kind: SuitType) {
    for (const [partId, cell] of this.cells) EngineUtil.bindClickEvent(cell, () => this.choose(partId));
    const dialog = kind === SuitType.EliteSuit ? EliteSuitAttarDialog : GeneralSuitAttrDialog;
    EngineUtil.bindClickEvent(this.ui.box_attr_btn, () => dialog.showDialog());
  }

  /** Redraws the ladder and emits whether any part can be upgraded. */
  onUpdateOnce(): void {
    const { TableData } = suitDataOf(this.kind);
    const cells = new Map(this.cells);
    let hasRedDot = false;
    for (const part of TableData) {
      const cell = cells.get(part.partId);
      // A part without a cell is skipped and does not count towards the red dot.
      if (!cell) continue;
      // Worked out before the ||= so that each cell still gets its own dot after hasRedDot has
      // turned true.
      const canGrow = this.canGrow(part);
      hasRedDot ||= canGrow;
      drawCell(cell, part, canGrow);
    }
    const { SUIT_ELITE_BUTTON_ROD_DOT, SUIT_GENERAL_BUTTON_ROD_DOT } = EventName;
    m.gEventMgr.event(
      this.kind === SuitType.EliteSuit ? SUIT_ELITE_BUTTON_ROD_DOT : SUIT_GENERAL_BUTTON_ROD_DOT,
      hasRedDot,
    );
    const { box_score, score } = this.ui;
    box_score.visible = true;
    score.text = String(Math.floor(m.equipbuild_m.getScorebyHid(SuitControl.getControl().SelectJobUid)));
  }

  /**
   * The redDot flag is enough on the general ladder; an elite part must also meet the general
   * steps in its needs.
   */
  private canGrow({ data, redDot }: SuitPart): boolean {
    if (data.tier >= HIGHEST_TIER || !redDot) return false;
    return this.kind === SuitType.GeneralSuit || SuitControl.getControl().isReachUpGradeCondition(data.needs);
  }

  private choose(partId: number): void {
    // Set before the description opens, because the upgrade dialogs look up their part through
    // SelectPartId.
    suitDataOf(this.kind).SelectPartId = partId;
    void showDescription(this.kind, partId);
  }

  /**
   * Pairs part ids with their cells. The ids don't follow the cells' numbering: equip_00 holds
   * part 9 and equip_10 part 2. A cell has to be paired here to be tappable and drawn.
   */
  private get cells(): readonly (readonly [partId: number, cell: SuitPartSubViewUI['equip_00']])[] {
    const { ui } = this;
    return [
      [9, ui.equip_00],
      [10, ui.equip_01],
      [11, ui.equip_02],
      [2, ui.equip_10],
      [3, ui.equip_11],
      [4, ui.equip_12],
      [8, ui.equip_13],
      [5, ui.equip_14],
      [MAIN_EQUIP_PARTID, ui.equip_main],
      [NEXT_EQUIP_PARTID, ui.equip_next],
    ];
  }
}

function drawCell(cell: SuitPartSubViewUI['equip_00'], { data }: SuitPart, canGrow: boolean): void {
  const { tier, quality, src } = data;
  const { bg, icon, img_grade, txt_grade, init, dot } = childrenOf(cell);
  // Tier 0 is a part not yet activated: it shows init instead of the icon and grade, and its
  // quality is not used for the background.
  const isActive = tier > 0;
  for (const part of [icon, img_grade, txt_grade]) part.visible = isActive;
  init.visible = !isActive;
  bg.skin = isActive ? rareFrameSrc[quality]! : SUIT_CELL_BG_SKIN;
  icon.skin = isActive ? src : '';
  txt_grade.text = `${tier}阶`;
  dot.visible = canGrow;
}
