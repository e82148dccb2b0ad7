/**
 * Result code of a request that would use up something valuable. Its text is a question to the player, who can agree:
 * the request is then sent again with its field `agreed`.
 */
export const NEEDS_CONSENT = 81;
