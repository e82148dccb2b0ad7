/*
 * Shows a popup in which the player picks a hero of a tactic and the position it should go to.
 * `updateData` orders the positions, and both the portrait list and the position cells follow that
 * order, so an index in one refers to the same position in the other. Taps on portraits set
 * `from`, taps on cells set `to`, and the confirm button sends the two to the proxy and closes the
 * popup.
 */
import { partition } from 'es-toolkit';
import { timer } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import type { Id } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { TacticsChangeViewUI } from '#src/ui/scenes/tactics/TacticsChangeViewUI';
import { TacticsPosCellUI } from '#src/ui/scenes/tactics/TacticsPosCellUI';
import { TacticsSkillCellUI } from '#src/ui/scenes/tactics/TacticsSkillCellUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import type { TacTicsInfo } from './TacTicsInfo';
import { TacticsPosCell } from './View/TacticsPosCell';

declare global {
  interface Views {
    TacticsChangeView: TacticsChangeView;
  }
}

const { common1, common2, headicon } = ResConfig.engineUIRes.atlas;
const POSITIONS = [1, 2, 3, 4, 5];
/** Number of portrait cells: one more than there are positions. */
const HEADS = 6;

interface Head {
  readonly id: Id;
  readonly role_id: number;
  readonly lv: string;
  /** The player's military rank. */
  readonly rank: number;
  readonly skin: string;
}

const NOBODY: Head = { id: 0, role_id: 0, lv: '', rank: 0, skin: '' };

export interface PositionChange {
  readonly info: TacTicsInfo;
  readonly position?: number;
}

/** Moves a hero to another position of a tactic. */
export class TacticsChangeView extends UIPanel<TacticsChangeViewUI> {
  static readonly _name = 'TacticsChangeView';
  static readonly ress = [
    ...TacticsChangeViewUI.ress,
    ...TacticsPosCellUI.ress,
    ...TacticsSkillCellUI.ress,
    common1,
    common2,
    headicon,
  ];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  private info: TacTicsInfo | undefined;
  /** The positions, occupied ones first. */
  private positions: readonly number[] = [];
  private cells: readonly TacticsPosCell[] = [];
  /** The selected source position, or 0. */
  private from = 0;
  /**
   * The selected target position, or 0 until one is given or tapped.
   */
  private to = 0;

  override afterInit(): void {
    this.ui = new TacticsChangeViewUI();
    const { main_box, list_hero, btn_ok } = this.ui;
    popUpOf(main_box, () => this.onHide());
    cellsOf(list_hero, {
      draw: (cell, item: Head) => {
        const { id } = item;
        cell.skin.skin = item.skin;
        cell.skin.visible = Boolean(id);
        cell.lock.visible = !id;
        cell.selectFrame.visible = Boolean(id) && this.from > 0 && id === this.heroAt(this.from);
      },
    });
    list_hero.selectHandler = (index: number) => index >= 0 && this.chooseHero(index);
    EngineUtil.bindClickEvent(btn_ok, this.confirm, this);
  }

  override afterShow(): void {
    this.ui.btn_ok.label = m.st.getLanguage(LanguageId.TACTICS_RECHANGE);
  }

  override onUpdateUI({ info, position }: PositionChange): void {
    this.updateData(info, position);
  }

  updateData(info: TacTicsInfo, position = 0): void {
    const { panel_pos, list_hero, img_bg2, btn_ok } = this.ui;
    this.info = info;
    this.from = 0;
    this.to = position;
    // Heroes at 2 and 4 give the order 2, 4, 1, 3, 5. `info` must be stored before this, because
    // `heroAt` reads it.
    this.positions = partition(POSITIONS, (one) => Boolean(this.heroAt(one))).flat();
    this.drawCells(info);
    const heads = this.positions.map((one) => headOf(this.heroAt(one)));
    list_hero.array = [...heads, ...Array.from({ length: HEADS - heads.length }, () => NOBODY)];
    list_hero.selectedIndex = -1;
    img_bg2.visible = position > 0;
    // Hidden before the index is set, because that selection runs `chooseHero`, which shows the
    // button if the position has a hero.
    btn_ok.visible = false;
    if (position) list_hero.selectedIndex = this.positions.indexOf(position);
    // Without a position the index is -1, so there is no cell and the panel scrolls to the top.
    const cell = this.cells[this.positions.indexOf(position)];
    timer.callLater(this, () => panel_pos.scrollTo(0, cell?.y ?? 0));
  }

  private drawCells(info: TacTicsInfo): void {
    const { box_pos } = this.ui;
    // The old cells go back to the pool first, so the loop below can take them again.
    for (const cell of this.cells) cell.dispose();
    this.cells = this.positions.map((position) => {
      const cell = TacticsPosCell.create();
      cell.update(position, info, (chosen) => this.choosePosition(chosen));
      // Comes after `update`, which clears the highlight.
      cell.selected(this.to);
      return box_pos.addChild(cell);
    });
    // Five cells have four gaps between them.
    const gaps = box_pos.space * (this.cells.length - 1);
    box_pos.height = this.cells.reduce((sum, { height }) => sum + height, gaps);
  }

  private heroAt(position: number): Id {
    return this.info?.posInfo(position)?.hero_id ?? 0;
  }

  private chooseHero(index: number): void {
    // The last portrait cell has index 5, past the five positions, and so gives 0, which hides the
    // button.
    this.from = this.positions[index] ?? 0;
    this.ui.list_hero.refresh();
    this.ui.btn_ok.visible = Boolean(this.heroAt(this.from));
  }

  private choosePosition(position: number): void {
    this.to = position;
    for (const cell of this.cells) cell.selected(position);
    this.ui.img_bg2.visible = true;
    // The first tap without a source also makes the tapped position the source, through the list's
    // select handler. A later tap then moves just the target.
    if (!this.from) this.ui.list_hero.selectedIndex = this.positions.indexOf(position);
  }

  private confirm(): void {
    // Equal positions close the popup without a request. A target still at 0 passes this test and
    // is turned down by `changePosReq` with a toast.
    if (this.info && this.from !== this.to) {
      m.tacTics.proxy.changePosReq(this.info.tacticsId, this.from, this.to);
    }
    this.onHide();
  }
}

function headOf(heroId: Id): Head {
  const hero = m.role_m.getRoleById(heroId);
  if (!hero) return NOBODY;
  const { h_id, role_id, grade } = hero;
  return {
    id: h_id,
    role_id,
    lv: String(grade),
    rank: m.military.cache.rank,
    skin: m.st.GetHeroHeadRes(role_id) ?? '',
  };
}
