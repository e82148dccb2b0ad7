/** A process that `parallel.ts` hands its jobs to. */
const tasks = {
  sound: async () => (await import('./sounds')).makeSound,
  model: async () => (await import('./models')).makeModel,
  portrait: async () => (await import('./portraits')).makePortrait,
  picture: async () => (await import('./pictures')).makePicture,
  atlas: async () => (await import('./atlases')).makeAtlas,
  effect: async () => (await import('./atlases')).makeEffect,
};

export type Task = keyof typeof tasks;

process.on('message', async ([task, name, key]: [Task, string, string?]) => {
  const make = await tasks[task]();
  await make(name, key ?? '');
  process.send?.('done');
});
