/*
 * Merges the system icons and the main screen frames with a few extra badges and icons.
 */
import { badge } from '../badges';
import { icon } from '../icons';
import { mainFrames } from '../mainFrames';
import { systemIcons } from '../systemIcons';

/**
 * `mainFrames` is spread after the system icons and wins on equal keys. The `!` only quiets the
 * compiler: if `icon_sys_juese` were renamed, `icon_02` would become undefined.
 */
export default {
  ...systemIcons,
  nengliangshijiesuo: badge('padlock-open', 'gold'),
  nengliangshibeibao: badge('locked-box', 'purple'),
  ...mainFrames,
  icon_02: systemIcons.icon_sys_juese!,
  icon_expedition_currency: icon('compass', 'bronze', 64),
  icon_sys_zongmengongxian: icon('rosa-shield', 'gold', 64),
};
