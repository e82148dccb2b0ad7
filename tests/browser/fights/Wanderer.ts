import { minBy, uniqBy } from 'es-toolkit';
import items from '#content/tables/cfg_item';
import type { GamePage } from '../GamePage';
import { type Control, look, type Screen } from '../tour/look';
import { isRisky } from '../tour/ways';
import { REVIVE } from './playFight';

const QUIET_FRAMES = 2;
const MOST_TAPS_BACK = 12;
const MOST_LOOKS = 20;
const MAIN_SCREEN = ['TopFrameUIView'];
/** Any tap on it closes a menu that has no other closer. */
const BLANK = { name: 'blank', x: 1, y: 1 };
/** What leads on from a window: an item's icon, the button for its sources, and each of them. */
const ITEM = /item|award|goods|list/i;
const SOURCE = /comp_access|CommonGetWayView.*list/;
const SOURCES = '获取途径';
/** These start a duel within the fight, or fold away buttons that later steps need. */
const AVOIDED = /robBtn|_open$/;
/** These leave the place. */
const EXIT = /exit|goBack|maincity/i;

/** The item with the most sources, so that its details link to as many screens as possible. */
const linkedItem = minBy(items as readonly Tables['cfg_item'][], ({ acquire }) => -(acquire?.length ?? 0))!.id;

/** The cells of a list lead to the same kind of window. */
const familyOf = ({ key }: Control): string => key.replace(/\[\d+\]/g, '');
/** Sources lead to different screens, but items to the same kind of details. */
const markOf = (control: Control): string => (SOURCE.test(control.key) ? control.text : familyOf(control));

const isLink = ({ key, name, text }: Control): boolean => text === SOURCES || ITEM.test(name) || SOURCE.test(key);

const isExit = ({ kind, name }: Control): boolean => kind === 'close' || EXIT.test(name);

const isWindow = (control: Control): boolean => !isExit(control) && !AVOIDED.test(control.name) && !isRisky(control);

type Spot = Pick<Control, 'name' | 'x' | 'y'>;

/**
 * Runs in the page. Stops the game between looks, and slows down fights and the clocks that close results, but no
 * animation.
 */
function holdPlace(): void {
  const SPEED = 0.1;
  const { timer } = engine;
  let { scale } = timer;
  Object.defineProperty(timer, 'scale', {
    configurable: true,
    get: () => scale * SPEED,
    set: (value) => {
      scale = value;
    },
  });
  idleSpeed = 0;
  globalThis.letGo = () => {
    Object.defineProperty(timer, 'scale', { configurable: true, writable: true, value: scale });
    idleSpeed = 1;
    // The next idle frame follows a frame.
    void runFrame(0);
  };
}

declare global {
  /** In the page: ends `holdPlace`. */
  var letGo: () => void;
}

/** Opens all that a place offers, follows the links from there, and closes it again. */
export class Wanderer {
  private screen!: Screen;
  private home!: Screen;
  private exits: readonly Control[] = [];
  private trail: string[] = [];
  private readonly followed = new Set<string>();

  constructor(
    private readonly game: GamePage,
    /** The button that closes the result, if the place is a fight that may end meanwhile. */
    private readonly result?: string,
  ) {}

  /** Throws if a window or a link takes away the way out. A result's own buttons leave it, so only its items are tapped. */
  wander(place: 'fight' | 'result' | 'camp'): Promise<void> {
    return this.hold(async () => {
      this.home = this.screen;
      this.exits = this.controls().filter(isExit);
      if (place !== 'result') await this.readAnnouncement();
      const windows = uniqBy(this.controls().filter(place === 'result' ? isLink : isWindow), familyOf);
      for (const { key } of windows) {
        const control = this.controls().find((each) => each.key === key);
        if (!control) continue;
        await this.tap(control);
        await this.follow();
        if (!(await this.goHome())) return;
      }
    });
  }

  /** Throws if something hangs over the main screen that can't be closed. */
  arriveHome(): Promise<void> {
    return this.hold(async () => {
      this.home = { ...this.screen, views: MAIN_SCREEN };
      await this.goHome();
    });
  }

