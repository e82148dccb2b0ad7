export * from './sources';
export type * from './types';
export { packPrefab, packRecolored, packScene, turn } from './write';
