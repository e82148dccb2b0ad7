/*
 * Collects the graphs and tracks of the separate stories into records that are looked up by name.
 */
import type { StoryGraph, Tracks } from '#src/story/graph';
import { awakening } from './awakening';
import { cityGate, tracks as gateTracks } from './cityGate';
import { drops, tracks as fightTracks, firstFight } from './firstFight';
import { lastNight, tracks as signalTracks, theSignal } from './theSignal';

/** Stories by the `config_name` in `cfg_story`. */
export const stories: Readonly<Record<string, StoryGraph>> = { awakening, firstFight, cityGate, theSignal, lastNight };

/**
 * A later spread replaces an equal key, so track names must differ between stories.
 */
export const cameraTracks: Tracks = { ...fightTracks, ...gateTracks, ...signalTracks };
export const objectTracks: Tracks = drops;
