/*
 * Copies the shared recipe list into a fresh array of rows.
 */
import { recipes } from '#content/features/recipes';

export default [...recipes] satisfies Tables['cfg_compound'][];
