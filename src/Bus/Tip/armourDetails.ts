/*
 * Builds the tip of one armour part by queueing rows on the shared panel and then laying them out
 * with `buildView`. Both config rows are looked up first, so an unknown part returns undefined
 * before anything is queued.
 */
import { LanguageId } from '#src/config/LanguageId';
import { queueAccess } from './access';
import type { DetailsView } from './DetailsView';
import { priceText } from './prices';

/** Fills the panel with the details of a booster armour part. */
export async function armourDetails(panel: DetailsView, partId: number): Promise<DetailsView | undefined> {
  const item = m.st.GetItemData(partId);
  const part = m.st.table.cfg_armorEquip.row(partId);
  if (!item || !part) return undefined;
  panel.compsQueue(panel.comp_ArmorEquipBox(partId));
  if (part.attribute) {
    const lines = part.attribute.flatMap(([id, value]) => {
      const name = m.st.getAttrDataById(id)?.display_name;
      return name ? [`${name}: ${value}`] : [];
    });
    panel.clipQueue(panel.comp_TextBox('属性', lines));
  }
  queueAccess(panel, item);
  // The text is split at commas: the first piece is shown for an item without a price, and the
  // second goes before the price.
  const [unsold = '', sellLabel = ''] = m.st.getLanguage(LanguageId.COM_SELL).split(',');
  panel.compsQueue(panel.comp_RichText(item.price ? sellLabel + priceText(item.price) : unsold)).x = 22;
  return panel.buildView();
}
