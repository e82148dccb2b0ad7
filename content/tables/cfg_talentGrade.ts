import { grades } from '#content/talents';

export default [...grades] satisfies Tables['cfg_talentGrade'][];
