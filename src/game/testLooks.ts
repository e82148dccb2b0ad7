import { countBy } from 'es-toolkit';
import { type DisplayNode, HtmlText, Image, Label } from '#engine';
import { LayerType } from '#src/ui/layers/LayerType';
import { drawn } from './testControls';

/** The texts and pictures of each panel. */
export type Looks = ReadonlyMap<string, readonly string[]>;

const COUNTDOWN = /(\d+[天小时分])*\d+秒|\d+:\d\d(:\d\d)?/g;
const DOT = 'uiRes/common1/dot.png';
/** Lists that begin elsewhere once a page is opened again: after ten wishes, this one begins with the first of them. */
const scrolling: readonly string[] = ['list_record'];
/** Popups that tell what has just happened, whatever is open by then. */
const news: readonly string[] = [
  'uieffect_getgoods',
  'PrayGetAwardTip',
  'BattleAcountDialog',
  'MilitaryUpgradeUIView',
  'VipChangeTip',
  'CreateRoleShowView',
  'ComposeForgeFinishedUIView',
];

export const nameOf = (panel: DisplayNode): string => panel.uuipanel?.name || panel.name || panel.constructor.name;

/** Whether a panel only tells the player something, such as what he has got. */
export const isNews = (panel: DisplayNode): boolean =>
  news.includes(nameOf(panel)) ||
  [LayerType.EffectLayer, LayerType.GuideUILayer].some((layer) => m.gLayerMgr.getLayerByType(layer)?.contains(panel));

function lookOf(node: DisplayNode): string {
  if (node instanceof HtmlText) return node.innerHTML.replaceAll(COUNTDOWN, '');
  if (node instanceof Label) return node.text.replaceAll(COUNTDOWN, '');
  return node instanceof Image && node.skin !== DOT ? node.skin : '';
}

function lookOfPanel(panel: DisplayNode): string[] {
  const lists = drawn(panel).filter(({ name }) => scrolling.includes(name));
  return drawn(panel).flatMap((node) => (lists.some((list) => list.contains(node)) ? [] : lookOf(node) || []));
}

/** Countdowns, red dots and news are left out. */
export const looksOf = (panels: readonly DisplayNode[]): Looks =>
  new Map(panels.filter((panel) => !isNews(panel)).map((panel) => [nameOf(panel), lookOfPanel(panel)]));

function surplus(some: readonly string[], others: readonly string[]): string {
  const counts = countBy(others, String);
  return Object.entries(countBy(some, String))
    .filter(([text, count]) => count > (counts[text] ?? 0))
    .map(([text]) => text)
    .join()
    .slice(0, 200);
}

/** Returns how two looks differ. Rows may be in another order once their page is opened again. */
export function differenceOf(old: Looks, fresh: Looks): string | undefined {
  const [before, now] = [[...old.keys()].sort().join(), [...fresh.keys()].sort().join()];
  if (before !== now) return `${before || 'nothing'} instead of ${now || 'nothing'}`;
  for (const [panel, looks] of fresh) {
    const [gone, come] = [surplus(old.get(panel)!, looks), surplus(looks, old.get(panel)!)];
    if (gone || come) return `${panel} shows "${gone}" instead of "${come}"`;
  }
  return undefined;
}
