import { systemIcons } from '../systemIcons';

export default systemIcons;
