import { models } from '../figures';
import { thingModels } from '../things';

/** Everything that can be photographed, by name. */
export const subjects: Readonly<Record<string, (name: string) => string>> = { ...models, ...thingModels };
