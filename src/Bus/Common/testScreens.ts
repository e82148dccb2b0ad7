import { existsSync, readFileSync } from 'node:fs';
import { type DisplayNode, HtmlText, Label, NodeEvent, services } from '#engine';
import { dataFileOf, type FixtureRows } from '#src/config/fixture';
import { Store } from '#src/config/Store';
import { readTables } from '#src/config/tableSet';
import '#src/game/SceneRuntimeConfig';
import { frame, openUi } from '#src/ui/testUi';

const read = (file: string) => (existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : undefined);

/** Lets tests open the real scenes over a few rows of the tables. Files are there at once. */
export function openScreens(rows: FixtureRows = {}): void {
  // `m` is emptied in place, so nothing that an earlier test put there remains.
  for (const name of Object.keys(m)) Reflect.deleteProperty(m, name);
  openUi();
  services.sceneFiles = { get: (path) => read(`public/${path}.scene`) };
  const st = new Store();
  st.table = readTables(dataFileOf(rows));
  const loadWithShowV2 = (_urls: readonly string[], complete: () => void): void => complete();
  const effects = { show: () => undefined, hide: () => undefined, removeAll: () => undefined };
  Object.assign(m, {
    st,
    ueMgr: effects,
    resMgr: {
      loadWithShowV2,
      load: (_urls: unknown, done: () => void) => done(),
      getRes: (url: string) => read(`public/${url}`),
    },
  });
}

/** So much time, frame by frame. */
export function pass(ms: number): void {
  // The time is rounded up to whole frames: 50 ms runs three frames, which is 60 ms.
  for (let at = 0; at < ms; at += 20) frame(20);
}

export function press(node: DisplayNode): void {
  // The events go straight to the node, so this works even if another node covers it.
  for (const kind of [NodeEvent.DOWN, NodeEvent.UP, NodeEvent.CLICK]) node.event(kind, { kind, stopPropagation() {} });
}

/** What the player reads there. */
export function textsOf(node: DisplayNode): string[] {
  // A hidden node also hides the texts of its children.
  if (!node.visible) return [];
  const own =
    node instanceof Label ? node.text : node instanceof HtmlText ? node.innerHTML.replaceAll(/<[^>]*>/g, '') : '';
  return [...(own ? [own] : []), ...node.children.flatMap(textsOf)];
}
