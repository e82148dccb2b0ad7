/*
 * Requests a hero's affinity bonuses from the server on each update and lists those above zero.
 * The list and the notice for an empty result are both cleared first and filled in from the reply.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import type { Id } from '#src/proto';
import { LayerType } from '#src/ui/layers/LayerType';
import { GeneAffineAttrPopViewUI } from '#src/ui/scenes/Gene/GeneAffineAttrPopViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { geneFiles } from './geneCells';
import { attribute } from './geneLook';

/** Shows a hero's total bonus from the affinity of all its slots. */
export class GeneAffineAttrPopView extends UIPanel<GeneAffineAttrPopViewUI> {
  static readonly _name = 'GeneAffineAttrPopView';
  static readonly ress = [...GeneAffineAttrPopViewUI.ress, ...geneFiles];
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new GeneAffineAttrPopViewUI();
    popUpOf(this.ui.popView, () => this.onHide());
  }

  override async onUpdateUI(hid: Id): Promise<void> {
    const { list_att, none_tips } = this.ui;
    // Clears the previous hero's bonuses, which would otherwise stay visible during the request.
    list_att.array = [];
    none_tips.visible = false;
    const reply = await m.gene_m.reqAffineAttr(hid);
    // Without a reply the list stays empty and the notice hidden, so a failed request doesn't look
    // like a hero without bonuses.
    if (!reply) return;
    // Values of 5 and 0 give one entry, and zeros alone bring up the notice.
    const gained = reply.aff_att_list.filter(({ att_value }) => att_value > 0);
    list_att.array = attribute(gained.map(({ att_id, att_value }) => [att_id, att_value] as const));
    none_tips.visible = gained.length === 0;
  }
}
