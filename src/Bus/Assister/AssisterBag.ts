/*
 * Draws a head, a profession name and a fighting status for each hero that spareHeroes returns.
 * afterInit fixes how a cell is drawn, and onUpdateUI supplies the heroes, both when the page is
 * shown and when the assist module refreshes it.
 */
import { set } from '#engine';
import type { RoleRecord } from '#src/Bus/Role/RoleRecord';
import { cellsOf } from '#src/ui/cells';
import { LayerType } from '#src/ui/layers/LayerType';
import { AssisterBagUI } from '#src/ui/scenes/Assister/AssisterBagUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { spareHeroes } from './assistSlots';

declare global {
  interface Views {
    AssisterBag: AssisterBag;
  }
}

const fighting = { text: '已上阵', color: '#2CE402' };
const resting = { text: '未上阵', color: '#FD3F3F' };

/** Lists the heroes from the sixth on. */
export class AssisterBag extends UIPanel<AssisterBagUI> {
  static readonly _name = 'AssisterBag';
  static readonly ress = AssisterBagUI.ress;
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new AssisterBagUI();
    cellsOf(this.ui.list_role, {
      draw: ({ head, name, status }, { h_id, role_id }: RoleRecord) => {
        head.skin = m.st.GetHeroHeadRes(role_id) ?? '';
        name.text = m.st.getProfessionName(role_id);
        // isFighter answers false while the fighters are still unknown, so heroes read as resting
        // until the server has replied.
        set(status, m.assister_m.isFighter(h_id) ? fighting : resting);
      },
    });
  }

  override afterShow(): void {
    this.onUpdateUI();
  }

  override onUpdateUI(): void {
    const heroes = spareHeroes();
    const { list_role, txt_none } = this.ui;
    list_role.array = heroes;
    // With five heroes or fewer the slice is empty, and the notice appears.
    txt_none.visible = heroes.length === 0;
  }
}
