import type { Box, Label } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { LanguageId } from '#src/config/LanguageId';
import { cellsOf } from '#src/ui/cells';
import { type CellList, childrenOf, type NodeWith } from '#src/ui/children';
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
import { bindSteps } from './steps';
import { UpgradePanel } from './UpgradePanel';

declare global {
  interface Views {
    FashionPopup: FashionPopup;
  }
}

const WINDOW_WIDTH = 660;

/** Shows outfit bonuses and unlocks dyes and levels, with one panel for each `popupType`. */
export class FashionPopup extends UIPanel<FashionPopupUI> {
  static readonly _name = FASHION_POPUP;
  static readonly ress = [...FashionPopupUI.ress, ...outfitFiles];
  static readonly type = FashionPopupType;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  private panels: readonly (readonly [
    type: FashionPopupType,
    panel: NodeWith<{ scalePopView: Box }>,
    draw: () => void,
  ])[] = [];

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
    const { _list_fashion_attrs: fashionTotals, _list_color_attrs: dyeTotals } = childrenOf(panel_attrs);
    const footprintTotals = childrenOf(panel_attrs_FootPrint)._list_fashion_attrs;
    for (const list of [fashionTotals, footprintTotals]) bindTotals(list);
    cellsOf(dyeTotals, {
      draw: (cell, entry: AttributeEntry) => {
        [cell._color_attrs_name.text, cell._color_attrs.text] = attributeText(entry);
      },
    });
    this.panels = [
      [
        FashionPopupType.attr,
        panel_attrs,
        () => {
          fashionTotals.array = m.fashion_m.getRoleAllFashionAttr();
          dyeTotals.array = m.fashion_m.getRoleAllColorAttr();
          this.ui.txt_noFashion.visible = fashionTotals.array.length === 0;
          this.ui.txt_noDye.visible = dyeTotals.array.length === 0;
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
          this.ui.txt_noFootprint.visible = footprintTotals.array.length === 0;
        },
      ],
      [FashionPopupType.upgrade_FootPrint, panel_upgrade_FootPrint, () => footprint.draw()],
    ];
    for (const [, panel] of this.panels) popUpOf(childrenOf(panel).scalePopView, () => this.onHide());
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

  private dyePanel(panel: FashionPopupUI['panel_color']): () => void {
    const { _costList: costs, _submitBtn: button, _label_full: full, _arrow_color, swatch, color } = childrenOf(panel);
    const steps = bindSteps(childrenOf(panel), _arrow_color);
    bindCosts(costs);
    // The popup closes at once; the page shows the outcome.
    EngineUtil.bindClickEvent(button, () => {
      void m.fashion_m.ActiveColor();
      this.onHide();
    });
    return () => {
      const { curFid, curColorIndex } = m.fashion_m;
      const dye = dyesOf(curFid)[curColorIndex];
      const attributes = m.fashion_m.getColorAttrData() ?? [];
      const canUnlock = attributes.length > 0;
      swatch.skin = dye?.icon ?? '';
      color.text = dye?.name ?? '';
      steps.show(attributes, canUnlock);
      const cost = m.fashion_m.getCurColorCost();
      costs.array = cost;
      const pitch = costs.cellWidth + costs.spaceX;
      costs.x = (WINDOW_WIDTH - cost.length * pitch + costs.spaceX) / 2;
      full.visible = !canUnlock;
      button.gray = !canUnlock;
      const words = canUnlock ? LanguageId.FASHION_SUBMIT_DYE : LanguageId.FASHION_FULL_LEVEL;
      childrenOf(button).label.text = m.st.getLanguage(words);
    };
  }
}

function bindTotals(list: CellList<{ _fashion_attrs_name: Label; _fashion_attrs: Label }>): void {
  cellsOf(list, {
    draw: (cell, entry: AttributeEntry) => {
      [cell._fashion_attrs_name.text, cell._fashion_attrs.text] = attributeText(entry);
    },
  });
}

function wardrobePanel(panel: FashionPopupUI['panel_attrs_ward']): () => void {
  const { _list_wardrobe_attrs: list, _title } = childrenOf(panel);
  bindTotals(list);
  return () => {
    const { fashion_m } = m;
    const owned = fashion_m.getCurRoleActivedFashionNum();
    const total = fashion_m.getCurRoleAllFashionNum();
    const reached = fashion_m.getRoleAllWardrobeAttr();
    list.array = reached.length > 0 ? reached : fashion_m.getInitWardrobeAttr();
    list.gray = reached.length === 0;
    _title.text = `(${owned}/${total})`;
    _title.color = owned >= total ? ColorConst.COLOR_GREEN : ColorConst.COLOR_RED;
  };
}
