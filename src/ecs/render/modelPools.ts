import { LECSNode } from '../LECSNode';

/** Stands for the model of a figure that has none. */
export const NO_MODEL = 'noModel';

/** Loads a model and lets its nodes be made. What can't be loaded shows as a white box, for as long as its pool lives. */
export function loadAndCreatePool(url: string): void {
  const createPool = (): void => {
    if (url !== NO_MODEL && m.resMgr.getRes(url)) m.yd3Mgr.createSp3DPool(url, LECSNode);
    else m.gPoolMgr.createByFunc(url, () => new LECSNode(m.yd3Mgr.createBox(1, 2, 1), ''));
  };
  if (url === NO_MODEL) createPool();
  else m.yd3Mgr.loadD3([url], createPool);
}
