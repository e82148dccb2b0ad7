import type { DisplayNode } from './DisplayNode';
import { guarded } from './services';

const running = new Set<Script>();

/** Behaviour that hangs on a node. Its hooks run only while the node is on the stage. */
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

  /** Once, as soon as the node is on the stage; fields from the scene file are set. */
  onAwake(): void {}
  /** Each time the node comes onto the stage. */
  onEnable(): void {}
  /** Once, before the first `onUpdate`. */
  onStart(): void {}
  onUpdate(): void {}
  /** After the tweens of the frame. */
  onLateUpdate(): void {}
  /** Each time the node leaves the stage. */
  onDisable(): void {}
  onDestroy(): void {}

  /** Takes the script off its node for good. */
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
