import type { Children } from '#content/jsx/jsx-runtime';
import { CloseTip } from './CloseTip';
import { frame } from './frames';
import { everywhere } from './place';
import { Title } from './Title';

interface WindowSettings {
  /** Variable name, if the screen's code changes its height. Not for popups, whose script looks for "contentBg". */
  var?: string;
  title: string;
  width?: number;
  height: number;
  /** Variable names, if the screen's code needs these nodes. */
  closeVar?: string;
  titleVar?: string;
  /** Shows the hint that a tap outside closes the window. */
  closesOutside?: boolean;
  children?: Children;
}

/** Padding between the window's edge and its content. */
export const windowMargin = 24;

/** A framed window with title and close button, centred in its parent. Code may change its height. */
export function Window({
  var: member,
  title,
  width = 660,
  height,
  closeVar,
  titleVar,
  closesOutside,
  children,
}: WindowSettings) {
  const room = { left: windowMargin, right: windowMargin, top: 64, bottom: windowMargin };
  return (
    <box
      {...(member ? { var: member } : { name: 'contentBg' })}
      centerX={0}
      centerY={0}
      width={width}
      height={height}
      mouseEnabled
    >
      <image {...frame('panel')} {...everywhere} />
      <Title name="title" var={titleVar} text={title} width={Math.min(width - 120, 420)} y={-20} />
      <button
        name="closeBtn"
        var={closeVar}
        skin="uiRes/common1/btn_close.png"
        x={width - 62}
        y={-16}
        ignoresSecondTap
      />
      <box {...room} mouseThrough>
        {children}
      </box>
      {closesOutside && <CloseTip bottom={-52} />}
    </box>
  );
}
