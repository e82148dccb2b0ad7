import type { DisplayNode } from '#engine';
import { LanguageId } from '#src/config/LanguageId';
import type { DetailsView } from './DetailsView';
import { MAIN_ACTION } from './detailTypes';

/** Queues an item's sources as a text box, which it returns, and adds a button that lists links to them. */
export function queueAccess(
  panel: DetailsView,
  { id, access, acquire }: Tables['cfg_item'],
  followUp?: (() => void) | null,
): DisplayNode | undefined {
  const caption = m.st.getLanguage(LanguageId.EQU_ACESS);
  if (acquire) panel.insetButton = [[caption, () => panel.comp_Access(acquire, followUp, id), MAIN_ACTION]];
  return access ? panel.clipQueue(panel.comp_TextBox(caption, access.split(/[,，]/))) : undefined;
}
