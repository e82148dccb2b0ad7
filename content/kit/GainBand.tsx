import type { Children } from '#content/jsx/jsx-runtime';
import { CloseTip } from './CloseTip';
import { Mask } from './Mask';
import { screen } from './place';

const nodes = { closeBtn: '@closeBtn', closeMask: '@closeMask', closeTips: '@closeTips', title: '@title' };
const band = { y: 126, width: 750, height: 300 };

interface GainBandSettings {
  name: string;
  /** Variable name, if the screen's code needs the node. */
  var?: string;
  children?: Children;
}

/** Shows rewards on a band across the dimmed screen. Its script sets the heading picture. */
export const GainBand = ({ children, ...names }: GainBandSettings) => (
  <box
    {...names}
    {...screen}
    centerX={0}
    centerY={0}
    mouseThrough
    scripts={[{ runtime: 'Bus/Common/GetEquipPopWinComp', props: nodes }]}
  >
    <Mask name="closeMask" beyond />
    <box name="contentBg" width={750} height={480} centerX={0} centerY={0} mouseThrough>
      <image skin="uiRes/popup/band.png" sizeGrid="30,0,30,0,0" {...band} mouseEnabled />
      <image name="title" skin="uiRes/popup/gain.png" centerX={0} />
      {children}
      <button name="closeBtn" skin="uiRes/common1/btn_close.png" right={20} y={band.y + 16} />
      <CloseTip y={band.y + band.height + 20} />
    </box>
  </box>
);
