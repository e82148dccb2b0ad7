/** How many full-screen stunts a fight may show. */
export interface SpecialEfConfig {
  /** Whether this kind of fight shows them at all. */
  canShow?: boolean;
  /** A negative value means no limit. */
  max_sef_time: number;
  /** Number of stunts left. */
  now_sef_time: number;
  /** Cooldown between two stunts in milliseconds. `sef_now_cd` is the time remaining. */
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
