/*
 * Fills a tip with a title: first its effect or picture, then boxes for the two kinds of bonuses
 * and for its sources. An unknown id returns undefined before the panel is touched.
 */
import { services } from '#engine';
import { LanguageId } from '#src/config/LanguageId';
import type { Lines } from './DetailNodes';
import type { DetailsView } from './DetailsView';

/** Fills the panel with a title's image, bonuses and sources. */
export async function epithetDetails(panel: DetailsView, titleId: number): Promise<DetailsView | undefined> {
  const title = m.st.table.cfg_title.row(titleId);
  if (!title) return undefined;
  const { title_ue_id, title_path, activation_attributes, wear_attributes, title_access = '' } = title;
  // Only a title without an effect has to wait, for its picture to load before the image component
  // is made.
  if (!title_ue_id) await panel.whileOpen(new Promise((done) => services.pictures.load(title_path, done)));
  panel.clipQueue(title_ue_id ? panel.comp_Epithet_Eff(title_ue_id) : panel.comp_Image(title_path), undefined, true);
  // The third value is passed on as the last argument of `clipQueue`.
  const boxes: readonly [caption: number, lines: Lines, line: boolean][] = [
    [LanguageId.EQU_EPITHET_ACTIVATED, panel.attributeParse(activation_attributes), true],
    [LanguageId.EQU_EPITHET_WEAR, panel.attributeParse(wear_attributes), true],
    [LanguageId.EQU_ACESS, title_access.split(/[,，]/), false],
  ];
  for (const [caption, lines, line] of boxes) {
    panel.clipQueue(panel.comp_TextBox(m.st.getLanguage(caption), lines), undefined, line);
  }
  return panel.buildView();
}
