/** Boards, races on them, and the rating list. */
import './boards';
import './rating';
import './rush';

export { addBoard } from './boards';
