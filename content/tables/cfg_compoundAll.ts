/*
 * Copies the shared recipe categories into a fresh array of rows.
 */
import { recipeCategories } from '#content/features/recipes';

export default [...recipeCategories] satisfies Tables['cfg_compoundAll'][];
