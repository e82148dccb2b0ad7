/*
 * Builds a gene's tip on the shared panel: header, attributes from the level and star rows, skill
 * or description, matching genes and a closing line. The helpers queue their rows directly on the
 * panel and return nothing, so the order in which they are called matters. The caller's
 * `extraStep` runs synchronously just before `buildView`, so what it queues is laid out with the
 * rest.
 */
import { geneFrame } from '#src/Bus/Common/geneLook';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { rareFrameSrc } from '#src/config/quality';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import type { DetailsView } from './DetailsView';

const VALUE = '#7bcc25';
const ACTIVE = 1;
const inGreen = (words: string | number): string => `[color='${VALUE}']${words}[-]`;

export async function geneDetails(
  panel: DetailsView,
  gene: Tables['cfg_gene'],
  star = 0,
  level = 0,
  extraStep?: (() => void) | null,
): Promise<DetailsView> {
  // Star 0 skips the lookup. A missing row both drops the star attributes and selects the other
  // closing text.
  const starRow = star ? m.st.table.cfg_genefuse.row(star) : undefined;
  const levelRow = m.st.table.cfg_genelv.row(level);
  queueHead(panel, gene, star, level, levelRow);

  const attributes = (caption: number, row?: { readonly attribute?: Parameters<typeof panel.attributeParse>[0] }) => {
    if (!row?.attribute) return;
    panel.clipQueue(panel.comp_TextBox(text(caption), panel.attributeParse(row.attribute)), undefined, true);
  };
  attributes(LanguageId.EQU_GENE_LEVEL, levelRow);
  attributes(LanguageId.EQU_GENE_STAR, starRow);
  panel.clipQueue(panel.comp_TextBox(text(LanguageId.EQU_GENE_DES)));
  queueSkill(panel, gene, star, level);
  queueMatches(panel, gene);

  const last = panel.clipQueue(
    panel.comp_RichText(text(starRow ? LanguageId.GENE_GRADE : LanguageId.GENE_GRADE_NONE)),
    undefined,
    Boolean(extraStep),
  );
  last.x = 11;
  extraStep?.();
  return panel.buildView();
}

function queueHead(
  panel: DetailsView,
  { icon, name, role_limit }: Tables['cfg_gene'],
  star: number,
  level: number,
  levelRow?: Tables['cfg_genelv'],
): void {
  // Without a level row, or with a quality that has no frame, the frame of quality 1 decides the
  // band.
  const quality = (levelRow && rareFrameSrc[levelRow.quality]) || rareFrameSrc[1]!;
  const wearer = role_limit ? m.st.GetHeroData(role_limit)?.name : text(LanguageId.GENE_COMMON);
  const head = panel.comp_Head({
    frame: geneFrame(level),
    band: quality.replace('.png', '_bg.png'),
    frameSize: [92, 110],
    icon,
    name: `${text(LanguageId.COM_GRADE, level)}·${name}`,
    nameColor: '#ffffff',
    type: text(LanguageId.GENE_LIMIT_JOB) + (wearer ?? ''),
    condition: text(LanguageId.GENE_LIMIT_LV, levelRow?.hero_lv ?? 0),
    stars: star,
  });
  panel.compsQueue(head);
}

/** Queues the description of the gene's skill at this level, or else of the gene itself. */
function queueSkill(panel: DetailsView, gene: Tables['cfg_gene'], star: number, level: number): void {
  const add = (markup: string, line = false): void => {
    panel.clipQueue(panel.comp_RichText(markup, 10), undefined, line).pos(11, 0).width = 407;
  };
  const [skillId, skillStar] = m.st.GetGeneSkill(gene.id, star) ?? [];
  if (!skillId) {
    add(String(RichTextUtil.convertTable(gene.dec || text(LanguageId.COM_NODES))));
    return;
  }
  const skill = m.st.getSkillItem(skillId);
  // A skill id without a config row gets the default text, and the rows below are skipped.
  add(skill ? RichTextUtil.convertSkillDesByLv(skill.desc, level, skillStar) : text(LanguageId.COM_NODES));
  if (!skill) return;
  // The first piece is the caption and the rest are indexed from 0 by `skill_type`: in "C,A,B",
  // type 1 picks B.
  const [caption = '', ...types] = text(LanguageId.GENE_SKILL_TYPE).split(',');
  add(`${caption}: ${inGreen(types[skill.skill_type] ?? '')}`, true);
  // The cooldown row needs type 1 and a cooldown other than 0. The energy cost shares that row, so
  // it is left out along with it.
  if (skill.skill_type !== ACTIVE || !skill.cd) return;
  const cost = skill.cost?.[1] ? `<br/>能量消耗:${inGreen(skill.cost[1])}` : '';
  add(`冷却时间: ${inGreen(skill.cd)}秒${cost}`, true);
}

/** Queues the genes that match this one, two per row. */
function queueMatches(panel: DetailsView, { match }: Tables['cfg_gene']): void {
  if (!Array.isArray(match) || match.length === 0) return;
  panel.clipQueue(panel.comp_TextBox(text(LanguageId.EQU_GENE_MATCH)));
  const cells = match.map((entry) => {
    // An entry is either a bare id or a list of id, star and level: a bare 5 gives id 5 with star
    // and level undefined.
    const [id, star, level] = (Array.isArray(entry) ? entry : [entry]).map(Number);
    return panel.comp_item_gene([id!, star, level], true).scale(0.8);
  });
  panel.queueInLines(cells, 2, cells[0]!.width);
}
