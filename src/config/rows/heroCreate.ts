import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_heroCreate: HeroCreateRow;
  }
}

/** Which classes the next hero can have. The id is the number of the hero. */
export type HeroCreateRow = Row<
  'cfg_heroCreate',
  {
    id: number;
    type: number;
    limit_id?: readonly (readonly number[])[];
    create_id?: readonly (readonly number[])[];
  }
>;
