import { lairMap } from './lair';

/** The gap in the outer wall where guilds stop their bosses. Everybody stands as in a boss's den. */
export const breachMap = { ...lairMap, mapId: 411101 };
