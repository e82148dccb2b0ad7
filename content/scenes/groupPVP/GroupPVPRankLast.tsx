/*
 * Shows last season's final cross-server ranking, using the shared Board.
 */
import { Board } from './parts';

export default <Board dates="上赛季时间：" rule="上赛季结束时的跨服排名" />;
