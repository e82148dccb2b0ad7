import type { DisplayNode } from '#engine';
import type {} from '#src/engine/browser';
import type {} from '../clock';

/** Something that a player can tap right now. */
export interface Control {
  /** The control's view, its path there and a button's caption. The cells of a long list share one key. */
  readonly key: string;
  /** The nearest name on its path. */
  readonly name: string;
  /** The texts on it, joined by spaces. */
  readonly text: string;
  readonly kind: 'button' | 'amber' | 'cell' | 'section' | 'field' | 'tab' | 'close';
  /** For a tab of a tabbed window: its row of `cfg_uiview`, if it names one, and the key of its page. */
  readonly tab?: Tab;
  /** An uncovered point of the control, in window coordinates. */
  readonly x: number;
  readonly y: number;
}

export interface Tab {
  readonly viewId?: number;
  readonly uiKey: string;
  readonly showName?: string;
}

export interface Screen {
  /** The topmost view that takes taps; empty if there is none. */
  readonly view: string;
  /** The view, with the selected tab and with the popup that is open within the view. */
  readonly id: string;
  /** The selected tab, if the view is a page of a tabbed window. */
  readonly tab?: Tab;
  readonly controls: readonly Control[];
  /** The shown views from bottom to top, without announcements and effects. */
  readonly views: readonly string[];
  /** What can be tapped on the views below the topmost one, if `looksBehind` is set. */
  readonly behind: readonly Control[];
  /** Where the player stands, below all screens. */
  readonly place: 'city' | 'field' | 'elsewhere';
  /** The texts of all frames since the last look. */
  readonly texts: readonly string[];
}

type Node = DisplayNode &
  Partial<{
    text: unknown;
    label: unknown;
    innerHTML: unknown;
    skin: unknown;
    prompt: unknown;
    array: readonly unknown[];
    contentBox: DisplayNode;
    selectedIndex: number;
    layerType: number;
  }>;

/**
 * Runs in the page, so it uses nothing from outside. Runs frames until no request or file is on its way and the
 * controls have been still for `quietFrames`, and returns what the player then sees. With `looksBehind` it takes in all
 * views, and also a fight without any control.
 */
