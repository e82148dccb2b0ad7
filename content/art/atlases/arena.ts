import { icon } from '../icons';

export default { icon_arena_01: icon('rank-3', 'gold', 64) };
