import { isEqual } from 'es-toolkit';
import { stage } from '#engine';
import { LayerType, WINDOW_LAYERS } from '#src/ui/layers/LayerType';
import { UIPanel } from '#src/ui/view/UIPanel';
import { isInCopy } from './isHeldByCopy';

/** What the player has asked for last and has not got yet. */
let wanted: { readonly what: unknown } | undefined;

/** Returns the numbers of the openings on these layers. */
function openOn(layers: number): number[] {
  const shown = [...m.gLayerMgr.layerMap].flatMap(([type, { children }]) => (type & layers ? children : []));
  return shown.flatMap(({ uuipanel: view }) => (view instanceof UIPanel && view.interrupts ? [view.opening] : []));
}

/**
 * Call it together with a request whose reply opens or closes something. Returns a function that tells whether the player
 * still waits for that: he has tapped nothing else since, or he has neither left the page nor opened another window.
 */
export function expectReply(): () => boolean {
  const { lastTap } = stage.pointer;
  const wasInCopy = isInCopy();
  const open = openOn(WINDOW_LAYERS | LayerType.TipsUILayer);
  const page = openOn(LayerType.UseCommonTabViewLayer);
  return () => {
    if (isInCopy() !== wasInCopy) return false;
    // What has opened by itself, such as a reward, must not cost him the window that he waits for.
    if (lastTap && lastTap.node === stage.pointer.lastTap?.node) return true;
    const nowOpen = openOn(WINDOW_LAYERS | LayerType.TipsUILayer);
    return nowOpen.every((opening) => open.includes(opening)) && page.every((opening) => nowOpen.includes(opening));
  };
}

/**
 * Waits for the reply that a window needs before it opens. Resolves to undefined if the player has gone on to something
 * else meanwhile, which the late window would cover or push aside. Of two windows that he has asked for, only the later
 * one opens. `what` names the window, with what it is about: a second tap for the same one is answered by the first
 * reply.
 *
 * ```ts
 * const hall = await askToOpen(GuildHallView, askFor(GuildHallMsg.info, {}));
 * if (hall) …
 * ```
 */
export async function askToOpen<Reply>(what: unknown, request: Promise<Reply>): Promise<Reply | undefined> {
  const isAwaited = expectReply();
  wanted = { what };
  const reply = await request;
  if (!wanted || !isEqual(wanted.what, what) || !isAwaited()) return undefined;
  if (reply) wanted = undefined;
  return reply;
}
