/** Used by tools/tour.ts too, so nothing here may import vitest. */
import { mkdirSync, writeFileSync } from 'node:fs';
import { minBy } from 'es-toolkit';
import type { Browser } from 'playwright-core';
import { MAIN_CITY_VIEW_ID } from '#src/config/viewIds';
import { CREEPING, drawOneFrame, takeOverFrames } from '../clock';
import { enterAgain, enterCity } from '../enterCity';
import { GamePage, PHONE } from '../GamePage';
import { measureTexts, type SeenText } from './legibility';
import { type Control, look, type Screen, type Tab } from './look';
import { isLeftAlone, player, type Row, rows, type Way, wayTo } from './ways';

const PLACEHOLDER = /\$[\d{]|\{\d\}|undefined|NaN|\[object /;
/** The page logs the server's refusals as errors. A player who taps everything is refused now and then. */
const REFUSAL = /route=\d+,resCode=\d+/;
const MAIN_VIEW = 'TopFrameUIView';
const QUIET_FRAMES = 2;
/** A main action may play an animation before it shows its result. */
const QUIET_FRAMES_AFTER_ACTION = 8;
const MOST_TAPS_BACK = 25;
const DECODING_MS = 200;
const DEEPEST = 4;
/** Controls that change the page come last, so that everything on it has been tapped first. */
const ORDER: readonly Control['kind'][] = ['field', 'button', 'cell', 'amber', 'section', 'tab'];

/** A corner without controls, for menus that any tap closes and for animations that must run out. */
const BLANK: Control = { key: 'blank', name: '', text: '', kind: 'close', x: 1, y: 1 };

export interface TourOptions {
  /** What the player has done before. The tour begins with a new login after it. */
  readonly past?: (game: GamePage) => Promise<unknown>;
  readonly size?: readonly [width: number, height: number];
  /** The folder for a picture of each screen. */
  readonly pictures?: string;
  readonly onTap?: (control: Control, result: Screen) => void;
  /** Gets the texts of each screen that has a picture. */
  readonly onTexts?: (picture: string, texts: readonly SeenText[]) => void;
}

const isTabOf = (row: Row, tab: Tab): boolean =>
  tab.viewId ? tab.viewId === row.id : tab.uiKey === row.view || (!row.view && tab.showName === row.name);
const isCity = ({ id, place }: Screen): boolean => id === MAIN_VIEW && place === 'city';
/** A control is tapped once. The main action of a popup, such as a confirmation, is tapped once for each opener. */
const markOf = ({ key, kind }: Control, opener?: Control): string =>
  kind === 'amber' && opener ? `${opener.key} > ${key}` : key;
/** Controls that differ only in their number, such as the items of a reward, share a family. */
const familyOf = (mark: string): string => mark.replace(/(?<![#\d])\d+/g, '');
const isCalled = ({ name, text }: Control, wanted: string): boolean => name === wanted || text === wanted;

/** A developed player on a phone who taps everything on a screen and on the popups that it leads to. */
export class Tour {
  /** Marks and families of the controls that are done. */
  private readonly tapped = new Set<string>();
  /** The ids of the screens that were drawn, and the keys of their controls. */
  private readonly known = new Set<string>();
  private faults = new Set<string>();
  private pictureCount = 0;
  private readonly prepared = new Set<Way['after']>();
  private row!: Row;
  private way!: Way;
  private screen!: Screen;

  private constructor(
    readonly game: GamePage,
    private readonly options: TourOptions,
  ) {}

  static async start(browser: Browser, address: string, options: TourOptions = {}): Promise<Tour> {
    const game = await GamePage.open(browser, address, {
      size: options.size,
      query: options.pictures ? {} : { antialias: 'off', resolution: '0.5' },
      userAgent: PHONE,
      framesPerSecond: 15,
    });
    await enterCity(await game.ready(), player);
    if (options.past) {
      await options.past(game);
      await enterAgain(game);
    }
    const tour = new Tour(game, options);
    await tour.arrive();
    return tour;
  }

  /** Goes from the city through the row's screen and back. Returns what was wrong. */
  async visit(row: Row): Promise<string[]> {
    this.row = row;
    this.pictureCount = 0;
    try {
      const way = wayTo(row);
      if (!way) throw new Error('no button or tab leads to this row: give it a way in ways.ts');
      this.way = way;
      if (way.isOffer && !(await this.reveal((each) => isCalled(each, way.taps[0]!)))) return this.takeFaults();
      // An unexpected popup, such as an invitation, may swallow one of the taps.
      const hasOpened = (await this.open()) || (await this.open());
      if (!hasOpened) throw new Error(`the screen does not open by ${way.taps.join(', ') || 'its id'}`);
      await this.explore([]);
      await this.goBack();
    } catch (error) {
      this.faults.add(`${(error as Error).message} (on "${this.screen.id}")`);
      await this.shoot('shots', `failed tour ${row.id}`);
      await this.goBack().catch(() => enterAgain(this.game).then(() => this.arrive()));
    }
    return this.takeFaults();
  }

  private takeFaults(): string[] {
    const faults = [...this.faults, ...this.game.errors.splice(0).filter((error) => !REFUSAL.test(error))];
    this.faults = new Set();
    return faults;
  }

  private async arrive(): Promise<void> {
    const { page } = this.game;
    await page.evaluate(takeOverFrames, CREEPING);
    await page.evaluate(() => {
      engine.stage.findDeep('gmBtn')?.removeSelf();
      // Guides run in real time, so they would appear at a different tap in every run.
      Object.assign(m.nGuide, { runTasksByIds: () => {} });
    });
    await this.look(QUIET_FRAMES_AFTER_ACTION);
  }

  /** Prepares the way once for all rows that need the same, but again if the screen doesn't open then. */
  private async open(): Promise<boolean> {
    const { after } = this.way;
    if (after && !this.prepared.has(after)) await this.prepare(after);
    const hasOpened = await this.enter();
    if (hasOpened) this.prepared.add(after);
    return hasOpened;
  }

  private async prepare(after: readonly string[]): Promise<void> {
    await this.goBack();
    // Where a step is missing, an earlier visit has done the job.
    await this.follow(after, async () => {
      await this.look(QUIET_FRAMES_AFTER_ACTION);
      if (this.screen.view !== MAIN_VIEW && !this.screen.tab?.viewId) await this.keepPicture();
    });
    await this.goBack();
  }

  /** Opens the row's screen from wherever the player is. Returns whether it shows. */
  private async enter(): Promise<boolean> {
    const { row, way } = this;
    const isItsTab = ({ tab }: Control | Screen) => Boolean(tab && isTabOf(row, tab));
    if (!this.screen.controls.some(isItsTab)) {
      await this.goBack();
      if (!(await this.follow(way.taps))) return false;
    }
    if (way.isSentTo) {
      await this.game.page.evaluate(`void m.main_m.openViewById(${row.id})`);
      await this.look(QUIET_FRAMES_AFTER_ACTION);
    }
    const isThere = () => {
      const { view, tab } = this.screen;
      if (tab?.viewId || way.isTab) return isItsTab(this.screen);
      return row.view ? view === row.view : isCity(this.screen) === (row.id === MAIN_CITY_VIEW_ID);
    };
    const tab = !isThere() && (await this.reveal(isItsTab));
    if (tab) await this.tap(tab);
    return isThere();
  }

  /** Returns false at the first control that is missing. */
  private async follow(taps: readonly string[], afterTap?: () => Promise<void>): Promise<boolean> {
    for (const wanted of taps) {
      const control = await this.reveal((each) => isCalled(each, wanted));
      if (!control) return false;
      await this.tap(control);
      await afterTap?.();
    }
    return true;
  }

  /** Finds a control, closing unexpected popups that cover it. */
  private async reveal(matches: (control: Control) => boolean): Promise<Control | undefined> {
    await this.goBack(({ controls, tab, view }) => controls.some(matches) || Boolean(tab) || view === this.row.view);
    return this.screen.controls.find(matches);
  }

  /** Taps every control of the screen that `path` has led to from the row's screen. */
  private async explore(path: readonly Control[], below: readonly string[] = []): Promise<void> {
    const { id } = this.screen;
    if (path.length === 0) this.known.delete(id);
    await this.keepPicture(path.at(-1));
    const opener = path.at(-1);
    let before = this.screen;
    for (let control = this.next(before, opener); control; control = this.next(before, opener)) {
      this.tapped.add(markOf(control, opener));
      await this.tap(control);
      if (this.screen.id === id) {
        await this.keepPicture(control, before);
      } else {
        if (this.known.has(this.screen.id)) this.tapped.add(familyOf(markOf(control, opener)));
        const isNew = !below.includes(this.screen.id) && !this.isElsewhere();
        if (isNew && path.length < DEEPEST) await this.explore([...path, control], [...below, id]);
        if (!this.next(before, opener) || !(await this.returnTo(id, path))) return;
      }
      before = this.screen;
    }
  }

  private next({ controls, tab: selected }: Screen, opener?: Control): Control | undefined {
    const open = controls.filter((control) => {
      const { tab } = control;
      const mark = markOf(control, opener);
      if (this.tapped.has(mark) || isLeftAlone(control)) return false;
      if (!tab) return !this.tapped.has(familyOf(mark));
      return tab.uiKey !== selected?.uiKey && !rows.some((row) => isTabOf(row, tab));
    });
    return ORDER.flatMap((kind) => open.filter((control) => control.kind === kind))[0];
  }

  /** Whether the last tap has led to the city or to the screen of a row, which has a visit of its own. */
  private isElsewhere(): boolean {
    const { view, tab } = this.screen;
    if (view === MAIN_VIEW) return true;
    return rows.some((row) => row !== this.row && (row.view === view || (tab && isTabOf(row, tab))));
  }

  /**
   * Closes what covers a screen, or opens it again. Returns false if it can't be reached any more, like a claimed gift.
   */
  private async returnTo(id: string, path: readonly Control[]): Promise<boolean> {
    const nextStep = ({ controls }: Screen) =>
      path.findLastIndex((step) => controls.some(({ key }) => key === step.key));
    await this.goBack((screen) => screen.id === id || nextStep(screen) >= 0);
    if (this.screen.id === id) return true;
    if (isCity(this.screen) && !(await this.enter())) return false;
    for (const { key } of path.slice(Math.max(0, nextStep(this.screen)))) {
      const control = this.screen.controls.find((each) => each.key === key);
      if (!control) return false;
      await this.tap(control);
    }
    return this.screen.id === id;
  }

  /** Closes screen after screen until the city, or the wanted screen, is free. */
  private async goBack(isWanted: (screen: Screen) => boolean = isCity): Promise<void> {
    const tried: string[] = [];
    while (!isCity(this.screen) && !isWanted(this.screen)) {
      if (tried.length >= MOST_TAPS_BACK) throw new Error('no way back');
      if (!this.isElsewhere()) await this.keepPicture();
      const { id, controls } = this.screen;
      const closers = controls.filter(({ kind, name }) => (id === MAIN_VIEW ? name === 'maincity' : kind === 'close'));
      const confirmations = controls.filter(({ name }) => name === 'btn_confirm');
      const closer = minBy(
        [...closers.reverse(), BLANK, ...confirmations],
        ({ key }) => tried.filter((each) => each === id + key).length,
      )!;
      tried.push(id + closer.key);
      await this.tap(closer);
      // A ceremony closes only once it has played to its end.
      if (closer === BLANK && this.screen.id === id) await this.look(tried.length * QUIET_FRAMES);
    }
  }

  private async tap(control: Control): Promise<void> {
    const { mouse, keyboard } = this.game.page;
    await mouse.click(control.x, control.y);
    if (control.kind === 'field') {
      await keyboard.insertText('12');
      await this.game.page.evaluate(() => (document.activeElement as HTMLElement).blur());
    }
    await this.look(control.kind === 'amber' || control === BLANK ? QUIET_FRAMES_AFTER_ACTION : QUIET_FRAMES);
    this.options.onTap?.(control, this.screen);
  }

  private async look(quietFrames: number): Promise<void> {
    this.screen = await this.game.page.evaluate(look, quietFrames);
    const { texts, view } = this.screen;
    for (const text of texts) if (PLACEHOLDER.test(text)) this.faults.add(`"${text}" on ${view}`);
  }

  /** Draws a new screen, or a new section of a known one, and keeps its picture if the tour was asked to. */
  private async keepPicture(cause?: Control, before?: Screen): Promise<void> {
    const { id, view, controls } = this.screen;
    const fresh = controls.filter(({ key }) => !this.known.has(key));
    const isNew = !this.known.has(id) || (before && (cause?.kind === 'section' || fresh.length >= 3));
    for (const key of [id, ...controls.map((control) => control.key)]) this.known.add(key);
    if (!isNew) return;
    if (!this.options.pictures) return void (await this.game.page.evaluate(drawOneFrame, false));
    const number = String(this.pictureCount++).padStart(2, '0');
    const label = cause && (cause.text || cause.name).replace(/<.*?>|[^\p{L}\p{N}_]/gu, '').slice(0, 12);
    const name = [this.row.id, this.row.name, number, view, label].filter(Boolean).join('-');
    await this.shoot(this.options.pictures, name);
  }

  private async shoot(folder: string, name: string): Promise<void> {
    mkdirSync(folder, { recursive: true });
    // Pictures that have left the graphics card in the tour's fast time are decoded after the first frame.
    await this.game.page.evaluate(drawOneFrame, false);
    await this.game.page.waitForTimeout(DECODING_MS);
    writeFileSync(`${folder}/${name}.png`, await this.game.page.evaluate(drawOneFrame, true), 'base64');
    if (this.options.onTexts) this.options.onTexts(name, await this.game.page.evaluate(measureTexts));
  }
}
