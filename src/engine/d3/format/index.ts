export * from './sources';
export type * from './types';
export { packPrefab, packScene, turn } from './write';
