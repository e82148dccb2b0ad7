import { delay, memoize, once } from 'es-toolkit';
import { extensionOf, loader, restorePictures } from '#assets';
import { Scene3D } from '#d3';
import { TopFrameUIView } from '#src/Bus/MainView/TopFrameUIView';
import { warmUp } from '#src/d3/warmUp';
import { lastAccountName } from '#src/framework/login/accounts';
import { is3D } from '#src/framework/res/urls';
import { MapUtitl } from '#src/map/MapUtitl';
import { MAIN_CITY_MAP } from '#src/map/mapIds';
import { LoginMsg, prepareMessage, usedMessages } from '#src/proto';
import { creationFiles, mapFiles } from './firstResources';
import { readLastStart, writeLastStart } from './lastStart';

/** What a player needs between the login page and the first picture of the game. */
interface Needs {
  readonly files: readonly string[];
  readonly messages: readonly string[];
  readonly mapId?: number;
}

/** Files at a time. More would hold up the login's own requests on a slow line. */
const LANES = 4;
/** Pause until the next look at who is about to log in. */
const LOOK_MS = 300;
const FAILURE_MS = 5000;
/** Who hurries on a new device says within this time who he is. Until then a guess could be a waste of his data. */
const HURRY_MS = 5000;
const MOST_TRIES = 3;

const loginMessages = [`Cs_${LoginMsg.LoginProto}`, `Sc_${LoginMsg.LoginProto}`];

/**
 * Uses the time on the login page: loads what the start-up needs after it, and gets shaders, textures and messages
 * ready. The start-up runs as always and finds its files loaded. It loads again what has failed here.
 */
export class LoadAhead {
  private readonly lastStart = once(readLastStart);
  /** A new player first sees the hall in which the story of the role creation plays. */
  private readonly newPlayer = once(
    async (): Promise<Needs> => ({ files: await creationFiles(), messages: loginMessages }),
  );
  private readonly playerOn = memoize(
    async (mapId: number): Promise<Needs> => ({
      files: [...(await mapFiles(mapId)), ...TopFrameUIView.ress, ...m.manifest.getGroupUrls('scene')],
      messages: loginMessages,
      mapId,
    }),
  );
  /** Ends the earlier runs when it changes. */
  private run = 0;
  private before: ReadonlySet<string> = new Set();
  private readonly loaded = new Set<string>();
  private readonly failures = new Map<string, number>();
  private readonly prepared = new Set<string>();
  private readonly wanted = new Set<string>();

  /** Call it before the start-up loads anything that depends on the player. */
  open(): void {
    this.before = new Set(loader.paths);
  }

  /** Call it when the start-up has nothing left to do but to wait for the player on the login page. */
  start(): void {
    const run = ++this.run;
    const goesOn = () => run === this.run && m.login.isViewShow;
    for (let lane = 0; lane < LANES; lane++) void this.work(goesOn, lane === 0);
  }

  /** Call it when the player enters a server. */
  stop(): void {
    this.run++;
    // After a minute on the login page, their pictures have left the graphics card.
    restorePictures([...m.manifest.getGroupUrls('scene'), ...this.loaded]);
  }

  /**
   * Frees the models and maps that were loaded for another player than the one who has logged in. Pictures stay: atlases
   * and windows that have opened since the login may show them.
   */
  async settle(isNew: boolean): Promise<void> {
    if (this.loaded.size === 0) return;
    // A new player goes on to the city.
    const needs = isNew
      ? [this.newPlayer(), this.playerOn(MAIN_CITY_MAP)]
      : [this.needsOf(m.login.account_id, true, m.login.enterSevId)];
    const wanted = new Set((await Promise.all(needs)).flatMap(({ files }) => files));
    for (const path of this.loaded) if (is3D(path) && !wanted.has(path)) loader.clear(path);
    this.loaded.clear();
  }

  /** Notes files that the start-up needs. */
  note(files: readonly string[]): void {
    for (const path of files) this.wanted.add(path);
  }

