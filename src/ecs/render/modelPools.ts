import { LECSNode } from '../LECSNode';

/** Placeholder URL for an entity without a model. */
export const NO_MODEL = 'noModel';

/** Loads a model and creates its pool. A model that fails to load shows as a white box for the life of the pool. */
export function loadAndCreatePool(url: string): void {
  const createPool = (): void => {
    if (url !== NO_MODEL && m.resMgr.getRes(url)) m.yd3Mgr.createSp3DPool(url, LECSNode);
    else m.gPoolMgr.createByFunc(url, () => new LECSNode(m.yd3Mgr.createBox(1, 2, 1), ''));
  };
  if (url === NO_MODEL) createPool();
  else m.yd3Mgr.loadD3([url], createPool);
}
