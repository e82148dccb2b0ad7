import { barrierBuffs } from '../../barrier';
import { icon } from '../icons';
import arena from './arena';

const medals = [1, 2, 3].map((place) => `lab_ranking_no${place}_badge` as const);

export default {
  ...Object.fromEntries(
    barrierBuffs.map(({ buff_icon = '', art: [sign, tone] }) => [buff_icon.replace('.png', ''), icon(sign, tone)]),
  ),
  btn_mystery_merchant: icon('hood', 'purple'),
  btn_buff: icon('upgrade', 'green'),
  btn_rank: icon('podium-winner', 'orange'),
  ...Object.fromEntries(medals.map((name) => [name, (arena as Record<string, (typeof arena)['img_vs']>)[name]!])),
};
