import { recipes } from '../recipes';

export default [...recipes] satisfies Tables['cfg_compound'][];
