/*
 * Holds two pieces shared by the activity pages.
 */
import { outlined, size, text } from '#content/kit/type';

/**
 * Binds a fixed var, so a view can hold only one.
 */
export const HelpButton = () => <button var="btn_help" skin="uiRes/common1/btn_help.png" right={14} y={14} />;

/**
 * Code fills in txt_time, which starts without text.
 */
export const TimeLeft = ({ x, y }: { x: number; y: number }) => (
  <box x={x} y={y} width={240} height={60}>
    <label text="活动剩余" fontSize={size.small} color={text.normal} {...outlined} />
    <label var="txt_time" y={28} fontSize={size.small} bold color={text.green} {...outlined} />
  </box>
);
