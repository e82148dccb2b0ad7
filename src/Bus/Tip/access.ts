import type { DisplayNode } from '#engine';
import { LanguageId } from '#src/config/LanguageId';
import type { DetailsView } from './DetailsView';

/** Where an item can be had: as a text, which is answered, and as a button that opens the ways there. */
export function queueAccess(
  panel: DetailsView,
  { access, acquire }: Tables['cfg_item'],
  followUp?: (() => void) | null,
): DisplayNode | undefined {
  const caption = m.st.getLanguage(LanguageId.EQU_ACESS);
  if (acquire) panel.insetButton = [[caption, () => panel.comp_Access(acquire, followUp)]];
  return access ? panel.clipQueue(panel.comp_TextBox(caption, access.split(/[,，]/))) : undefined;
}
