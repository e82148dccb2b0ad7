import type { Draft, Pt_BaseGene, Pt_BaseGoods } from '../../../../src/proto';
import type { Player } from '../../../game/Player';
import type { Gift } from '../../bag/gifts';
import type { BossTeam } from '../SharedBoss';
import type { Stay } from './BossField';

/** What a player at a boss hears every second. */
export function secondMessage<Record>({ lair }: Stay, recordOf: (team: BossTeam) => Record) {
  const { owner, teams } = lair.boss;
  return {
    boss_info: lair.bossInfo,
    bel_role_info: owner && recordOf(owner),
    com_role_info: [...teams.values()].filter((team) => team !== owner).map(recordOf),
  };
}

interface Drops {
  readonly base_goods_list: Pt_BaseGoods[];
  readonly base_gene_list: Draft<Pt_BaseGene>[];
}

/** Both lists stay empty for whoever gets nothing. */
export function dropsMessage({ game }: Player, gift?: Gift): Drops {
  const { items = [], genes = [] } = gift ?? {};
  return {
    base_goods_list: items.map(([base_id, num]) => ({ base_id, num })),
    base_gene_list: genes.map(([base_id, star_rank, strg_rank]) => ({
      ...{ base_id, star_rank, strg_rank },
      limit_id: game.st.GetGeneItemData(base_id)?.role_limit ?? 0,
    })),
  };
}
