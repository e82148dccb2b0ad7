import { recipes } from '#content/recipes';

export default [...recipes] satisfies Tables['cfg_compound'][];
