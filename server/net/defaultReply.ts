import { Code } from '#server/game/Refusal';

/**
 * The reply to a request that no feature handles. It is a refusal, since success would claim that something was done.
 */
export const defaultReply = (): object => ({ res: { result: Code.notOpen } });
