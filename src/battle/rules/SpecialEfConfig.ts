/** How many full-screen stunts a fight may show. */
export interface SpecialEfConfig {
  /** The kind of fight shows them at all. */
  canShow?: boolean;
  /** Negative: no limit. */
  max_sef_time: number;
  /** Left. */
  now_sef_time: number;
  /** Milliseconds between two, and until the next. */
  sef_cd: number;
  sef_now_cd: number;
}
