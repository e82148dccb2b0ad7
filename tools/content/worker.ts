/** A process that `parallel.ts` hands its jobs to. */
import { serialize } from 'node:v8';
import { keep, type Made } from './output';

const tasks = {
  sounds: async () => (await import('./sounds')).makeSound,
  models: async () => (await import('./models')).makeModel,
  portraits: async () => (await import('./portraits')).makePortrait,
  pictures: async () => (await import('./pictures')).makePicture,
  atlases: async () => (await import('./atlases')).makeAtlas,
  effects: async () => (await import('./effects')).makeEffect,
} satisfies Record<string, () => Promise<(name: string) => Promise<Made>>>;

/** The name of a step's file in this folder. */
export type Task = keyof typeof tasks;

process.on('message', async ([task, name, key]: [Task, string, string]) => {
  const make = await tasks[task]();
  keep(key, serialize(await make(name)));
  process.send?.('done');
});
