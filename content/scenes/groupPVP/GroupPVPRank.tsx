/*
 * Shows this season's ranking on one server, using the shared Board.
 */
import { Board } from './parts';

export default <Board dates="赛季时间：" rule="赛季结束后，按本服排名通过邮件发放奖励" />;
