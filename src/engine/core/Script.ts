import type { DisplayNode } from './DisplayNode';
import { guarded } from './services';

const running = new Set<Script>();

/** A behaviour attached to a node. Its hooks run only while the node is on the stage. */
export abstract class Script {
  owner!: DisplayNode;

  #isEnabled = true;
  #isAwake = false;
  #isStarted = false;
  #isRunning = false;

  get enabled(): boolean {
    return this.#isEnabled;
  }

  set enabled(enabled: boolean) {
    this.#isEnabled = enabled;
    if (this.owner) this.refresh();
  }

  /** Called once, when the node is first on the stage. Fields from the scene file are already set. */
  onAwake(): void {}
  /** Called each time the node is added to the stage. */
  onEnable(): void {}
  /** Called once, before the first `onUpdate`. */
  onStart(): void {}
  onUpdate(): void {}
  /** Called every frame after the tweens. */
  onLateUpdate(): void {}
  /** Called each time the node leaves the stage. */
  onDisable(): void {}
  onDestroy(): void {}

  /** Removes the script from its node permanently. */
  destroy(): void {
    this.owner.removeComponent(this);
  }

  /** Called by the owner when it comes onto the stage or leaves it. */
  refresh(): void {
    if (this.owner.displayedInStage && !this.#isAwake) {
      this.#isAwake = true;
      this.onAwake();
    }
    const runs = this.#isEnabled && this.owner.displayedInStage && this.owner.components.includes(this);
    if (runs === this.#isRunning) return;
    this.#isRunning = runs;
    if (runs) {
      running.add(this);
      this.onEnable();
    } else {
      running.delete(this);
      this.onDisable();
    }
  }

  static #each(hook: (script: Script) => void): void {
    for (const script of [...running]) if (script.#isRunning) guarded(() => hook(script));
  }

  static updateAll(): void {
    Script.#each((script) => {
      if (script.#isStarted) return;
      script.#isStarted = true;
      script.onStart();
    });
    Script.#each((script) => script.#isStarted && script.onUpdate());
  }

  static lateUpdateAll(): void {
    Script.#each((script) => script.#isStarted && script.onLateUpdate());
  }
}
