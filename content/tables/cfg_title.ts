/*
 * Passes on the title rows, which are built together with the other honours.
 */
import { titleRows } from '#content/features/honours';

export default titleRows;
