import { icon } from '../icons';
import { mainFrames } from '../mainFrames';
import { systemIcons } from '../systemIcons';

export default {
  ...systemIcons,
  ...mainFrames,
  icon_02: systemIcons.icon_sys_juese!,
  icon_expedition_currency: icon('compass', 'bronze', 64),
};
