import { lookRows } from '../honours';

export default lookRows;
