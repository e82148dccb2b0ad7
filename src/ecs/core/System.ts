import type { ECSWorld } from './ECSWorld';

/**
 * Runs over one kind of entities. It listens to the world's ticks or frames by itself
 * and does nothing while the world has it disabled.
 */
export interface System<Args extends unknown[] = []> {
  enable: boolean;
  onRegister?(...args: Args): void;
  onEnable?(): void;
  onDisable?(): void;
  onDes?(): void;
  onStart?(): void;
}

export interface SystemClass<Args extends unknown[] = never, Instance extends System<Args> = System<Args>> {
  readonly _name: string;
  new (world: ECSWorld): Instance;
}
