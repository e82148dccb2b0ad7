import { BootWindow } from '../../kit/BootWindow';
import { frame } from '../../kit/frames';
import { inAtlas } from '../../kit/inAtlas';

export default inAtlas(
  'loginPre',
  <scene width={750} height={1334}>
    <BootWindow title="更新公告" height={860}>
      <image {...frame('inset')} width={612} height={756} />
      <panel var="panel" x={20} y={20} width={572} height={716} vScrollBarSkin="uiRes/common1/thumb.png">
        <html var="txt_notice" width={572} height={716} />
      </panel>
    </BootWindow>
  </scene>,
);
