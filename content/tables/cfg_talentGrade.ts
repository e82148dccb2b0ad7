import { grades } from '../talents';

export default [...grades] satisfies Tables['cfg_talentGrade'][];
