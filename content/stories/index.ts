import type { StoryGraph, Tracks } from '#src/story/graph';
import { awakening } from './awakening';
import { cityGate, tracks as gateTracks } from './cityGate';
import { drops, tracks as fightTracks, firstFight } from './firstFight';

/** By `config_name` of `cfg_story`. */
export const stories: Readonly<Record<string, StoryGraph>> = { awakening, firstFight, cityGate };

export const cameraTracks: Tracks = { ...fightTracks, ...gateTracks };
export const objectTracks: Tracks = drops;
