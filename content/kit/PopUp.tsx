import type { Children } from '../jsx/jsx-runtime';
import { CloseButton } from './buttons';
import { frame } from './frames';
import { size, text } from './type';

interface PopUpSettings {
  title: string;
  width?: number;
  height: number;
  /** Key of the script that closes it; screens of the boot program have none. */
  script?: string;
  children?: Children;
}

/**
 * Click mask, framed window with title and close button. Its content lies in a box of the window's width less 48,
 * below the title.
 */
export function PopUp({ title, width = 660, height, script = 'Bus/Common/PopUpWindowComp', children }: PopUpSettings) {
  const nodes = { closeBtn: '@btn_close', closeMask: '@UImask', title: '@title' };
  return (
    <>
      <image name="UImask" var="UImask" {...frame('mask')} width={750} height={1334} alpha={0.72} mouseEnabled />
      <box
        name="main_box"
        var="main_box"
        width={750}
        height={1334}
        mouseThrough
        scripts={script ? [{ runtime: script, props: nodes }] : undefined}
      >
        <box name="contentBg" width={width} height={height} centerX={0} centerY={0} mouseEnabled>
          <image {...frame('panel')} width={width} height={height} />
          <image {...frame('panel_title')} width={Math.min(width - 120, 420)} centerX={0} y={-20} />
          <label
            name="title"
            var="title"
            text={title}
            fontSize={size.title}
            color={text.bright}
            bold
            stroke={3}
            strokeColor="#1a2432"
            width={width - 200}
            align="center"
            centerX={0}
            y={-6}
          />
          <CloseButton x={width - 62} y={-16} />
          <box x={24} y={64} width={width - 48} height={height - 88} mouseThrough>
            {children}
          </box>
        </box>
      </box>
    </>
  );
}
