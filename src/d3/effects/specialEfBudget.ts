/*
 * Passes on the budget functions for special effects and fills a config from general settings 6
 * and 7, where a missing value counts as 0 and seconds become milliseconds.
 */
import type { SpecialEfConfig } from '#src/battle/rules/SpecialEfConfig';

export {
  checkCanPlaySpecialEf,
  coolDownSpecialEfCd,
  type SpecialEfConfig,
  useSpecialEfPlayTime,
} from '#src/battle/rules/SpecialEfConfig';

export function resetSpecialEfConfig(config: SpecialEfConfig): void {
  const settingOf = (id: string): number => Number(m.st.generalCfgItem(id)?.value) || 0;
  config.max_sef_time = config.now_sef_time = settingOf('6');
  config.sef_cd = settingOf('7') * 1000;
  config.sef_now_cd = 0;
}
