/*
 * Publishes the guild feature's box awards as table rows unchanged.
 */
import { boxAwards } from '#content/features/guild';

export default boxAwards satisfies Tables['cfg_sectBoxAward'][];
