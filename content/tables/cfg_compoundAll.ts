import { recipeCategories } from '#content/recipes';

export default [...recipeCategories] satisfies Tables['cfg_compoundAll'][];
