import { tactics } from '../../tactics';
import { badge } from '../badges';

export default Object.fromEntries(tactics.map(({ art: [name, sign, tone] }) => [name, badge(sign, tone, 128)]));
