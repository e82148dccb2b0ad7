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

export function checkCanPlaySpecialEf(config: SpecialEfConfig | null | undefined): config is SpecialEfConfig {
  return !!config && config.max_sef_time !== 0 && config.now_sef_time !== 0 && config.sef_now_cd <= 0;
}

export function useSpecialEfPlayTime(config: SpecialEfConfig): void {
  if (config.now_sef_time > 0) config.now_sef_time--;
  if (config.sef_cd > 0) config.sef_now_cd = config.sef_cd;
}

export function coolDownSpecialEfCd(config: SpecialEfConfig, ms: number): void {
  if (config.sef_now_cd > 0 && ms > 0) config.sef_now_cd -= ms;
}
