import { LECSNode } from '../LECSNode';

/** Placeholder URL for an entity without a model. */
export const NO_MODEL = 'noModel';

/** Loads a model and creates its pool, which hands out white boxes as long as the file is missing. */
export function loadAndCreatePool(url: string): void {
  const { gPoolMgr, yd3Mgr } = m;
  gPoolMgr.createByFunc(NO_MODEL, () => new LECSNode(yd3Mgr.createBox(1, 2, 1), ''));
  if (url === NO_MODEL) return;
  // Figures wait until there is a pool, so one that was created without the file has to go.
  gPoolMgr.clearPool(url);
  yd3Mgr.loadD3([url], () => {
    gPoolMgr.createByFunc(url, () => yd3Mgr.inst3DSprite(url, LECSNode) ?? gPoolMgr.getItem(NO_MODEL));
    gPoolMgr.limitToRecent(url);
  });
}
