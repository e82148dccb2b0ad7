/*
 * Shows the shared season board with the caption for last season's dates.
 */
import { SeasonBoard } from './SeasonBoard';

export default <SeasonBoard dates="上赛季时间：" />;
