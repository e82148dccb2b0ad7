import type { InstanceBossWorldRow } from './instanceBossWorld';
import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_instanceBossRadiation: InstanceBossRadiationRow;
  }
}

/** A boss of the radiation jungle. */
export type InstanceBossRadiationRow = Row<
  'cfg_instanceBossRadiation',
  Omit<InstanceBossWorldRow, 'sort'> & {
    /** Name of the part of the jungle where it lives. */
    sort: string;
    /** Radiation that a nearby player gains per second. */
    radiation_add?: number;
    broadcast?: number;
  }
>;
