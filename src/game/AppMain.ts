import gameModules from '#data/gameModules.json';
import { moduleInjector } from '#src/framework/app/inject';
import type { ModuleClass } from '#src/framework/app/Module';
import { prepareFights } from './fightFiles';

/** The game program. It adds its managers to the application object of the boot program. */
export class AppMain {
  async startUp(): Promise<void> {
    this.loadModules();
    prepareFights();
    await app.boot();
    ELog.i('启动成功');
  }

  /** Loads the managers in the order that some of them rely on. One that the order leaves out comes before the last. */
  loadModules(): void {
    const types = moduleInjector.providers as readonly ModuleClass[];
    const built = new Map(types.map((type) => [type._name ?? '', type]));
    const { fixed, injected, last } = gameModules;
    const ordered = new Set([...fixed, ...injected, ...last]);
    const others = [...built.keys()].filter((name) => !ordered.has(name));
    const missing: string[] = [];
    for (const name of [...fixed, ...injected, ...others, ...last]) {
      const type = built.get(name);
      if (type) app.loadModule(type);
      else missing.push(name);
    }
    if (missing.length > 0) ELog.e(`managers without a class: ${missing.join(' ')}`);
  }
}
