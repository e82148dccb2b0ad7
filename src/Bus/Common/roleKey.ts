/**
 * Returns the key of an entry in the browser's storage that belongs to the player's role. Several players may share a
 * phone, and a player may have roles on several servers.
 */
export const roleKey = (name: string): string => `${name}${m.YMain.plyId}${m.YMain.gameServerIP}`;
