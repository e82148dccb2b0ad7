/*
 * Lets the player browse a hero's fashions, try dyes on the model and open the unlock popup for a
 * locked dye. The base page runs the hero strip and the fashion list, then calls onChoose and
 * showOnModel for the selection. The selected hero, fashion and dye live in `m.fashion_m`, and the
 * getters here read them again on each use. onChoose has to store the fashion id before it picks a
 * dye, because the dye list and the hero's record are both looked up by that id.
 */
import { Label, NodeEvent, type NodePointerEvent, stage } from '#engine';
import { LanguageId } from '#src/config/LanguageId';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { FashionViewUI } from '#src/ui/scenes/Fashion/FashionViewUI';
import { showRefusal } from '#src/ui/tips/refusals';
import { canUnlock, dyesOf } from './dyes';
import { FASHION_CONST, FashionPopupType } from './fashionConst';
import { addGeneEffect, type Entry, OutfitPage, openPopup, outfitFiles, type PageRules } from './OutfitPage';

declare global {
  interface Views {
    FashionView: FashionView;
  }
}

/** Shows a hero's fashions and their dyes. */
export class FashionView extends OutfitPage<Tables['cfg_fashion'], FashionViewUI> {
  static readonly _name = FASHION_CONST.viewKey.mainView;
  static readonly ress = [...FashionViewUI.ress, ...outfitFiles];

  protected readonly rules: PageRules<Tables['cfg_fashion']> = {
    outfits: m.fashion_m.fashions,
    table: 'cfg_fashion',
    levelText: LanguageId.FASHION_LEVEL_PRO,
    lockedText: LanguageId.FASHION_UNLOCK_TIP,
    attributeNames: [LanguageId.FASHION_ATTR_ATTACK, LanguageId.FASHION_ATTR_HP, LanguageId.FASHION_ATTR_DEFENCE],
    totals: FashionPopupType.attr,
    upgrade: FashionPopupType.upgrade,
    hasRedDot: m.fashion_m.getRoleDotByHid,
    wornId: (hid) => m.fashion_m.getFashion(hid)?.fid,
    activate: () => m.fashion_m.ActiveFashion(),
    save: () => m.fashion_m.saveCurModelColor(),
  };
  /** Hero id and model URL currently displayed. */
  private shown = '';
  /** Hero and fashion whose dyes are listed. */
  private dyed = '';

  override afterInit(): void {
    this.ui = new FashionViewUI();
    const { list_color } = this.ui;
    cellsOf(list_color, { draw: (cell, _, index) => this.drawDye(cell, index) });
    list_color.mouseHandler = ({ kind }: NodePointerEvent, index: number) => {
      // Undefined for an index without a dye; hovering there shows no name.
      const dye = this.dyes[index];
      if (kind === NodeEvent.CLICK) this.chooseDye(index);
      else if (kind === NodeEvent.OVER && dye) this.showName(dye);
      else if (kind === NodeEvent.OUT) this.ui.tip_color.visible = false;
    };
    this.wire();
  }

  override afterShow(): void {
    // Forget the last display before the base page starts, so that reopening loads the model again
    // and resets the dye.
    this.shown = '';
    this.dyed = '';
    super.afterShow();
  }

  protected get chosenId(): number {
    return m.fashion_m.curFid;
  }

  private get dyes(): readonly Tables['cfg_color'][] {
    return dyesOf(m.fashion_m.curFid);
  }
  /**
   * Empty when the hero does not own the fashion, so its dyes then count as locked.
   */
  private get unlocked(): readonly number[] {
    return this.record?.dye_ids ?? [];
  }
  private get record() {
    const { curFid } = m.fashion_m;
    return m.fashion_m.getCurFashionDataByHid(m.fashion_m.getCurHid())?.fashion_msg.find(({ fid }) => fid === curFid);
  }

  /** A newly selected fashion or hero starts with the dye that the hero wears it in. */
  protected onChoose({ cfg }: Entry<Tables['cfg_fashion']>, index: number): void {
    const dyed = `${m.fashion_m.getCurHid()}/${cfg.id}`;
    // A refresh passes through here with the same hero and fashion, and must keep the dye that the
    // player is previewing.
    const isNew = this.dyed !== dyed;
    this.dyed = dyed;
    m.fashion_m.curFashionIndex = index;
    m.fashion_m.curFid = cfg.id;
    // Both getters depend on `curFid`, so this must follow the assignment above. If no dye
    // matches, findIndex gives -1, which is raised to 0, the first dye.
    const worn = this.dyes.findIndex(({ color_id }) => color_id === this.record?.use_dye);
    this.setDye(isNew ? Math.max(0, worn) : m.fashion_m.curColorIndex);
  }

  // ── Dyes ──

  private setDye(index: number): void {
    m.fashion_m.curColorIndex = index;
    m.fashion_m.curColorId = this.dyes[index]?.color_id ?? 0;
    this.ui.list_color.array = this.dyes;
  }

  private drawDye(cell: CellOf<FashionViewUI['list_color']>, index: number): void {
    const dye = this.dyes[index];
    if (!dye) return;
    const isLocked = !this.unlocked.includes(dye.color_id);
    cell.skin.skin = dye.icon ?? '';
    cell.lock.visible = isLocked;
    cell.select.visible = index === m.fashion_m.curColorIndex;
    // Without a record the dye cannot be chosen at all, so it gets no red dot even if its cost is
    // covered.
    cell.colorRedDot.visible = isLocked && this.record !== undefined && canUnlock(dye);
  }

  /** A locked dye is previewed too, along with its unlock cost. */
  private chooseDye(index: number): void {
    if (!this.record) {
      showRefusal(m.st.getLanguage(LanguageId.FASHION_UNLOCK_TIP));
      return;
    }
    this.setDye(index);
    this.showOnModel();
    if (!this.unlocked.includes(m.fashion_m.curColorId)) openPopup(FashionPopupType.color);
  }

  private showName({ name }: Tables['cfg_color']): void {
    const { tip_color } = this.ui;
    const label = tip_color.getChildAt(0);
    if (label instanceof Label) label.text = name;
    const { x, y } = this.ui.globalToLocal({ x: stage.mouseX, y: stage.mouseY });
    // Keeps the tip's right edge inside the page and its bottom edge at the pointer. On a page 700
    // wide, a tip 200 wide at x 600 moves to 500.
    tip_color.pos(Math.min(x, this.ui.width - tip_color.width), y - tip_color.height);
    tip_color.visible = true;
  }

  // ── The model ──

  protected showOnModel(): void {
    const { curFid, curColorId } = m.fashion_m;
    const hid = m.fashion_m.getCurHid();
    const classId = m.equip_m.getCurShowHeroId();
    if (!classId) return;
    const dressed = m.st.getFashionModelId(curFid, curColorId, classId);
    // Uses the hero's plain model if there is no dressed model or no resource for it.
    const url = (dressed && m.st.getModelRes(dressed)) || m.st.GetHeroModelRes(classId);
    if (!url) {
      ELog.e(`该英雄模型不存在:${dressed ?? classId}`);
      return;
    }
    // A refresh or another dye can lead to the same model, which is then not loaded again. The
    // hero is part of the key because the gene effect depends on it, even where two heroes share a
    // URL.
    if (this.shown === `${hid}/${url}`) return;
    this.shown = `${hid}/${url}`;
    this.display?.showModel(url, '', () => addGeneEffect(this.display, hid));
  }
}
