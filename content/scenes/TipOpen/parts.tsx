/*
 * Provides the common frame of the unlock announcements. Order matters: the mask lies lowest, the
 * band catches taps before they reach it, and the title and close button are drawn over the
 * children.
 */
import type { Children } from '#content/jsx/jsx-runtime';
import { CloseTip } from '#content/kit/CloseTip';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';

/**
 * Each value refers to a node by its name, so renaming closeBtn, closeMask or title below means
 * changing it here as well.
 */
const nodes = { closeBtn: '@closeBtn', closeMask: '@closeMask', closeTips: '@closeTips', title: '@title' };

/** A band across the dimmed screen that announces a function, starting at `top`. It fades as a whole. */
export const Unlocked = ({ top, height, children }: { top: number; height: number; children: Children }) => (
  <box
    var="popView"
    {...screen}
    centerX={0}
    centerY={0}
    mouseThrough
    scripts={[{ runtime: 'Bus/Common/GetEquipPopWinComp', props: nodes }]}
  >
    <Mask name="closeMask" beyond />
    <image skin="uiRes/popup/rays.png" x={55} y={top - 240} width={640} height={640} alpha={0.6} />
    <image skin="uiRes/popup/band.png" sizeGrid="30,0,30,0,0" y={top} width={750} height={height} mouseEnabled />
    {children}
    <image name="title" skin="uiRes/guide/unlock.png" x={55} y={top - 126} />
    <button name="closeBtn" skin="uiRes/common1/btn_close.png" x={670} y={top + 14} />
    <CloseTip text="· 点击空白处返回 ·" y={top + height + 20} />
  </box>
);
