import { titleRows } from '#content/honours';

export default titleRows;
