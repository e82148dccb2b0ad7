/*
 * Shows the shared season board with the caption for the season's dates.
 */
import { SeasonBoard } from './SeasonBoard';

export default <SeasonBoard dates="赛季时间：" />;
