import { frame } from '../kit/frames';
import { outlined, size, text } from '../kit/type';

const nodes = { closeBtn: '@closeBtn', closeMask: '@closeMask', closeTips: '@closeTips', title: '@title' };
const band = { y: 126, width: 750, height: 300 };

/** Shows what the player has got, on a band across the dimmed screen. Its script sets the picture over it. */
export default (
  <box
    name="getEquipPopWin"
    width={750}
    height={1334}
    centerX={0}
    centerY={0}
    mouseThrough
    scripts={[{ runtime: 'Bus/Common/GetEquipPopWinComp', props: nodes }]}
  >
    <image name="closeMask" {...frame('mask')} x={-400} y={-400} width={1550} height={2134} alpha={0.8} mouseEnabled />
    <box name="contentBg" width={750} height={480} centerX={0} centerY={0} mouseThrough>
      <image skin="uiRes/popup/band.png" sizeGrid="30,0,30,0,0" {...band} mouseEnabled />
      <image name="title" skin="uiRes/popup/gain.png" centerX={0} />
      <button name="closeBtn" skin="uiRes/common1/btn_close.png" right={20} y={band.y + 16} />
      <label
        name="closeTips"
        text="· 点击空白处返回 ·"
        fontSize={size.small}
        color={text.normal}
        {...outlined}
        centerX={0}
        y={band.y + band.height + 20}
      />
    </box>
  </box>
);
