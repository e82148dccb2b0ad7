import type { DisplayNode, List } from '#engine';
import { untypedCellsOf } from '#src/Bus/Common/listCells';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { LanguageId } from '#src/config/LanguageId';
import { showSkin, showText } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { FashionPopupUI } from '#src/ui/scenes/Fashion/FashionPopupUI';
import { ColorConst } from '#src/ui/text/textColors';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { dyesOf } from './dyes';
import { FASHION_POPUP, FashionPopupType } from './fashionConst';
import { outfitFiles } from './OutfitPage';
import type { AttributeEntry } from './Outfits';
import { attributeText, bindCosts } from './outfitCells';
import { bindSteps, type StepLists } from './steps';
import { UpgradePanel } from './UpgradePanel';

declare global {
  interface Views {
    FashionPopup: FashionPopup;
  }
}

const WINDOW_WIDTH = 660;
/** From one cost to the next. */
const COST_PITCH = 200;

/** Tells what outfits give, and unlocks dyes and levels: one panel for each `popupType`. */
export class FashionPopup extends UIPanel<FashionPopupUI> {
  static readonly _name = FASHION_POPUP;
  static readonly ress = ['Scenes/Fashion/FashionPopup.scene', ...outfitFiles];
  static readonly type = FashionPopupType;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  private panels: readonly (readonly [type: FashionPopupType, panel: DisplayNode, draw: () => void])[] = [];

  override afterInit(): void {
    this.ui = new FashionPopupUI();
    const { panel_attrs, panel_color, panel_upgrade, panel_attrs_ward, panel_attrs_FootPrint } = this.ui;
    const { panel_upgrade_FootPrint } = this.ui;
    const fashion = new UpgradePanel(panel_upgrade, {
      outfits: () => m.fashion_m.fashions,
      chosenId: () => m.fashion_m.curFid,
      texts: {
        upgrade: LanguageId.FASHION_UPGRADE,
        full: LanguageId.FASHION_FULL_LEVEL,
        level: LanguageId.FASHION_LEVEL_PRO,
        next: LanguageId.FASHION_UPGRADE_DES_1,
      },
      upgrade: () => m.fashion_m.UpgradeFashion(),
    });
    const footprint = new UpgradePanel(panel_upgrade_FootPrint, {
      outfits: () => m.fashion_m.footprints,
      chosenId: () => m.fashion_m.curTid,
      texts: {
        upgrade: LanguageId.TRACK_UPGRADE,
        full: LanguageId.TRACK_FULL_LEVEL,
        level: LanguageId.TRACK_LEVEL_PRO,
        next: LanguageId.TRACK_UPGRADE_DES_1,
      },
      upgrade: () => m.fashion_m.UpgradeFootPrint(),
    });
    const fashionTotals = totalsIn(panel_attrs, '_list_fashion_attrs');
    const dyeTotals = totalsIn(panel_attrs, '_list_color_attrs');
    const footprintTotals = totalsIn(panel_attrs_FootPrint, '_list_fashion_attrs');
    this.panels = [
      [
        FashionPopupType.attr,
        panel_attrs,
        () => {
          fashionTotals.array = m.fashion_m.getRoleAllFashionAttr();
          dyeTotals.array = m.fashion_m.getRoleAllColorAttr();
        },
      ],
      [FashionPopupType.color, panel_color, this.dyePanel(panel_color)],
      [FashionPopupType.upgrade, panel_upgrade, () => fashion.draw()],
      [FashionPopupType.attr_ward, panel_attrs_ward, wardrobePanel(panel_attrs_ward)],
      [
        FashionPopupType.attr_FootPrint,
        panel_attrs_FootPrint,
        () => {
          footprintTotals.array = m.fashion_m.getRoleAllFootPrintAttr();
        },
      ],
      [FashionPopupType.upgrade_FootPrint, panel_upgrade_FootPrint, () => footprint.draw()],
    ];
    for (const [, panel] of this.panels) popUpOf(panel.getChildByName('scalePopView')!, () => this.onHide());
  }

  override afterShow(): void {
    this.onUpdateUI();
  }

  override onUpdateUI(): void {
    for (const [type, panel, draw] of this.panels) {
      panel.visible = type === m.fashion_m.popupType;
      if (panel.visible) draw();
    }
  }

  private dyePanel(panel: DisplayNode): () => void {
    const steps: StepLists = bindSteps(panel, '_arrow_color');
    const costs = panel.findDeep<List>('_costList')!;
    const button = panel.findDeep('_submitBtn')!;
    const full = panel.findDeep('_label_full')!;
    bindCosts(costs);
    // It closes at once: the page tells how it went.
    EngineUtil.bindClickEvent(button, () => {
      void m.fashion_m.ActiveColor();
      this.onHide();
    });
    return () => {
      const { curFid, curColorIndex } = m.fashion_m;
      const dye = dyesOf(curFid)[curColorIndex];
      const attributes = m.fashion_m.getColorAttrData() ?? [];
      const canUnlock = attributes.length > 0;
      showSkin(full.parent!, 'swatch', dye?.icon ?? '');
      showText(full.parent!, 'color', dye?.name ?? '');
      steps.show(attributes, canUnlock);
      const cost = m.fashion_m.getCurColorCost();
      costs.array = cost;
      costs.x = (WINDOW_WIDTH - cost.length * COST_PITCH + costs.spaceX) / 2;
      full.visible = !canUnlock;
      button.gray = !canUnlock;
      const words = canUnlock ? LanguageId.FASHION_SUBMIT_DYE : LanguageId.FASHION_FULL_LEVEL;
      showText(button, 'label', m.st.getLanguage(words));
    };
  }
}

function totalsIn(panel: DisplayNode, name: string): List {
  const list = panel.findDeep<List>(name)!;
  const kind = name.includes('color') ? 'color' : 'fashion';
  untypedCellsOf<AttributeEntry>(list, {
    draw: (cell, entry) => {
      const [label, value] = attributeText(entry);
      showText(cell, `_${kind}_attrs_name`, label);
      showText(cell, `_${kind}_attrs`, value);
    },
  });
  return list;
}

function wardrobePanel(panel: DisplayNode): () => void {
  const list = totalsIn(panel, '_list_wardrobe_attrs');
  return () => {
    const { fashion_m } = m;
    const owned = fashion_m.getCurRoleActivedFashionNum();
    const total = fashion_m.getCurRoleAllFashionNum();
    const reached = fashion_m.getRoleAllWardrobeAttr();
    list.array = reached.length > 0 ? reached : fashion_m.getInitWardrobeAttr();
    list.gray = reached.length === 0;
    const title = panel.findDeep('_title')!;
    showText(title.parent!, '_title', `(${owned}/${total})`);
    Object.assign(title, { color: owned >= total ? ColorConst.COLOR_GREEN : ColorConst.COLOR_RED });
  };
}
