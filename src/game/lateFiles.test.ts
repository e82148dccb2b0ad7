/** Opens every window while its files fail once or come late. Afterwards it must look as if nothing had happened. */
import { expect, test, vi } from 'vitest';
import { MOUSE_ID, stage } from '#engine';
import { found } from '#server/features/guild/Guild';
import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import { LoadingUIViewV2 } from '#src/framework/startup/LoadingUIViewV2';
import { LayerType } from '#src/ui/layers/LayerType';
import { ETabUIView } from '#src/ui/tab/ETabUIView';
import { frame } from '#src/ui/testUi';
import { giveBelongings } from './testBelongings';
import { openClient, override } from './testClient';
import { withCuts } from './testCuts';
import { type Delivery, TestFiles } from './testFiles';
import { differenceOf, type Looks, looksOf, nameOf } from './testLooks';
import { SUNDAY_NOON, varying } from './testOpenPages';
import { Visitor } from './testVisitor';
import { openableWindows, type Window } from './testWindows';

/**
 * Bounds the rounds in `breakEach`: each round makes one more list fail, and a window that still
 * asks for new lists after twelve is left at that.
 */
const MOST_LISTS = 12;
/**
 * Bounds the wait in `open`: twenty calls of `settle`, each with frames of 40 and 300, so a bar
 * that never goes away can't hang the test.
 */
const LONGEST_BAR = 20;

/** A window whose files have all come. */
interface Whole {
  readonly looks: Looks;
  readonly isFramed: boolean;
  /** Key of its tab. */
  readonly tab: string | undefined;
}

/**
 * Visits windows in two ways: `breakEach` compares each with what `look` has recorded, and
 * `goToBag` checks that a late one doesn't push out the bag. Both add to `faults` instead of
 * throwing, so one run can report many windows.
 */
class Opener extends Visitor {
  readonly faults: string[] = [];
  private readonly files = new TestFiles();
  /**
   * `look`, `breakEach` and `goToBag` set it before they open anything, because `settle` names it
   * when a frame throws.
   */
  private window!: Window;
  /** The lists of files that have failed on this page. */
  private readonly failed = new Set<string>();
  /**
   * Becomes false as soon as a list fails. Whoever wants to judge an attempt sets it to true
   * first; if it is still true afterwards, no file was missing in that attempt.
   */
  private isWhole = true;

  override async settle(): Promise<void> {
    // A short frame and then a long one. An error in a frame becomes a fault, and the visit goes
    // on.
    for (const ms of [40, 300]) {
      try {
        frame(ms);
      } catch (error) {
        this.faults.push(`${this.window.name}: ${error}`);
      }
      await this.client.idle();
    }
  }

  /** Also waits for the bar of a loading screen. */
  override async open(window: Window): Promise<void> {
    await super.open(window);
    const isLoading = (): boolean => this.panels.some((panel) => nameOf(panel) === LoadingUIViewV2._name);
    for (let times = 0; times < LONGEST_BAR && isLoading(); times++) await this.settle();
  }

  /**
   * The result is the standard for `breakNext`, so it must be taken on a page where no file was
   * made to fail.
   */
  async look(window: Window): Promise<Whole> {
    this.window = window;
    // The first visit puts out red dots, by which some windows choose their page.
    for (let times = 0; times < 2; times++) await this.open(window);
    const tab = m.common_tab.etabView?.curUIKey;
    return { looks: looksOf(this.panels), isFramed: m.uiMgr.isShowing(ETabUIView), tab };
  }

  /** Lets each list of files that the window asks for fail once, and opens it again. */
  async breakEach(window: Window, whole: Whole): Promise<void> {
    this.window = window;
    const broken = new Set<string>();
    for (let count = 0; count < MOST_LISTS && (await this.breakNext(broken, whole)); count++);
  }

