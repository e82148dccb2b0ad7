/*
 * Shows this season's ranking across the servers, using the shared Board.
 */
import { Board } from './parts';

export default <Board dates="赛季时间：" rule="所有服务器共同排名，奖励与本服排名分开发放" />;
