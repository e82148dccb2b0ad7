import { onTestFinished } from 'vitest';
import { runCallback, services, timer } from '#engine';
import { UILoadStateType } from '#src/ui/manager/ViewLoader';
import { override } from './testClient';

/** Decides what happens to files that are asked for together. */
export type Delivery = 'comes' | 'fails' | 'late';

/** The line over which a client gets its files. They are there already, so it only pretends that they are missing. */
export class TestFiles {
  /** Asked for each list of files that the page needs and doesn't have. */
  deliver: (files: string) => Delivery = () => 'comes';

  private readonly loaded = new Set<string>();
  private readonly missing = new Set<string>();
  private readonly viewsAtHome: ReadonlySet<string>;
  private late: (() => void)[] = [];

  constructor() {
    this.viewsAtHome = new Set(this.loadedViews);
    override({
      resMgr: {
        filterResUrls: (urls) => urls.filter((url) => !this.loaded.has(url)),
        loadAll: (urls, { complete, progress, error }) => {
          const list = [...new Set(urls)];
          const delivery = this.deliver(list.join());
          for (const url of list) this.missing.add(url);
          const arrive = async (): Promise<void> => {
            await Promise.resolve();
            for (const url of list) {
              if (delivery === 'fails') {
                runCallback(error, url);
                continue;
              }
              this.loaded.add(url);
              this.missing.delete(url);
            }
            runCallback(progress, [1, list.at(-1)]);
            timer.callLater(null, () => runCallback(complete, 1));
          };
          if (delivery === 'late') this.late.push(() => void arrive());
          else void arrive();
        },
      },
    });
    const { sceneFiles } = services;
    services.sceneFiles = { get: (path) => (this.missing.has(`${path}.scene`) ? undefined : sceneFiles.get(path)) };
    onTestFinished(() => {
      services.sceneFiles = sceneFiles;
    });
  }

  /** Leaves the page with the files that it had at the beginning. */
  forget(): void {
    this.loaded.clear();
    this.missing.clear();
    for (const view of this.loadedViews)
      if (!this.viewsAtHome.has(view) && !m.uiMgr.isShowing(view as ViewName)) m.uiMgr.destroyUIRes(view);
  }

  deliverLate(): void {
    for (const arrive of this.late.splice(0)) arrive();
  }

  private get loadedViews(): string[] {
    const views: Map<string, unknown> = Reflect.get(Reflect.get(m.uiMgr, 'registry'), 'classes');
    return [...views.keys()].filter((view) => m.uiMgr.isState(view as ViewName, UILoadStateType.LOADEND));
  }
}
