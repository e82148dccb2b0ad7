/*
 * Passes the talent grades on as table rows.
 */
import { grades } from '#content/features/talents';

/**
 * The spread makes a new array, so the table does not share the list itself.
 */
export default [...grades] satisfies Tables['cfg_talentGrade'][];
