import { forEachAsync } from 'es-toolkit';
import { LoaderEvent, loader } from '#assets';
import type { Callback } from '#engine';
import { Module } from '../app/Module';
import { lastAccountName } from '../login/accounts';
import { FreeLoader } from './FreeLoader';
import { loadNeeded } from './needed';

declare global {
  interface Modules {
    manifest: Manifest;
  }
}

/** Groups that the start-up loads. */
export enum EGroup {
  common = 'common',
  config = 'config',
  fnt = 'fnt',
  shader = 'shader',
}

export interface ManifestFile {
  /** `keys`: names of resources, separated by commas. */
  readonly groups: readonly { readonly name: string; readonly keys: string }[];
  readonly resources: readonly { readonly name: string; readonly url: string }[];
}

const FILE = 'manifest.json';
const loadedAtStart: readonly string[] = Object.values(EGroup);
/** The main screen. */
const SCENE_GROUP = 'scene';
/** Files at a time. More would hold up those that the start-up requests meanwhile. */
const LANES = 4;

/** Defines the groups of files that are loaded together. */
export class Manifest extends Module {
  static override readonly _name = 'manifest';

  private readonly freeLoader = new FreeLoader();
  private groups: ReadonlyMap<string, readonly string[]> | undefined;

  override afterStart(): void {
    loader.on(LoaderEvent.RUNNING, this, this.updateEngineLoadCount);
  }

  override stop(): void {
    loader.off(LoaderEvent.RUNNING, this, this.updateEngineLoadCount);
  }

  loadManifest(done: () => void = () => {}): void {
    loadNeeded([FILE], done);
  }

  /** Loads the next groups while the game program starts, since the line is free and a slow device takes seconds for it. */
  async loadAhead(): Promise<void> {
    await loader.loadAhead(FILE);
    // A new player sees a story first.
    const groups = lastAccountName() ? [...loadedAtStart, SCENE_GROUP] : loadedAtStart;
    const urls = groups.flatMap((name) => this.getGroupUrls(name));
    await forEachAsync(urls, (url) => loader.loadAhead(url).then(() => {}), { concurrency: LANES });
  }

  loadGroup(name: string, done?: Callback): void {
    m.resMgr.load(this.getGroupUrls(name), done);
  }

  /** Returns the group's urls in the manifest's order. */
  getGroupUrls(name: string): readonly string[] {
    return this.groupMap.get(name) ?? [];
  }

  /** Passes all group names to `order`, then offers the features' groups to `addFreeLoadUrls`. */
  addFreeGroup(order: (names: string[]) => void): void {
    order([...this.groupMap.keys()]);
    for (const [name, urls] of this.groupMap) {
      if (!loadedAtStart.includes(name)) this.addFreeLoadUrls(urls);
    }
  }

  /** Does nothing: whole groups are not prefetched. */
  addFreeLoadUrls(_urls: readonly string[]): void {}

  addFreeLoadUrl(url: string): void {
    this.freeLoader.addUrl(url);
  }

  breakFreeLoad(isPaused: boolean): void {
    this.freeLoader.break(isPaused);
  }

  /** `count` is the number of files that the loader has pending. */
  updateEngineLoadCount(count: number): void {
    this.freeLoader.updateState(count === 0);
  }

  private get groupMap(): ReadonlyMap<string, readonly string[]> {
    if (!this.groups) {
      const file = loader.get<ManifestFile>(FILE);
      if (!file) return new Map();
      this.groups = groupsOf(file);
    }
    return this.groups;
  }
}

function groupsOf({ groups, resources }: ManifestFile): ReadonlyMap<string, readonly string[]> {
  return new Map(
    groups.map(({ name, keys }) => {
      const names = new Set(keys.split(','));
      return [name, resources.filter((resource) => names.has(resource.name)).map(({ url }) => url)];
    }),
  );
}
