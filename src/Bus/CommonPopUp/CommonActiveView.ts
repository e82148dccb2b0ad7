/*
 * Shows a newly gained mecha with its name, attributes and 3D model under an animated title. The
 * config row is looked up by id, and for another type or an id of 0 nothing is filled in. The OK
 * button and the background both close the view, and closing it can lead on to the view that ends
 * a composition.
 */
import { Ease, set, Tween } from '#engine';
import { hover } from '#src/Bus/Common/hover';
import { UID3ModelShowComp } from '#src/Bus/Common/UID3ModelShowComp';
import { rareTextSrc } from '#src/config/quality';
import type { RecordOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { CommonActiveViewUI } from '#src/ui/scenes/CommonPopUp/CommonActiveViewUI';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { ActivePopType } from './popUpTypes';

declare global {
  interface Views {
    CommonActiveView: CommonActiveView;
  }
}

const TITLE = 'uiRes/Fashion/fclip_fashion_01.png';
const TITLE_Y = 150;
const ATTRIBUTES_IN_LINE = 2;
const COMPOSE = 'ComposeUIView';
const COMPOSED = 'ComposeFinishedUIView';

interface Unlocked {
  readonly type: ActivePopType;
  readonly id: number;
}

/** Celebrates the first time the player gets a mecha. */
export class CommonActiveView extends UIPanel<CommonActiveViewUI> {
  static readonly _name = 'CommonActiveView';
  static readonly ress = CommonActiveViewUI.ress;
  override layerType = LayerType.TipsUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new CommonActiveViewUI();
    EngineUtil.bindClickEvent(this.ui.btn_ok, this.onHide, this);
    EngineUtil.bindClickEvent(this.ui.img_bg, this.onHide, this);
  }

  override afterShow(): void {
    const { img_rays, img_title } = this.ui;
    D2TweenEffectUtil.spinTween(img_rays, 0, 14_000);
    // The tween starts from the node's current values, so the start state has to be set first:
    // transparent and 80 above its place, which is y 70. It then drops to y 150 while it fades in.
    set(img_title, { alpha: 0, y: TITLE_Y - 80 });
    Tween.to(img_title, { alpha: 1, y: TITLE_Y }, 350, Ease.backOut, null, 0, true);
  }

  override onUpdateUI({ type, id }: Unlocked = { type: ActivePopType.NULL, id: 0 }): void {
    const row = type === ActivePopType.MECHA && id ? m.st.getEquipItem(id) : undefined;
    if (!row) return;
    const { img_title, txt_name, list_attr } = this.ui;
    img_title.skin = TITLE;
    txt_name.text = row.name;
    // A rarity without a colour of its own falls back to the colour of rarity 1.
    txt_name.color = rareTextSrc[row.rare] ?? rareTextSrc[1]!;
    // Turns pairs of attribute id and value into cells: a value of 50 is shown as " +50". An
    // unknown attribute keeps its value but gets an empty name.
    list_attr.array = (row.base_attribute ?? []).map(
      ([attribute, value]): RecordOf<typeof list_attr> => ({
        name: m.st.getAttrDataById(attribute)?.display_name ?? '',
        add: ` +${value}`,
      }),
    );
    EngineUtil.resetListWidth(list_attr.array.length, list_attr, ATTRIBUTES_IN_LINE);
    const model = row.mode && m.st.getModelRes(row.mode);
    this.display?.show({ hasGlow: false });
    // A row without a model still shows its name and attributes.
    if (model) this.display?.showModel(model, null, hover);
  }

  /**
   * Stops the tweens on the rays and hides the model, since neither is needed once the view is
   * gone. The finished view opens only if the compose view is still showing at this moment.
   */
  override afterHide(): void {
    Tween.clearAll(this.ui.img_rays);
    this.display?.hide();
    if (m.uiMgr.isShowing(COMPOSE)) void m.uiMgr.showUI(COMPOSED);
  }

  private get display(): UID3ModelShowComp | undefined {
    return this.ui.hero_show_box.getComponent(UID3ModelShowComp);
  }
}
