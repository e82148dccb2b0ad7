/** Checks that the other players see a name or a notice as it was written, on every screen. */
import { expect, test } from 'vitest';
import { type DisplayNode, HtmlText, Label, stage } from '#engine';
import { rivalsOf } from '#server/features/duels/rivals';
import { guildsOf } from '#server/features/guild/Guild';
import { heroesOf } from '#server/features/heroes/Hero';
import { watchPages } from './testOpenPages';

/** Whatever one of the game's texts could take for markup, a picture or a placeholder, and a last character to find it by. */
const TRICKY = "#05#$1{0}$0(200102)[金币]<b>&lt;[t=color:red]#item@name-200102#'囧";
const END = TRICKY.at(-1)!;

/** Returns the texts of a subtree as they are drawn. */
function drawnTexts(node: DisplayNode): string[] {
  if (!node.visible) return [];
  const { content } = node;
  const pieces = node instanceof HtmlText && content?.kind === 'text' ? content.pieces : [];
  const own = node instanceof Label ? node.text : pieces.map((piece) => ('text' in piece ? piece.text : '')).join('');
  return [own, ...node.children.flatMap(drawnTexts)];
}

test('markup in the names and notices of others is shown as text in every window', async () => {
  const { world, player, settle, windows } = await watchPages();
  rivalsOf(world);
  for (const other of world.players.filter((one) => one !== player)) {
    Object.assign(other, { nickname: TRICKY });
    for (const hero of heroesOf(other)) hero.name = TRICKY;
  }
  for (const guild of guildsOf(world)) Object.assign(guild, { name: TRICKY, bulletin: TRICKY });

  let shown = 0;
  const wrong = new Set<string>();
  for (const { name, open } of windows) {
    void open();
    await settle();
    const texts = drawnTexts(stage).filter((text) => text.includes(END));
    if (texts.length > 0) shown++;
    for (const text of texts) if (!text.includes(TRICKY)) wrong.add(`${name}: ${text}`);
    m.common_tab.hideETabView();
    m.uiMgr.allUIHide();
    await settle(0);
  }
  expect([...wrong]).toEqual([]);
  expect(shown, 'windows that show other players').toBeGreaterThan(10);
});
