import { titleRows } from '../honours';

export default titleRows;
