/*
 * Types the bloodlines in the global `Tables`. Their steps are separate rows in
 * `cfg_bloodstrengthen`, which carry a `blood_id`.
 */
import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_blood: BloodRow;
  }
}

/** A bloodline. */
export type BloodRow = Row<
  'cfg_blood',
  {
    id: number;
    blood_type: number;
    skill_id: number;
    blood_name: string;
    blood_detail?: string;
    blood_icon: string;
    sort?: number;
  }
>;
