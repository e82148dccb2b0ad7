import type { ECSWorld } from './ECSWorld';

/**
 * Processes one kind of entity. It subscribes to the world's ticks or frames itself, and does nothing while disabled.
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