  private async hold(act: () => Promise<void>): Promise<void> {
    const { page } = this.game;
    await page.evaluate(holdPlace);
    try {
      await this.look();
      await act();
    } finally {
      await page.evaluate(() => letGo());
    }
  }

  /** Follows the links of the window that has opened. */
  private async follow(): Promise<void> {
    for (;;) {
      if (this.isHome()) return;
      const { id, view, controls } = this.screen;
      const link = controls.find(
        (control) => !isExit(control) && this.isTried(control) && !this.followed.has(markOf(control)),
      );
      if (!link) return;
      this.followed.add(markOf(link));
      await this.tap(link);
      if (this.screen.view !== view && this.screen.id !== id) await this.follow();
    }
  }

  /** A link may lead away from the field, where nothing holds the player. */
  private isTried(control: Control): boolean {
    return isLink(control) && !(SOURCE.test(control.key) && this.home.place === 'field');
  }

  /** Announcements, which come up everywhere, link to the details of an item. */
  private async readAnnouncement(): Promise<void> {
    await this.game.page.evaluate((item) => {
      void m.tip_m.showDetail().then((details) => details?.items(item, null, true));
    }, linkedItem);
    for (let looks = 0; looks < MOST_LOOKS && this.screen.view !== 'DetailsView'; looks++) await this.look();
    await this.follow();
    await this.goHome();
  }

  private controls(): readonly Control[] {
    return [...this.screen.controls, ...this.screen.behind];
  }

  /** Hides the windows below a result that has come up meanwhile. A player would close them after it. */
  private async dropWindows(result: string): Promise<void> {
    const windows = this.screen.views.filter((view) => !this.home.views.includes(view) && !result.startsWith(view));
    await this.game.page.evaluate((views) => {
      for (const view of views) m.uiMgr.hideUI(view as ViewName);
    }, windows);
  }

  /** Whether the place is whole, with its exits free and no popup open. */
  private isHome(): boolean {
    const { id, view, views } = this.screen;
    const free = new Set(this.controls().map(({ key }) => key));
    const isCovered = free.size === 0 && this.home.controls.length > 0;
    return (
      !isCovered &&
      (id === view || id === this.home.id) &&
      views.toSorted().join() === this.home.views.toSorted().join() &&
      this.exits.every(({ key }) => free.has(key))
    );
  }

  /** A lost fight's result leads on to what would make the player stronger. */
  private isOnMainScreen(): boolean {
    return this.screen.views.join() === MAIN_SCREEN.join() && this.screen.place !== 'elsewhere';
  }

  /** Returns false if the fight has ended meanwhile, or its result was left. */
  private async goHome(): Promise<boolean> {
    for (let taps = 0; taps < MOST_TAPS_BACK; taps++) {
      if (this.isHome()) {
        this.trail = [];
        return true;
      }
      if (this.result && (await this.game.stage.isFree(this.result))) {
        await this.dropWindows(this.result);
        return false;
      }
      if (!this.result && this.isOnMainScreen()) return false;
      const closers: Spot[] = this.screen.controls.filter(
        ({ kind, name }) => name === REVIVE || (kind === 'close' && !EXIT.test(name)),
      );
      closers.reverse().push(BLANK);
      // A change to another place takes some frames.
      await this.tap(closers[taps % closers.length]!, (taps + 1) * QUIET_FRAMES);
    }
    throw new Error(
      `no way out after ${this.trail.join(' > ')}: ${this.screen.views} is left of ${this.home.views} (${this.screen.id})`,
    );
  }

  private async tap({ name, x, y }: Spot, quietFrames = QUIET_FRAMES): Promise<void> {
    this.trail.push(name);
    await this.game.page.mouse.click(x, y);
    await this.look(quietFrames);
  }

  private async look(quietFrames = QUIET_FRAMES): Promise<void> {
    // A string, since it takes two arguments.
    this.screen = await this.game.page.evaluate<Screen>(`(${look})(${quietFrames}, true)`);
  }
}
