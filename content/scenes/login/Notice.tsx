/*
 * Shows the update notes as HTML in a scrolling panel.
 */
import { BootWindow } from '#content/kit/BootWindow';
import { frame } from '#content/kit/frames';
import { inAtlas } from '#content/kit/inAtlas';
import { screen } from '#content/kit/place';

/**
 * The panel keeps a margin of 20 on each side of the inset: 612 - 40 = 572 and 756 - 40 = 716.
 */
export default inAtlas(
  'loginPre',
  <scene {...screen}>
    <BootWindow title="更新公告" height={860}>
      <image {...frame('inset')} width={612} height={756} />
      <panel var="panel" x={20} y={20} width={572} height={716} vScrollBarSkin="">
        <html var="txt_notice" width={572} height={716} />
      </panel>
    </BootWindow>
  </scene>,
);
