/*
 * Previews a footprint by replaying its effect around the hero's model. The base page handles the
 * strip, the list and the buttons, and calls showOnModel after each selection. A new hero loads
 * the model first and then the trail, while another footprint on the same hero replaces only the
 * trail. `shownHero` and `trail` record what was last shown and decide between the two.
 */
import type { Sprite3D } from '#d3';
import { timer } from '#engine';
import { LanguageId } from '#src/config/LanguageId';
import type { Id } from '#src/proto';
import { FootPrintViewUI } from '#src/ui/scenes/Fashion/FootPrintViewUI';
import { FashionPopupType, FOOTPRINT_VIEW } from './fashionConst';
import { addGeneEffect, type Entry, OutfitPage, outfitFiles, type PageRules } from './OutfitPage';

declare global {
  interface Views {
    FootPrintView: FootPrintView;
  }
}

/** Delay before showing a trail, in case the player is about to select another. */
const TRAIL_AFTER_MS = 100;
/**
 * Time between two replays of the print.
 */
const STEP_MS = 1100;

/** Shows a hero's footprints, with the model standing in the selected trail. */
export class FootPrintView extends OutfitPage<Tables['cfg_footEffect'], FootPrintViewUI> {
  static readonly _name = FOOTPRINT_VIEW;
  static readonly ress = [...FootPrintViewUI.ress, ...outfitFiles];

  protected readonly rules: PageRules<Tables['cfg_footEffect']> = {
    outfits: m.fashion_m.footprints,
    table: 'cfg_footEffect',
    levelText: LanguageId.TRACK_LEVEL_PRO,
    lockedText: LanguageId.TRACK_UNLOCK_TIP,
    attributeNames: [LanguageId.TRACK_ATTR_ATTACK, LanguageId.TRACK_ATTR_HP, LanguageId.TRACK_ATTR_DEFENCE],
    totals: FashionPopupType.attr_FootPrint,
    upgrade: FashionPopupType.upgrade_FootPrint,
    hasRedDot: m.fashion_m.getFootPrintRoleDotByHid,
    wornId: (hid) => m.fashion_m.getFootPrint(hid)?.tid,
    activate: () => m.fashion_m.ActiveFootPrint(),
    save: () => m.fashion_m.saveCurFootPrint(),
  };
  /** The displayed hero and footprint. */
  private shownHero: Id | undefined;
  /**
   * Id of the footprint last handled by showTrail, even if it has no effect.
   */
  private trail = 0;
  private print: Sprite3D | undefined;

  override afterInit(): void {
    this.ui = new FootPrintViewUI();
    this.wire();
  }

  override afterShow(): void {
    this.shownHero = undefined;
    super.afterShow();
  }

  protected get chosenId(): number {
    return m.fashion_m.curTid;
  }

  /**
   * Drops the selection on a hero switch instead of keeping it, so `choose` falls back to the
   * first entry, an owned footprint if there is one.
   */
  protected override firstOf(): number {
    return 0;
  }

  protected onChoose({ cfg }: Entry<Tables['cfg_footEffect']>): void {
    m.fashion_m.curTid = cfg.id;
  }

  protected showOnModel(): void {
    const hid = m.fashion_m.getCurHid();
    if (hid === this.shownHero) {
      // showTrail reads the selection when it runs, so a choice made during the delay is the one
      // shown.
      if (this.trail !== this.chosenId) this.delayWhileShown(TRAIL_AFTER_MS, this.showTrail);
      return;
    }
    const url = m.st.GetHeroModelRes(m.equip_m.getCurShowHeroId());
    if (!url) return;
    // Set before loading, so that a second call for this hero does not load the model again. It
    // stays unset when there is no URL, so a later call can retry.
    this.shownHero = hid;
    this.display?.showModel(url, '', () => {
      addGeneEffect(this.display, hid);
      this.showTrail();
    });
  }

  private showTrail(): void {
    this.trail = this.chosenId;
    const effect = this.chosen?.cfg.effect?.[0]?.[1];
    this.display?.clearEffect();
    // Ends the previous loop before the new print loads. The timer finds it by the method
    // reference, so this must be the function given to loopWhileShown.
    timer.clear(this, this.repeat);
    this.print = undefined;
    if (!effect) return;
    const onLoaded = (print?: Sprite3D): void => {
      this.print = print;
      this.loopWhileShown(STEP_MS, this.repeat);
    };
    this.display?.showEffect(m.yd3Mgr.getEffectUrl(effect), onLoaded, true);
  }

  /** A print fades on its own, so replay it for the next step. */
  private repeat(): void {
    if (!this.print?.destroyed) this.print?.walk((part) => part.animator?.play());
  }
}
