import gameModules from '#data/gameModules.json';
import { moduleInjector } from '#src/framework/app/inject';
import type { ModuleClass } from '#src/framework/app/Module';

/** The game program. It adds its managers to the application object of the boot program. */
export class AppMain {
  async startUp(): Promise<void> {
    this.loadModules();
    await app.boot();
    ELog.i('启动成功');
  }

  /** Loads the managers in list order, which they rely on. */
  loadModules(): void {
    const built = new Map(moduleInjector.providers.map((type) => [(type as ModuleClass)._name, type as ModuleClass]));
    const missing: string[] = [];
    for (const name of [...gameModules.fixed, ...gameModules.injected, ...gameModules.last]) {
      const type = built.get(name);
      if (type) app.loadModule(type);
      else missing.push(name);
    }
    if (missing.length > 0) ELog.e(`managers without a class: ${missing.join(' ')}`);
  }
}
