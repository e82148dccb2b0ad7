import { Code } from '#server/game/Refusal';
import { ArmorMsg, AssistMsg } from '#src/proto';

/** Questions that have no handler yet; an empty answer is true for a new player. Delete one when it gets its handler. */
const questions = new Set([AssistMsg.slots, ArmorMsg.REQ_ALL_ARMOR_INFO, ArmorMsg.REQ_ARMOR_BAG_INFO]);

/**
 * The answer to a request that no feature handles. Whoever asks for something to be done is refused, since success
 * would claim that it was.
 */
export function defaultAnswer(id: number): object {
  return questions.has(id) ? {} : { res: { result: Code.notOpen } };
}