  /** Call it when the first scene is shown. */
  remember(mapId: number, isNew: boolean): void {
    // Models and maps depend on the player's place, so those of an earlier one are left out.
    const isUsed = (path: string) => !is3D(path) || this.wanted.has(path) || m.resMgr.getCacheMap().get(path);
    const used = loader.paths.filter((path) => !this.before.has(path) && isUsed(path));
    writeLastStart({
      account: m.login.account_id,
      server: m.login.enterSevId ?? 0,
      release: releaseOfPage(),
      mapId,
      // A new player has also used what only the role creation needs. A map takes longest, and refers to further files.
      files: isNew ? [] : [...used.filter(isMap), ...used.filter((path) => !isMap(path))],
      messages: usedMessages(),
    });
  }

  private async work(goesOn: () => boolean, prepares: boolean): Promise<void> {
    while (goesOn()) {
      const needs = await this.nextNeeds();
      const path = needs?.files.find((file) => this.isMissing(file));
      if (path) await this.load(path, goesOn);
      else if (!needs || !prepares || !(await this.prepare(needs, goesOn))) await delay(LOOK_MS);
    }
  }

  private isMissing(path: string): boolean {
    return !loader.isLoaded(path) && !loader.isLoading(path) && (this.failures.get(path) ?? 0) < MOST_TRIES;
  }

  private async load(path: string, goesOn: () => boolean): Promise<void> {
    const isLoaded = await loader.loadAhead(path);
    if (isLoaded) this.loaded.add(path);
    if (!goesOn() || isLoaded) return;
    this.failures.set(path, (this.failures.get(path) ?? 0) + 1);
    await delay(FAILURE_MS);
  }

  /** Prepares one more thing. Returns false if there is nothing left. */
  private async prepare({ files, messages, mapId }: Needs, goesOn: () => boolean): Promise<boolean> {
    const isNew = (name: string) => !this.prepared.has(name);
    const scene = files.map((path) => loader.get(path)).find((file) => file instanceof Scene3D);
    const model = scene && files.find((path) => is3D(path) && loader.isLoaded(path) && isNew(path));
    const next = model ?? messages.find(isNew) ?? `map ${mapId}`;
    if (!isNew(next)) return false;
    this.prepared.add(next);
    if (model) await warmUp(loader.get(model), scene, goesOn);
    else if (next.startsWith('map')) await (mapId && MapUtitl.ins.initMap(mapId));
    else prepareMessage(next);
    await delay(0);
    return true;
  }

  /** Returns undefined while it is too early to say. */
  private async nextNeeds(): Promise<Needs | undefined> {
    const { openId } = m.platform.data;
    if (!openId) {
      const account = lastAccountName();
      return !account && isFresh() ? undefined : this.needsOf(account, true);
    }
    // No server is selected while those of the account are being looked up.
    const { cache } = m.login;
    const { selected } = cache;
    return selected && this.needsOf(openId, cache.hasRoleOn(selected), selected.id);
  }

  /** Before the account's servers are known, it is taken to enter the last one again. */
  private async needsOf(account: string | undefined, hasRole: boolean, server?: number): Promise<Needs> {
    if (!account || !hasRole) return this.newPlayer();
    const last = this.lastStart();
    const isSame = last?.account === account && (server ?? last.server) === last.server;
    if (isSame && last.files.length > 0 && last.release === releaseOfPage()) return last;
    const needs = await this.playerOn(isSame ? last.mapId : MAIN_CITY_MAP);
    // Players and releases differ in their files, but hardly in the messages of a login.
    return last ? { ...needs, messages: last.messages } : needs;
  }
}

const isMap = (path: string): boolean => extensionOf(path) === 'ls';

const releaseOfPage = (): string => globalThis.releaseId ?? '';

/** Whether the first screen has only just appeared. */
function isFresh(): boolean {
  const [shown] = performance.getEntriesByName('first screen');
  return performance.now() - (shown?.startTime ?? 0) < HURRY_MS;
}
