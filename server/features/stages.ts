/** The chapters of the main line. */
import { handle } from '../game/handlers';
import { isFunctionOpen } from './functions';
import { currentStage } from './stageProgress';

const FIELD = 380101;

/** Without a stage the client stays in the city. */
handle(10040001, (player) => ({
  customs_id: isFunctionOpen(player, FIELD) ? (currentStage(player)?.id ?? 0) : 0,
}));
