import { ownLayerOf } from '#src/Bus/Common/LayerList';
import { type RunRating, rateRun } from './DungeonsExpRating';

type Layer = Tables['cfg_instanceBrushMonster'];

export const layerRow = (id: number): Layer | undefined => m.st.table.cfg_instanceBrushMonster.row(id);
export const layerRows = (): Layer[] => [...m.st.table.cfg_instanceBrushMonster.rows.values()];

/** Returns the layer of the current run. */
export const runLayer = (): Layer | undefined => layerRow(m.dungeons_exp_m.battle.id || 1);

export const rateCurrentRun = (): RunRating =>
  rateRun(runLayer()?.layer_timeexp ?? [], m.dungeons_exp_m.reward.kill_monster_num);

/** Returns the layer that matches the player's heroes. */
export const ownLayer = (): Layer | undefined => ownLayerOf(layerRows());
