import type { SpriteCtrlClass } from '../D3Mgr';
import type { D3SpriteCtrl } from './D3SpriteCtrl';

/**
 * Takes a sprite from its file's pool. If there is no pool, the file is loaded once and `isWanted` is checked
 * afterwards. `use` receives undefined if the load fails.
 */
export function takeSprite<Ctrl extends D3SpriteCtrl>(
  url: string,
  type: SpriteCtrlClass<Ctrl>,
  use: (sprite: Ctrl | undefined) => void,
  isWanted: () => boolean = () => true,
): void {
  const take = () => (m.gPoolMgr.hasCreateFunc(url) ? m.gPoolMgr.get<Ctrl>(url) : undefined);
  const sprite = take();
  if (sprite) {
    use(sprite);
    return;
  }
  m.yd3Mgr.loadD3([url], () => {
    if (!isWanted()) return;
    if (!m.gPoolMgr.hasCreateFunc(url)) m.yd3Mgr.preCreateD3Sprite([url], 1, type);
    use(take());
  });
}