  /**
   * One round. If a window asks for lists A and B, round one makes A fail, and B too if this page
   * has never asked for it. Round two lets A come, but fails B on purpose, though it has failed
   * before. In round three both are in `broken` and come, `missing` stays empty, and the false
   * result ends `breakEach`.
   */
  private async breakNext(broken: Set<string>, { looks, isFramed, tab }: Whole): Promise<boolean> {
    const { files, window } = this;
    let missing = '';
    await this.close();
    files.forget();
    files.deliver = (list) => {
      if (missing || broken.has(list)) return this.failOnce(list);
      missing = list;
      broken.add(list);
      return this.fail(list);
    };
    await this.open(window);
    if (!missing) return false;
    const report = (fault: string): void => {
      this.faults.push(`${window.name}, after ${missing.split(',')[0]} has failed: ${fault}`);
    };
    // From here nothing is broken on purpose, but a list that the page first asks for during the
    // retries still fails once.
    files.deliver = this.failOnce;
    const hasFrame = m.uiMgr.isShowing(ETabUIView);
    // `isFramed` says that the whole window had the tab view around it. A page that stands open
    // without it can't be left.
    if (isFramed && !hasFrame && this.page) report('it has no way out');
    if (tab && hasFrame) {
      this.isWhole = true;
      void m.common_tab.etabView!.onTabBtnSelect(tab);
      for (let times = 0; times < 3; times++) await this.settle();
      // Judged only if nothing failed during the tap itself. Otherwise an empty page is no fault
      // yet, and the loop below tries again.
      if (this.isWhole && !this.page) report('a second tap on its tab opens nothing');
    }
    // Ends because each repeat needs a list that had not failed before: `fail` puts it into
    // `failed`, and `failOnce` lets it come the next time.
    do {
      this.isWhole = true;
      await this.open(window);
    } while (!this.isWhole);
    const difference = differenceOf(looksOf(this.panels), looks);
    if (difference) report(difference);
    return true;
  }

  private fail(list: string): Delivery {
    this.failed.add(list);
    this.isWhole = false;
    return 'fails';
  }

  /** What the page asks for only once has to fail then. */
  private readonly failOnce = (list: string): Delivery => (this.failed.has(list) ? 'comes' : this.fail(list));

  /** Opens the bag while the window's files are on their way. */
  async goToBag(window: Window): Promise<void> {
    const { files } = this;
    this.window = window;
    await this.close();
    files.forget();
    files.deliver = () => 'late';
    // Not awaited, because its files are held back until `deliverLate`.
    void window.open();
    await this.settle();
    await this.close();
    stage.pointer.press(1, 1);
    stage.pointer.release(1, 1, MOUSE_ID);
    // Applies to what is asked for from now on. The bag gets its files at once, while those of the
    // window are still on their way.
    files.deliver = () => 'comes';
    void m.bag_m.showBag();
    await this.settle();
    files.deliverLate();
    for (let times = 0; times < 3; times++) await this.settle();
    if (this.page !== 'BagUIView' || m.common_tab.shownType !== 'BagView')
      this.faults.push(`${window.name} comes late, and leaves ${this.page} in ${m.common_tab.shownType}`);
  }

  /** Name of the page that is open. */
  private get page(): string | undefined {
    // Undefined if the layer has no such child, which `breakNext` takes as nothing being open.
    return m.gLayerMgr.getLayerByType(LayerType.UseCommonTabViewLayer)?.children.find(({ uuipanel }) => uuipanel)
      ?.uuipanel?.name;
  }

  private async close(): Promise<void> {
    m.common_tab.hideETabView();
    m.uiMgr.allUIHide();
    await this.closeAllBut([]);
  }
}

/**
 * Prepares one player and returns a function that starts a new page for him. What happens on the
 * server carries over from page to page; the list of failures doesn't, as each page gets its own
 * `Opener`.
 */
async function openPages() {
  // Only `Date` is faked, so timers really run. The server's clock gets the same time below, so
  // both sides agree on the day.
  vi.useFakeTimers({ toFake: ['Date'], now: SUNDAY_NOON });
  const client = await openClient({}, {}, ['develop', 'add_vip_exp 3000']);
  const { server, player } = client;
  server.clock.now = SUNDAY_NOON;
  giveBelongings(player);
  found(player, '测试团', { funds: 0 });
  return async (): Promise<Opener> => {
    await client.reload();
    await withCuts(client);
    override({ main_m: { noField: false } });
    m.gEventMgr.event(LOGIN_END_EVENT);
    const opener = new Opener(client);
    for (let times = 0; times < 4; times++) await opener.settle();
    opener.ignoreOpen();
    return opener;
  };
}

test('a window whose files have failed once opens as if they had not, and a late one replaces nothing', async () => {
  const openPage = await openPages();
  const first = await openPage();
  const wholes: [Window, Whole][] = [];
  // Windows in `varying` are left out. One without an id can't be looked up there, so it is kept.
  for (const window of openableWindows())
    if (!(window.id && varying[window.id])) wholes.push([window, await first.look(window)]);
  const opener = await openPage();
  for (const [window, whole] of wholes) await opener.breakEach(window, whole);
  for (const [window] of wholes) await opener.goToBag(window);
  expect(opener.faults).toEqual([]);
  // Without enough windows the empty list of faults would prove nothing.
  expect(wholes.length).toBeGreaterThan(100);
});
