import { Clock } from './Clock';
import type { ECSWorld } from './ECSWorld';
import type { Entity } from './Entity';
import { EntityKindUtil } from './EntityKindUtil';

/** Drives the world: called once for each displayed frame, while it runs. */
export abstract class Processer {
  world!: ECSWorld;
  isInited = false;
  /** Entities to destroy at the start of the next frame. */
  readonly invalidEntities: Entity[] = [];
  protected clock!: Clock;
  protected isRunning = false;

  init(world: ECSWorld): void {
    if (this.isInited) return;
    this.isInited = true;
    this.world = world;
    this.clock = new Clock().initialize();
  }

  onStart(): void {
    this.resume();
  }

  start(): void {
    this.resume();
  }

  /** Resumes the world, skipping the paused time. */
  resume(): void {
    if (this.isRunning) return;
    this.isRunning = true;
    this.clock.reset();
    this.listen();
  }

  pause(): void {
    this.isRunning = false;
    this.unlisten();
    this.clock.reset();
  }

  onStop(): void {
    this.isRunning = false;
  }

  destroyEntity(entity: Entity): void {
    EntityKindUtil.addEleToArr(this.invalidEntities, entity);
  }

  protected abstract listen(): void;
  protected abstract unlisten(): void;

  /** Runs one frame with as many ticks as are due. */
  protected runFrame(): void {
    if (!this.isRunning) return;
    this.destroyInvalidEntities();
    const { tickCount } = this.clock.update(this.clock.now);
    for (let i = 0; i < tickCount; i++) this.world.tick(this.clock.lastTickDelta);
    this.world.frame(this.clock.lastFrameDelta);
  }

  protected destroyInvalidEntities(): void {
    for (let entity = this.invalidEntities.pop(); entity; entity = this.invalidEntities.pop()) {
      this.world.destroyEntity(entity);
    }
  }
}
