/** The gene book: one page for each class, and one for the genes that any class can use. */
import { groupBy } from 'es-toolkit';
import { giveItems } from '#server/features/bag/index';
import { ownedHeroes } from '#server/features/heroes/lineUp';
import { clearedStages } from '#server/features/stageProgress';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { GeneBookMsg } from '#src/proto';

const OWN_CLASSES = 1;
const ALL_CLASSES = 0;

const entered = keptState('genes.entered', (_: Player) => new Set<number>());

/** Returns the id of the last stage won plus one. A gene can be recorded if its stage id is lower. */
function progressOf(player: Player): number {
  const won = player.game.st.getMainline_arr()[clearedStages(player) - 1];
  return won ? won.id + 1 : 0;
}

handle(GeneBookMsg.info, (player, { type }) => {
  const own = new Set([ALL_CLASSES, ...ownedHeroes(player).map(({ classId }) => classId)]);
  const kinds = [...player.game.tables.cfg_gene.rows.values()];
  const pages = groupBy(kinds, ({ role_limit = ALL_CLASSES }) => role_limit);
  return {
    customs_id: progressOf(player),
    gene_list: Object.keys(pages)
      .map(Number)
      .filter((classId) => own.has(classId) === (type === OWN_CLASSES))
      .map((hero_id) => ({
        hero_id,
        yes_genes: pages[hero_id]!.map(({ id }) => id).filter((id) => entered(player).has(id)),
      })),
  };
});

handle(GeneBookMsg.record, (player, { gene_id }) => {
  const { instanceplot, awards = [] } = player.game.st.GetGeneItemData(gene_id) ?? refuse(Code.noSuchItem);
  if (!instanceplot || instanceplot >= progressOf(player)) refuse(Code.notOpen);
  if (entered(player).has(gene_id)) refuse(Code.alreadyClaimed);
  giveItems(player, awards);
  entered(player).add(gene_id);
});
