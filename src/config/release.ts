/**
 * Result code of a login whose page belongs to another release than the server. Its tables may have other prices, and
 * its row ids another meaning, so the player has to load the page anew.
 */
export const OTHER_RELEASE = 101;