export async function look(quietFrames: number, looksBehind = false): Promise<Screen> {
  const FRAME_MS = 200;
  /** A control that still moves after this many frames is assumed never to stop. */
  const RESTLESS_FRAMES = 10;
  const MOST_FRAMES = 150;
  const SHORT_LIST = 5;
  const FIRST_LETTER = 65;
  const [PAGE_LAYER, TAB_PAGE_LAYER, GUIDE_LAYER] = [4, 128, 4096];
  const MAIN_VIEW = 'TopFrameUIView';
  const [NO_STATE, FIELD_STATE] = [0, 2];
  const CLOSES = /close(?!st)|goback|btn_?back|btn_?return|btn_exit|cancel|mask/i;
  const SPOTS = [
    { x: 0.5, y: 0.5 },
    { x: 0.1, y: 0.5 },
    { x: 0.9, y: 0.5 },
    { x: 0.5, y: 0.1 },
    { x: 0.5, y: 0.9 },
  ];
  const { stage, hitTest, loader } = engine;
  const texts = new Set<string>();

  const drawn = (node: Node, all: Node[] = []): Node[] => {
    if (!node.wasDrawn || !node.visible) return all;
    all.push(node);
    for (const child of node.children) drawn(child, all);
    return all;
  };
  const textOf = (node: Node) =>
    ([node.innerHTML, node.text, node.label].find((text) => text && typeof text === 'string') as string) ?? '';
  const sceneOf = (node: Node): string | undefined =>
    (node.constructor as { ress?: string[] }).ress?.find((file) => file.endsWith('.scene'));
  const listens = (node: Node) => node.has('click') || node.has('up') || node.prompt !== undefined;
  const listOf = (node: Node): Node | undefined => {
    const list: Node | null | undefined = node.parent?.parent;
    return list?.array && list.contentBox === node.parent ? list : undefined;
  };

  /** Each kind of item in a bag has buttons and popups of its own, and so has each kind of gift. */
  const kindOfItem = (record: unknown): string => {
    const item = m.st.GetItemData((record as { tab_id?: number } | undefined)?.tab_id ?? 0);
    const gift = m.st.getGiftType(item?.dropid ?? 0);
    return item ? String.fromCodePoint(FIRST_LETTER + item.type, FIRST_LETTER + gift) : '';
  };

  const pathOf = (node: Node, root: Node): string[] => {
    if (node === root || !node.parent) return [];
    const list = listOf(node);
    const index = node.parent.children.indexOf(node);
    const cell = list && `[${list.array!.length <= SHORT_LIST ? index : kindOfItem(list.array![index])}]`;
    const step = cell ?? (node.name.replace(/^\d$/, 'digit') || `#${index}`);
    return [...pathOf(list ?? node.parent, root), step];
  };

  const freeSpot = (node: Node) => {
    for (const spot of SPOTS) {
      const at = node.localToGlobal({ x: node.width * spot.x, y: node.height * spot.y });
      if (at.x < 0 || at.y < 0 || at.x >= stage.width || at.y >= stage.height) continue;
      let hit = hitTest(stage, at.x, at.y);
      while (hit && hit !== node && !listens(hit)) hit = hit.parent;
      if (hit === node) return at;
    }
    // A mask may reach far beyond the screen.
    return [{ x: 4, y: stage.height * 0.88 }].find(({ x, y }) => hitTest(stage, x, y) === node);
  };

  const kindOf = (node: Node, name: string): Control['kind'] => {
    const skin = String(node.skin ?? '');
    if (node.name === 'clickRect' && name === 'sub_btnList') return 'tab';
    if (CLOSES.test(node.name) || /\/mask\.|btn_close|btn_back/.test(skin) || node.height >= 1300) return 'close';
    if (node.prompt !== undefined) return 'field';
    if (listOf(node)) return 'cell';
    if ((node.parent as Node).selectedIndex !== undefined || /tab/i.test(node.name + skin)) return 'section';
    // A heading folds its rows away, so they must be tapped before it.
    if (node.name === 'titleBox') return 'section';
    return /btn_amber|btn_yellow/.test(skin) ? 'amber' : 'button';
  };

  const tabOf = ({ viewId, uiKey, showName }: Tab): Tab => ({ viewId, uiKey, showName });

  const controlsOf = (root: Node, view: string): Control[] =>
    drawn(root).flatMap((node) => {
      const at = listens(node) && node.name !== 'gmBtn' && freeSpot(node);
      if (!at) return [];
      const path = pathOf(node, root);
      const name = path.filter((step) => !/^[#[]/.test(step) && step !== 'clickRect').at(-1) ?? '';
      const kind = kindOf(node, name);
      const tab = kind === 'tab' ? tabOf(node.parent!.dataSource as Tab) : undefined;
      const words = kind === 'close' ? [] : drawn(node).map(textOf).filter(Boolean);
      const caption = node.label ? ` ${textOf(node).replace(/[\d\s:()]/g, '')}` : '';
      const { x, y, scale } = stage.canvas;
      return {
        key: tab ? `tab ${tab.showName} ${tab.uiKey}` : [view, ...path].join('/') + caption,
        name,
        text: tab?.showName ?? [...new Set(words)].join(' '),
        kind,
        tab,
        x: Math.round(x + at.x * scale),
        y: Math.round(y + at.y * scale),
      };
    });

  /** Without the announcements, which run across whatever is open. */
  const allRoots = (): Node[] =>
    stage.children
      .flatMap((layer: Node) =>
        layer.layerType === undefined ? [layer] : layer.layerType >= PAGE_LAYER ? layer.children : [],
      )
      .filter(({ name }) => name !== 'RollMsgUI');

  const see = (): Pick<Screen, 'view' | 'id' | 'tab' | 'controls' | 'behind'> => {
    const frame = m.common_tab.etabView?.isShow() ? m.common_tab.etabView : undefined;
    let top: ReturnType<typeof see> | undefined;
    const behind: Control[] = [];
    for (const root of allRoots().reverse()) {
      if (root === frame?.ui) continue;
      const view = root.name || /(\w+)\.scene/.exec(sceneOf(root) ?? '')?.[1] || 'unnamed';
      const isPage = frame && root.uuipanel && (root.parent as Node).layerType! <= TAB_PAGE_LAYER;
      const button = isPage ? frame.getBtnByUIKey() : undefined;
      // The recipe tabs share one view, but each kind of recipe has a popup of its own.
      const controls = controlsOf(root, view).map((control) =>
        control.name === 'childBoxList' ? { ...control, key: `${control.key} ${button?.uiKey}` } : control,
      );
      const own = controls.length;
      for (const control of isPage ? controlsOf(frame.ui, frame.ui.name) : []) {
        controls.push(control.name === 'helpBox' ? { ...control, key: `help ${view} ${button?.uiKey}` } : control);
      }
      if (controls.length === 0) continue;
      if (top) {
        behind.push(...controls);
        continue;
      }
      const masks = drawn(root).filter(
        (node) => /\/mask\./.test(String(node.skin)) && node.height >= 1000 && node.name !== 'bg',
      );
      const inner = own > 0 && masks.length > 0 ? pathOf(masks.at(-1)!, root).join('/') : '';
      const tab = button && tabOf(button);
      top = { view, id: [view, tab?.uiKey, inner].filter(Boolean).join(' '), tab, controls, behind };
      if (!looksBehind) break;
    }
    const controls = frame ? controlsOf(frame.ui, frame.ui.name) : [];
    return top ?? { view: '', id: '', controls, behind };
  };
  const viewsOf = () =>
    stage.children
      .filter((layer: Node) => layer.layerType! >= PAGE_LAYER && layer.layerType! < GUIDE_LAYER)
      .flatMap((layer) => layer.children.filter((root) => root.uuipanel && root.wasDrawn && root.visible))
      .map(({ name }) => name);

  const placeOf = (node: Node) => {
    const { x, y } = node.localToGlobal({ x: 0, y: 0 });
    return [node.id, Math.round(x), Math.round(y)];
  };
  const isBusy = () => loader.running > 0 || m.netMgr.isBusy;
  let [last, quiet, frames] = ['', 0, 0];
  for (;;) {
    while (isBusy()) {
      quiet = 0;
      await new Promise((done) => setTimeout(done, 2));
    }
    // A new 3D scene is ready only once it has been drawn.
    await runFrame(FRAME_MS, frames > RESTLESS_FRAMES);
    frames++;
    for (const node of drawn(stage)) texts.add(textOf(node));
    // Hit tests are slow, so they wait until everything that listens has come to rest.
    const listeners = allRoots().flatMap((root) => drawn(root).filter(listens));
    const state = listeners.map((node) => (frames > RESTLESS_FRAMES ? node.id : placeOf(node))).join();
    quiet = state === last && !isBusy() ? quiet + 1 : 0;
    last = state;
    if (quiet < quietFrames && frames < MOST_FRAMES) continue;
    const screen = see();
    const { noField, curViewState } = m.main_m;
    const views = viewsOf();
    const isEmpty = looksBehind ? views.length === 0 : !screen.view;
    // The state of the main screen is also unset during fights.
    const isArriving = !looksBehind && screen.view === MAIN_VIEW && curViewState === NO_STATE;
    if ((isEmpty || isArriving) && frames < MOST_FRAMES) continue;
    const place = noField ? 'elsewhere' : curViewState === FIELD_STATE ? 'field' : 'city';
    return { ...screen, views, place, texts: [...texts] };
  }
}
