/*
 * Stages the reveal of a hero's form on the 3D display. For a full reveal the screen fades to
 * black while the models load, and whichever finishes last calls `ready`. That starts the
 * background effect, then the models, then the camera animation if there is one, and at the end
 * the title and the close button slide in. A preview calls `ready` at once and has no camera
 * animation. Since nearly every step waits for a callback, each one compares the `turn` it started
 * with against the current one.
 */
import { Ease, set, Tween } from '#engine';
import { UID3ModelShowComp } from '#src/Bus/Common/UID3ModelShowComp';
import type { AnimModelCtrl } from '#src/d3/models/AnimModelCtrl';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GeneUnlockShowHeroUI } from '#src/ui/scenes/Gene/GeneUnlockShowHeroUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { GenePage } from './genePages';

declare global {
  interface Views {
    GeneUnlockShowUIView: GeneUnlockShowHeros;
  }
}

const FADE_MS = 1000;
const ENTRANCE_MS = 500;
const TITLE_COLOR = '#61A0FF';
const titleStyle = { fontSize: 30, family: 'Microsoft YaHei', align: 'center', valign: 'middle' } as const;

interface Form {
  /** Row of `cfg_geneinjection`. */
  readonly geneEffectId: string;
  /** True if this is only a preview. */
  readonly isMutation?: boolean;
}

/** Reveals a hero's mutated form by bringing it out of the dark. */
export class GeneUnlockShowHeros extends UIPanel<GeneUnlockShowHeroUI> {
  static readonly _name = 'GeneUnlockShowUIView';
  static readonly ress = GeneUnlockShowHeroUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  /**
   * True once the fade to black has finished in this show.
   */
  private isDark = false;
  /**
   * Set when the models of a full reveal have loaded and been halted. Undefined means that the
   * fade must not start the reveal yet.
   */
  private models: readonly AnimModelCtrl[] | undefined;
  /**
   * Empty for a preview or a row without a camera animation; the title then enters without waiting
   * for one.
   */
  private camera = '';
  private form = '';
  /** Incremented on every show, so that late callbacks from an earlier one can be ignored. */
  private turn = 0;

  override afterInit(): void {
    this.ui = new GeneUnlockShowHeroUI();
    EngineUtil.bindClickEvent(this.ui.btn_close, () => m.gene_m.hideHerosPopup());
  }

  override afterShow(): void {
    const { black, mtitle, btn_close } = this.ui;
    this.turn++;
    this.isDark = false;
    this.models = undefined;
    this.camera = '';
    mtitle.visible = false;
    btn_close.visible = false;
    this.display?.show();
    Tween.clearAll(black);
    black.alpha = 0;
    const { turn } = this;
    Tween.to(black, { alpha: 1 }, FADE_MS, null, () => {
      if (turn !== this.turn) return;
      this.isDark = true;
      // The models were ready first, so the end of the fade starts the reveal. If they are still
      // loading, their own callback does it.
      if (this.models) this.ready();
    });
  }

  override afterHide(): void {
    // Hiding also invalidates callbacks still under way, so a model that loads late cannot start a
    // reveal on a closed popup.
    this.turn++;
    Tween.clearAll(this.ui.black);
    this.display?.hide();
    m.gene_m.onShowEnded();
    // Give the 3D display back to the gene page.
    m.uiMgr.shownUI(GenePage.injection)?.onUpdateUI({});
  }

  override onUpdateUI({ geneEffectId, isMutation = false }: Form): void {
    const row = m.st.table.cfg_geneinjection.row(geneEffectId);
    if (!row || !this.isShow()) return;
    this.form = geneEffectId;
    this.showTitle(row.name);
    // The names are separated by commas: 'a,b' gives ['a', 'b']. A preview plays just the last
    // one, while a full reveal hands over the whole list.
    const animations = row.unlock_ac ? String(row.unlock_ac).split(',') : [];
    const urls = modelsOf(row);
    const { turn } = this;
    if (isMutation) {
      this.display?.showModel(urls, animations.at(-1), () => {
        if (turn === this.turn) this.display?.showGeneEffect(geneEffectId);
      });
      // Waits for neither the fade nor the models. After a fresh show `models` is still undefined,
      // so `ready` has none to set moving.
      this.ready();
      return;
    }
    this.camera = String(row.camera ?? '');
    this.display?.showModel(urls, animations, (models) => {
      if (turn !== this.turn) return;
      this.display?.showGeneEffect(geneEffectId, true);
      // The display adds them to its scene right after this call.
      queueMicrotask(() => {
        if (turn !== this.turn) return;
        // Halted until `ready` releases them, so that their animation does not run on while the
        // screen is still fading.
        setMoving(models, false);
        this.models = models;
        if (this.isDark) this.ready();
      });
    });
  }

  private get display(): UID3ModelShowComp | undefined {
    return this.ui.render.getComponent(UID3ModelShowComp);
  }

  private ready(): void {
    const { turn, camera } = this;
    this.display?.showBgEffect(this.form, () => {
      if (turn !== this.turn) return;
      setMoving(this.models ?? [], true);
      // The popup may be closed during the camera animation, so the turn is checked again before
      // the title enters.
      if (camera) this.display?.playCameraAnimation(camera, () => turn === this.turn && this.enter());
      else this.enter();
    });
  }

  private showTitle(name: string): void {
    // 'Wolf-Frost' is shown as a white 'Wolf-' followed by a coloured 'Frost'. A name without a
    // hyphen stays white throughout.
    const [first = '', second] = name.split('-');
    const html = childrenOf(this.ui.mtitle).div;
    set(html.style, titleStyle);
    html.innerHTML =
      RichTextUtil.HtmlDivFont(second === undefined ? first : `${first}-`, '#FFFFFF', false, titleStyle.fontSize) +
      (second === undefined ? '' : RichTextUtil.HtmlDivFont(second, TITLE_COLOR, false, titleStyle.fontSize));
  }

  /** Slides the title in from above and the button from below. */
  private enter(): void {
    const { mtitle, btn_close } = this.ui;
    const { disHeight } = m.uiMgr;
    for (const [node, from] of [
      [mtitle, -mtitle.height],
      [btn_close, disHeight + btn_close.height],
    ] as const) {
      Tween.clearAll(node);
      node.visible = true;
      // `from` is the starting point and the node's own y the target. A title 80 high starts at
      // -80, just above the screen; a button 60 high on a screen of 1280 starts at 1340, below it.
      Tween.from(node, { y: from }, ENTRANCE_MS, Ease.backOut);
    }
  }
}

/** Returns the form's models, or the hero's own if it has none. */
function modelsOf({ prefab, hero_id }: Tables['cfg_geneinjection']): readonly string[] {
  // `prefab` may be a list, a single name or empty; all three become a list here.
  const names = Array.isArray(prefab) ? prefab : prefab ? [prefab] : [];
  if (names.length > 0) return names.map((name) => `d3Res/d3Models/${name}.lh`);
  const url = m.st.GetHeroModelRes(hero_id);
  return url ? [url] : [];
}

function setMoving(models: readonly AnimModelCtrl[], moves: boolean): void {
  for (const model of models) {
    // A model without an animator is skipped entirely, so it stays active and visible to the
    // display as it was.
    if (!model.animator) continue;
    model.active = moves;
    model.animator.enabled = moves;
  }
}
