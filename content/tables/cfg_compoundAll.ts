import { recipeCategories } from '../recipes';

export default [...recipeCategories] satisfies Tables['cfg_compoundAll'][];
