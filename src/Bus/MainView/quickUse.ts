import { ResConfig } from '#src/config/ResConfig';

const QUICK_USE = 'EasyUseUIView';

let isWanted = false;

/** Shows the quick-use popup if the bag has a new item for it. */
export function showQuickUse(): void {
  isWanted = true;
  // Right after a login its icons are still loading, and the player may leave the main screen meanwhile.
  m.resMgr.load(ResConfig.engineUIRes.atlas.headicon, () => {
    if (isWanted && m.bag_m.getTopEasyData()) void m.uiMgr.showUI(QUICK_USE);
  });
}

export function hideQuickUse(): void {
  isWanted = false;
  m.uiMgr.hideUI(QUICK_USE);
}
