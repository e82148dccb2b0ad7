/**
 * Waits for the reply that a screen needs before it opens. Resolves to undefined if the player has opened another window
 * meanwhile, which the late screen would push aside.
 */
export async function askToOpen<Reply>(request: Promise<Reply>): Promise<Reply | undefined> {
  const before = m.common_tab.shownType;
  const reply = await request;
  const { shownType } = m.common_tab;
  return !shownType || shownType === before ? reply : undefined;
}
