import { lookRows } from '#content/honours';

export default lookRows;
